/*
 * Keeps values in one in-memory table per type and mirrors changes to a list of adapters. Set
 * calls meet in Store, which updates memory, then the adapters, then the listeners, while reads
 * touch memory alone. SyncDatabases joins the two sides: it runs on Awake and whenever the list of
 * adapters changes, and it is what first fills memory from what the adapters hold.
 */
#include "framework/storage/PersistencyService.h"

#include <algorithm>

namespace Quorlan::Framework::inline Services::inline Database {

PersistencyService::PersistencyService(std::vector<std::shared_ptr<IDataStoreAdapter>> backEndDBs)
    : m_adapters(std::move(backEndDBs)) {}

void PersistencyService::Store(const StoreKey& key, const StoredValue& value, bool flush) {
    // The index of the variant's type picks the table. Memory comes first, so a listener that
    // reads the key back already finds the new value.
    m_localCache[value.index()].Set(key, value);
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) adapter->Set(key, value, flush);
    m_broadcaster.FireListeners(key, value);
}

std::optional<StoredValue> PersistencyService::Get(const StoreKey& key) const {
    for (const Table& table : m_localCache) {
        if (const StoredValue* value = table.Find(key)) return *value;
    }
    return std::nullopt;
}

void PersistencyService::Remove(const StoreKey& key) {
    // One name can stand in several tables if it was set with different types, so each table is
    // asked.
    for (Table& table : m_localCache) table.Remove(key);
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) adapter->Remove(key);
}

void PersistencyService::DeleteAll() {
    for (Table& table : m_localCache) table.Clear();
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) adapter->DeleteAll();
}

std::vector<StoreKey> PersistencyService::GetKeys() const {
    std::vector<StoreKey> keys;
    for (const Table& table : m_localCache) {
        for (const auto& [key, value] : table.Entries()) keys.push_back(key);
    }
    return keys;
}

void PersistencyService::PersistData() {
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) adapter->PersistData();
}

void PersistencyService::AddDatabase(std::shared_ptr<IDataStoreAdapter> toAdd) {
    // Adapters are compared by pointer, so adding the same object twice changes nothing and starts
    // no sync.
    if (std::find(m_adapters.begin(), m_adapters.end(), toAdd) != m_adapters.end()) return;
    m_adapters.push_back(std::move(toAdd));
    SyncDatabases();
}

void PersistencyService::RemoveDatabase(const std::shared_ptr<IDataStoreAdapter>& toRemove) {
    if (std::erase(m_adapters, toRemove) > 0) SyncDatabases();
}

// Memory wins over the adapters, because it is written out before anything is read. For a key that
// memory lacks, the earlier adapter wins: if the first holds 1 and the second 2, reading the first
// stores 1 in both, and the second then gives 1 as well.
void PersistencyService::SyncDatabases() {
    Logger().Info("Syncing databases!");
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) {
        for (const Table& table : m_localCache) {
            // Unflushed, so that an adapter saves once after all the values and not once for each.
            for (const auto& [key, value] : table.Entries()) adapter->Set(key, value, false);
        }
        adapter->PersistData();
    }
    for (const std::shared_ptr<IDataStoreAdapter>& adapter : m_adapters) {
        for (const StoreKey& key : adapter->GetKeys()) {
            // Set goes through Store, so a value found in one adapter also reaches the others and
            // the listeners. GetKeys returned a copy, which these writes can't disturb.
            if (const std::optional<StoredValue> value = adapter->Get(key)) Set(key, *value);
        }
    }
}

}  // namespace Quorlan::Framework::inline Services::inline Database
