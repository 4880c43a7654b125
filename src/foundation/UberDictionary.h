#pragma once

#include <concepts>
#include <cstddef>
#include <iterator>
#include <list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "foundation/EnumText.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

/// Developers may switch the checks of keys off.
bool ChecksUberDictionaryKeys();

/// The table behind the game's registries: it keeps the order of insertion, its pairs never move in memory,
/// and it reports missing and duplicate keys under its own name.
///
///     for (const auto& [id, level] : LevelData) ...
template <typename Key, typename Value>
class UberDictionary {
  public:
    using Pair = std::pair<const Key, Value>;
    using iterator = typename std::list<Pair>::iterator;
    using const_iterator = typename std::list<Pair>::const_iterator;
    /// What a key is asked for with: text without copying it, anything else as it is.
    using Lookup = std::conditional_t<std::same_as<Key, std::string>, std::string_view, Key>;

    UberDictionary(std::string nameOfDictionaryForDebugging, std::string locationOfDictionaryForDebugging)
        : m_nameForDebugging(std::move(nameOfDictionaryForDebugging)),
          m_locationOfDictionaryForDebugging(std::move(locationOfDictionaryForDebugging)) {}
    UberDictionary(const UberDictionary& other)
        : UberDictionary(other.m_nameForDebugging, other.m_locationOfDictionaryForDebugging) {
        for (const Pair& pair : other) Add(pair);
    }
    UberDictionary(UberDictionary&&) = default;
    UberDictionary& operator=(UberDictionary other) {
        m_dictionary.swap(other.m_dictionary);
        m_index.swap(other.m_index);
        return *this;
    }

    /// The value of a key that must be there: a missing one is reported and thrown as std::out_of_range.
    Value& Item(const Lookup& key) {
        if (Value* value = Find(key)) return *value;
        const std::string text = TextOf(key);
        if (ChecksUberDictionaryKeys()) {
            Engine::DeveloperErrors::Report("*** Key Not Found: " + text +
                                            "\n--> In dictionary: " + m_locationOfDictionaryForDebugging +
                                            "::" + m_nameForDebugging + "[" + text + "]");
        }
        throw std::out_of_range(m_nameForDebugging + " has no key " + text);
    }
    const Value& Item(const Lookup& key) const { return const_cast<UberDictionary*>(this)->Item(key); }
    /// Inserts or replaces.
    void Item(const Lookup& key, Value value) {
        if (Value* old = Find(key)) {
            *old = std::move(value);
            return;
        }
        Append(Key(key), std::move(value));
    }

    /// The value, or null; never reports.
    Value* Find(const Lookup& key) {
        const auto found = m_index.find(key);
        return found == m_index.end() ? nullptr : &found->second->second;
    }
    const Value* Find(const Lookup& key) const { return const_cast<UberDictionary*>(this)->Find(key); }
    /// A missing key gives false and the value type's default.
    bool TryGetValue(const Lookup& key, Value& value) const {
        const Value* found = Find(key);
        value = found ? *found : Value{};
        return found != nullptr;
    }
    bool ContainsKey(const Lookup& key) const { return m_index.contains(key); }

    /// A key that is there already is reported and the first value stays; without the key checks it throws.
    void Add(const Lookup& key, Value value) {
        if (ChecksUberDictionaryKeys() && ContainsKey(key)) {
            Engine::DeveloperErrors::Report("*** Trying to add Duplicate Key: " + TextOf(key) +
                                            "\n--> In dictionary: " + m_nameForDebugging + "[" +
                                            m_locationOfDictionaryForDebugging + "]");
            return;
        }
        Append(Key(key), std::move(value));
    }
    /// Unchecked: a key that is there already throws std::invalid_argument.
    void Add(const Pair& pair) { Append(pair.first, pair.second); }

    bool Remove(const Lookup& key) {
        const auto found = m_index.find(key);
        if (found == m_index.end()) return false;
        const iterator pair = found->second;
        m_index.erase(found);
        m_dictionary.erase(pair);
        return true;
    }
    /// Only when the key is there with this very value.
    bool Remove(const Lookup& key, const Value& value) { return Contains(key, value) && Remove(key); }
    bool Contains(const Lookup& key, const Value& value) const {
        const Value* found = Find(key);
        return found && *found == value;
    }
    void Clear() {
        m_index.clear();
        m_dictionary.clear();
    }

    int Count() const { return static_cast<int>(m_index.size()); }
    bool IsReadOnly() const { return false; }

    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        keys.reserve(m_index.size());
        for (const Pair& pair : m_dictionary) keys.push_back(pair.first);
        return keys;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        values.reserve(m_index.size());
        for (const Pair& pair : m_dictionary) values.push_back(pair.second);
        return values;
    }
    std::vector<std::string> GetKeysAsStrings() const {
        std::vector<std::string> texts;
        texts.reserve(m_index.size());
        for (const Pair& pair : m_dictionary) texts.push_back(TextOf(pair.first));
        return texts;
    }
    /// Copies the pairs into an array, from the given position on; the array must be long enough.
    void CopyTo(std::vector<std::pair<Key, Value>>& array, std::size_t index) const {
        for (const Pair& pair : m_dictionary) array.at(index++) = pair;
    }

    iterator begin() { return m_dictionary.begin(); }
    iterator end() { return m_dictionary.end(); }
    const_iterator begin() const { return m_dictionary.begin(); }
    const_iterator end() const { return m_dictionary.end(); }

  private:
    void Append(Key key, Value value) {
        if (ContainsKey(key)) {
            throw std::invalid_argument(m_nameForDebugging + " already has the key " + TextOf(key));
        }
        m_dictionary.emplace_back(std::move(key), std::move(value));
        const iterator pair = std::prev(m_dictionary.end());
        m_index.emplace(pair->first, pair);
    }

    static std::string TextOf(const Lookup& key) {
        if constexpr (std::is_same_v<Lookup, std::string_view>) {
            return std::string(key);
        } else if constexpr (std::is_enum_v<Key>) {
            return EnumText::Of(key);
        } else if constexpr (std::is_floating_point_v<Key>) {
            return Numbers::ToText(key);
        } else if constexpr (std::is_integral_v<Key>) {
            return std::to_string(key);
        } else if constexpr (requires { key->ToString(); }) {
            return key->ToString();
        } else {
            return "(object)";
        }
    }

    std::list<Pair> m_dictionary;
    // Text keys are views of the list's own texts, which never move.
    std::unordered_map<Lookup, iterator> m_index;
    std::string m_nameForDebugging;
    std::string m_locationOfDictionaryForDebugging;
};

}  // namespace Quorlan::Velmora
