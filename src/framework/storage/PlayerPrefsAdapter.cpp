/*
 * Stores typed values under text names in the platform's settings and remembers in m_keys which
 * type each key has. The constructor fills m_keys from the saved lists, Set and Remove keep it
 * current, and PersistData writes it back before saving. Get needs that type to choose the right
 * read call, since truth values are stored as whole numbers and 64-bit numbers as marked text. The
 * helpers at the top turn such values, and keys that a list couldn't hold as they are, into text
 * and back.
 */
#include "framework/storage/PlayerPrefsAdapter.h"

#include <array>
#include <charconv>
#include <map>
#include <stdexcept>

#include "engine/core/StoredSettings.h"
#include "framework/Cryptography.h"

namespace Quorlan::Framework {

namespace StoredSettings = Engine::StoredSettings;

namespace {

// These names and the delimiters below are part of the saved format. Changing one would hide the
// keys that a device has already saved.
constexpr const char* KEY_FLOAT_KEYS = "database_float_Keys";
constexpr const char* KEY_INT_KEYS = "database_int_Keys";
constexpr const char* KEY_STRING_KEYS = "database_string_Keys";
constexpr const char* KEY_BOOL_KEYS = "database_bool_Keys";
constexpr const char* KEY_LONG_KEYS = "database_long_Keys";

constexpr std::string_view DELIMETER = "||";
constexpr std::string_view TYPE_DELIMETER = "#T#";

constexpr const char* k_longType = "System.Int64";
constexpr const char* k_boolType = "System.Boolean";
/// A text key that would be taken apart in its list stands there in hexadecimal digits.
constexpr const char* k_hexTextType = "Hex.String";

/// A value's text, the name of its type and the name of the library, which no reader looks at.
std::string Serialize(const std::string& text, const char* type) {
    return text + std::string(TYPE_DELIMETER) + type + std::string(TYPE_DELIMETER) + "velmora";
}

// The result has at least one part: \"a||b\" gives \"a\" and \"b\", and a text without the
// delimiter comes back whole.
std::vector<std::string> Split(std::string_view text, std::string_view delimiter) {
    std::vector<std::string> parts;
    for (std::size_t end = text.find(delimiter); end != std::string_view::npos; end = text.find(delimiter)) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + delimiter.size());
    }
    parts.emplace_back(text);
    return parts;
}

/// The text of a value that was serialized with this type; nothing for any other text.
std::optional<std::string> TextOfType(const std::string& serialized, const char* type) {
    const std::vector<std::string> parts = Split(serialized, TYPE_DELIMETER);
    // Exactly three parts are asked for: the text, the type and the library name. A text that
    // holds the delimiter itself gives more parts and is refused.
    if (parts.size() != 3 || parts[1] != type) return std::nullopt;
    return parts[0];
}

/// A whole number if it is one; a player's text that only looks serialized stays the text it is.
StoredValue ReadText(std::string text) {
    if (const std::optional<std::string> digits = TextOfType(text, k_longType)) {
        std::int64_t number = 0;
        const char* end = digits->data() + digits->size();
        const std::from_chars_result read = std::from_chars(digits->data(), end, number);
        // The number must fill the whole text and fit 64 bits. \"42#T#System.Int64#T#velmora\"
        // gives the number 42, but with \"4x\" in front the reading stops at the x, and the whole
        // text is returned unchanged.
        if (read.ec == std::errc{} && read.ptr == end) return number;
    }
    return text;
}

// Writes a key so that KeyOf can rebuild it from the list. A truth value carries its type, which
// keeps the key true apart from the text key \"True\".
std::string EntryOf(const StoreKey& key) {
    const std::string text = key.Text();
    if (!key.IsText()) return Serialize(text, k_boolType);
    // Even a single bar rules a key out. The key \"a|\" followed by \"b\" would be listed as
    // \"a|||b\", which splits into \"a\" and \"|b\".
    const bool isPlain =
        text.find('|') == std::string::npos && text.find(TYPE_DELIMETER) == std::string::npos;
    return isPlain ? text : Serialize(ToHex(text), k_hexTextType);
}

/// An entry that is damaged becomes a key under which nothing is stored.
StoreKey KeyOf(const std::string& entry) try {
    // The comparison yields a bool, which selects the truth value constructor of StoreKey. Any
    // flag text other than \"True\" counts as false.
    if (const std::optional<std::string> flag = TextOfType(entry, k_boolType)) return *flag == "True";
    if (const std::optional<std::string> digits = TextOfType(entry, k_hexTextType)) return FromHex(*digits);
    return entry;
} catch (const std::invalid_argument&) {
    return entry;
}

}  // namespace

PlayerPrefsAdapter::PlayerPrefsAdapter() {
    ReadKeyLists();
}

