#pragma once

#include <any>
#include <optional>
#include <vector>

#include "framework/events/EventBroadcaster.h"
#include "framework/storage/StoreKey.h"

namespace Quorlan::Framework {

/// A place behind the persistency service where values outlive the process.
class IDataStoreAdapter : public IListenable<StoreKey> {
  public:
    /// With `flush` the change is on disk when the call returns.
    virtual void Set(const StoreKey& key, const StoredValue& value, bool flush) = 0;
    /// The value in the type with which it was set.
    virtual std::optional<StoredValue> Get(const StoreKey& key) const = 0;
    virtual bool HasKey(const StoreKey& key) const = 0;
    virtual void Remove(const StoreKey& key) = 0;
    virtual void DeleteAll() = 0;
    virtual std::vector<StoreKey> GetKeys() const = 0;
    virtual void PersistData() = 0;
};

}  // namespace Quorlan::Framework
