#pragma once

#include "framework/storage/IDataStoreAdapter.h"
#include "framework/storage/OrderedTable.h"

namespace Quorlan::Framework {

/// Keeps values in the platform's stored settings. That store can't list its keys, so this keeps one list of
/// keys for each type of value beside them. What is written here is what a device keeps between runs.
class PlayerPrefsAdapter : public IDataStoreAdapter {
  public:
    PlayerPrefsAdapter();

    void Set(const StoreKey& key, const StoredValue& value, bool flush) override;
    std::optional<StoredValue> Get(const StoreKey& key) const override;
    bool HasKey(const StoreKey& key) const override;
    void Remove(const StoreKey& key) override;
    /// Also what other parts of the program put into the stored settings themselves.
    void DeleteAll() override;
    std::vector<StoreKey> GetKeys() const override;
    void PersistData() override;
    EventBroadcaster<StoreKey>& Broadcaster() override { return m_broadcaster; }

  private:
    enum class ListType { Int, Float, String, Bool };

    void ReadKeyLists();
    void WriteKeyLists() const;

    OrderedTable<StoreKey, ListType> m_keys;
    EventBroadcaster<StoreKey> m_broadcaster;
};

}  // namespace Quorlan::Framework
