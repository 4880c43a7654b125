#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "framework/events/EventBroadcaster.h"
#include "framework/services/AbstractService.h"
#include "framework/storage/IDataStoreAdapter.h"
#include "framework/storage/IPersistencyService.h"
#include "framework/storage/OrderedTable.h"

namespace Quorlan::Framework::inline Services::inline Database {

/// Answers every read from memory and writes every change through to its adapters. Listeners are told about
/// each value that is set, under its key.
class PersistencyService : public AbstractService, public IPersistencyService, public IListenable<StoreKey> {
  public:
    explicit PersistencyService(std::vector<std::shared_ptr<IDataStoreAdapter>> backEndDBs);

    void SetFloat(const StoreKey& key, float valueToSet, bool flush) override {
        Store(key, valueToSet, flush);
    }
    void SetLong(const StoreKey& key, std::int64_t valueToSet, bool flush) override {
        Store(key, valueToSet, flush);
    }
    void SetInt(const StoreKey& key, std::int32_t valueToSet, bool flush) override {
        Store(key, valueToSet, flush);
    }
    void SetString(const StoreKey& key, const std::string& valueToSet, bool flush) override {
        Store(key, valueToSet, flush);
    }
    void SetBool(const StoreKey& key, bool valueToSet, bool flush) override { Store(key, valueToSet, flush); }
    /// Files the value under its own type.
    void Set(const StoreKey& key, const StoredValue& value) { Store(key, value, false); }

    void Remove(const StoreKey& key) override;
    void DeleteAll() override;
    std::vector<StoreKey> GetKeys() const override;
    void PersistData() override;

    bool HasKey(const StoreKey& key) const override { return Get(key).has_value(); }
    float GetFloat(const StoreKey& key, float def) const override { return Read(key, def); }
    std::int64_t GetLong(const StoreKey& key, std::int64_t def) const override { return Read(key, def); }
    std::int32_t GetInt(const StoreKey& key, std::int32_t def) const override { return Read(key, def); }
    std::string GetString(const StoreKey& key, const std::string& def) const override {
        return Read(key, def);
    }
    bool GetBool(const StoreKey& key, bool def) const override { return Read(key, def); }
    /// Whatever type holds the key: whole numbers first, then floats, texts and truth values.
    std::optional<StoredValue> Get(const StoreKey& key) const;

    void AddDatabase(std::shared_ptr<IDataStoreAdapter> toAdd);
    void RemoveDatabase(const std::shared_ptr<IDataStoreAdapter>& toRemove);

    void Awake() override { SyncDatabases(); }
    void Start() override { Logger().Info("Databases set up and ready!"); }
    void Destroy() override { PersistData(); }
    EventBroadcaster<StoreKey>& Broadcaster() override { return m_broadcaster; }

  private:
    using Table = OrderedTable<StoreKey, StoredValue>;

    void Store(const StoreKey& key, const StoredValue& value, bool flush);
    template <class T>
    T Read(const StoreKey& key, T def) const {
        const StoredValue* value = m_localCache[StoredValue(std::in_place_type<T>).index()].Find(key);
        return value ? std::get<T>(*value) : def;
    }
    /// Everything in memory goes to the adapters, then everything they hold comes back.
    void SyncDatabases();

    /// One table a type, in the order of the types in StoredValue.
    std::array<Table, std::variant_size_v<StoredValue>> m_localCache;
    std::vector<std::shared_ptr<IDataStoreAdapter>> m_adapters;
    EventBroadcaster<StoreKey> m_broadcaster;
};

}  // namespace Quorlan::Framework::inline Services::inline Database
