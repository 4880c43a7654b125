#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "framework/services/IService.h"
#include "framework/storage/StoreKey.h"

namespace Quorlan::Framework::inline Services::inline Database {

/// The key-value store of the game. A value is found again only under the type with which it was set.
class IPersistencyService : public IService {
  public:
    /// With `flush` the change is on disk when the call returns; else it gets there with the next flush.
    virtual void SetFloat(const StoreKey& key, float valueToSet, bool flush = false) = 0;
    virtual void SetLong(const StoreKey& key, std::int64_t valueToSet, bool flush = false) = 0;
    virtual void SetInt(const StoreKey& key, std::int32_t valueToSet, bool flush = false) = 0;
    virtual void SetString(const StoreKey& key, const std::string& valueToSet, bool flush = false) = 0;
    virtual void SetBool(const StoreKey& key, bool valueToSet, bool flush = false) = 0;

    virtual void Remove(const StoreKey& key) = 0;
    virtual void DeleteAll() = 0;
    /// A key that is stored under two types is listed twice.
    virtual std::vector<StoreKey> GetKeys() const = 0;
    virtual void PersistData() = 0;

    virtual bool HasKey(const StoreKey& key) const = 0;
    virtual float GetFloat(const StoreKey& key, float def = 0) const = 0;
    virtual std::int64_t GetLong(const StoreKey& key, std::int64_t def = 0) const = 0;
    virtual std::int32_t GetInt(const StoreKey& key, std::int32_t def = 0) const = 0;
    virtual std::string GetString(const StoreKey& key, const std::string& def = "") const = 0;
    virtual bool GetBool(const StoreKey& key, bool def = false) const = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline Database
