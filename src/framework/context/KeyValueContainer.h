#pragma once

#include <map>

namespace Quorlan::Framework {

/// A keyed container in which a value that is there is replaced only when the caller says so.
template <class Key, class Value>
class KeyValueContainer {
  public:
    KeyValueContainer() = default;
    explicit KeyValueContainer(Key i_containerKey) : containerKey(std::move(i_containerKey)) {}

    /// The value type's default for an absent key.
    Value Get(const Key& i_key) const {
        const Value* value = Find(i_key);
        return value ? *value : Value{};
    }
    const Value* Find(const Key& i_key) const {
        const auto found = m_dataMap.find(i_key);
        return found == m_dataMap.end() ? nullptr : &found->second;
    }
    void Put(const Key& i_key, Value i_value, bool i_updateIfExists) {
        const auto [place, isNew] = m_dataMap.try_emplace(i_key);
        if (isNew || i_updateIfExists) place->second = std::move(i_value);
    }
    void Remove(const Key& i_key) { m_dataMap.erase(i_key); }
    bool Contains(const Key& i_key) const { return m_dataMap.contains(i_key); }
    void Clear() { m_dataMap.clear(); }
    int Count() const { return static_cast<int>(m_dataMap.size()); }

    Key containerKey{};

  private:
    std::map<Key, Value> m_dataMap;
};

}  // namespace Quorlan::Framework