// Records the type in m_keys along with the value, because Get relies on the two agreeing. The key
// lists in the settings stay as they were until PersistData, so without flush a new key is listed
// in memory alone.
void PlayerPrefsAdapter::Set(const StoreKey& key, const StoredValue& value, bool flush) {
    const std::string name = key.Text();
    if (const std::int32_t* number = std::get_if<std::int32_t>(&value)) {
        m_keys.Set(key, ListType::Int);
        StoredSettings::SetInt(name, *number);
    } else if (const float* fraction = std::get_if<float>(&value)) {
        m_keys.Set(key, ListType::Float);
        StoredSettings::SetFloat(name, *fraction);
    } else if (const bool* flag = std::get_if<bool>(&value)) {
        m_keys.Set(key, ListType::Bool);
        // Stored as 1 or 0, just like a whole number; the Bool entry in m_keys is what lets Get
        // turn it back into a truth value.
        StoredSettings::SetInt(name, *flag ? 1 : 0);
    } else {
        const std::int64_t* longNumber = std::get_if<std::int64_t>(&value);
        // 64-bit numbers share the String list. Their text carries the type name, by which
        // ReadText tells them from real texts.
        m_keys.Set(key, ListType::String);
        StoredSettings::SetString(name, longNumber ? Serialize(std::to_string(*longNumber), k_longType)
                                                   : std::get<std::string>(value));
    }
    m_broadcaster.FireListeners(key, value);
    if (flush) PersistData();
}

std::optional<StoredValue> PlayerPrefsAdapter::Get(const StoreKey& key) const {
    const std::string name = key.Text();
    if (!StoredSettings::Has(name)) return std::nullopt;
    const ListType* type = m_keys.Find(key);
    // A value that is in the settings but in none of the lists is read as text.
    switch (type ? *type : ListType::String) {
        case ListType::Int:
            return StoredSettings::GetInt(name);
        case ListType::Float:
            return StoredSettings::GetFloat(name);
        case ListType::Bool:
            return StoredSettings::GetInt(name) == 1;
        case ListType::String:
            break;
    }
    return ReadText(StoredSettings::GetString(name));
}

bool PlayerPrefsAdapter::HasKey(const StoreKey& key) const {
    // Asks the settings and not m_keys, so a value counts even if its key was never listed.
    // ReadKeyLists depends on this, as it checks keys before they are in m_keys.
    return StoredSettings::Has(key.Text());
}

void PlayerPrefsAdapter::Remove(const StoreKey& key) {
    m_keys.Remove(key);
    StoredSettings::Delete(key.Text());
}

void PlayerPrefsAdapter::DeleteAll() {
    m_keys.Clear();
    StoredSettings::DeleteAll();
}

std::vector<StoreKey> PlayerPrefsAdapter::GetKeys() const {
    std::vector<StoreKey> keys;
    // Keys come grouped by type, in this order, and within a type in the order of m_keys.
    for (const ListType type : {ListType::Int, ListType::Float, ListType::String, ListType::Bool}) {
        for (const auto& [key, keyType] : m_keys.Entries()) {
            if (keyType == type) keys.push_back(key);
        }
    }
    return keys;
}

void PlayerPrefsAdapter::PersistData() {
    // The lists must be written before Save, so that one save holds both the values and the keys
    // that lead to them.
    WriteKeyLists();
    StoredSettings::Save();
}

// Rebuilds m_keys from the saved lists. The lists are read in the order below, and a key that
// occurs in two of them keeps the type of the first: one in both the float and the int list
// becomes a Float.
void PlayerPrefsAdapter::ReadKeyLists() {
    constexpr std::array<std::pair<const char*, ListType>, 5> k_lists{{{KEY_FLOAT_KEYS, ListType::Float},
                                                                       {KEY_INT_KEYS, ListType::Int},
                                                                       {KEY_STRING_KEYS, ListType::String},
                                                                       {KEY_BOOL_KEYS, ListType::Bool},
                                                                       {KEY_LONG_KEYS, ListType::String}}};
    for (const auto& [listName, type] : k_lists) {
        if (!StoredSettings::Has(listName)) continue;
        for (const std::string& entry : Split(StoredSettings::GetString(listName), DELIMETER)) {
            const StoreKey key = KeyOf(entry);
            // An entry whose value is gone from the settings is dropped here, and so disappears
            // from the lists at the next write.
            if (HasKey(key) && !m_keys.Find(key)) m_keys.Set(key, type);
        }
    }
}

void PlayerPrefsAdapter::WriteKeyLists() const {
    std::map<ListType, std::string> lists;
    for (const auto& [key, type] : m_keys.Entries()) {
        // try_emplace reports whether this is the first key of its type. Only later keys get a
        // delimiter in front, so \"a\" and \"b\" become \"a||b\".
        const auto [list, isFirst] = lists.try_emplace(type);
        if (!isFirst) list->second += DELIMETER;
        list->second += EntryOf(key);
    }
    constexpr std::array<std::pair<const char*, ListType>, 4> k_lists{{{KEY_INT_KEYS, ListType::Int},
                                                                       {KEY_FLOAT_KEYS, ListType::Float},
                                                                       {KEY_STRING_KEYS, ListType::String},
                                                                       {KEY_BOOL_KEYS, ListType::Bool}}};
    // Keys read from this list now belong to the String list, which is written below, so keeping
    // it would list them twice.
    StoredSettings::Delete(KEY_LONG_KEYS);
    for (const auto& [listName, type] : k_lists) {
        const auto list = lists.find(type);
        if (list == lists.end()) {
            // A type without keys loses its list; otherwise the old one would remain and be read
            // again at the next start.
            StoredSettings::Delete(listName);
        } else {
            StoredSettings::SetString(listName, list->second);
        }
    }
}

}  // namespace Quorlan::Framework
