#pragma once

#include <list>
#include <map>
#include <utility>

namespace Quorlan::Framework {

/// A map that is enumerated in the order in which its keys came.
template <class Key, class Value>
class OrderedTable {
  public:
    /// A key that is there keeps its place.
    void Set(const Key& key, Value value) {
        if (Value* known = Find(key)) {
            *known = std::move(value);
            return;
        }
        m_entries.emplace_back(key, std::move(value));
        m_places.emplace(key, std::prev(m_entries.end()));
    }
    const Value* Find(const Key& key) const {
        const auto found = m_places.find(key);
        return found == m_places.end() ? nullptr : &found->second->second;
    }
    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    void Remove(const Key& key) {
        const auto found = m_places.find(key);
        if (found == m_places.end()) return;
        m_entries.erase(found->second);
        m_places.erase(found);
    }
    void Clear() {
        m_places.clear();
        m_entries.clear();
    }
    /// Pairs of key and value.
    const std::list<std::pair<Key, Value>>& Entries() const { return m_entries; }

  private:
    std::list<std::pair<Key, Value>> m_entries;
    std::map<Key, typename std::list<std::pair<Key, Value>>::iterator> m_places;
};

}  // namespace Quorlan::Framework
