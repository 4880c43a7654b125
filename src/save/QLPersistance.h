#pragma once

#include <optional>
#include <string>

#include "engine/core/StoredSettings.h"
#include "foundation/QLJson.h"

/// Objects as JSON text in the platform's stored settings. Whoever calls these includes <nlohmann/json.hpp>.
namespace Quorlan::Velmora::QLPersistance {

template <typename T>
void SetObject(const std::string& key, const T& object) {
    const std::optional<std::string> text = QLJson::Serialize(object);
    if (!text) return;
    Engine::StoredSettings::SetString(key, *text);
    Engine::StoredSettings::Save();
}

/// Nothing, and a line in the log, for a missing key or a text that isn't such an object.
template <typename T>
std::optional<T> GetObject(const std::string& key) {
    return QLJson::Deserialize<T>(Engine::StoredSettings::GetString(key));
}

inline bool Has(const std::string& key) {
    return Engine::StoredSettings::Has(key);
}
inline void Delete(const std::string& key) {
    Engine::StoredSettings::Delete(key);
}

}  // namespace Quorlan::Velmora::QLPersistance
