/*
 * Looks up fields in a JSON map, finds unknown names, and turns parse errors into FieldErrors.
 */
#include "foundation/JsonFields.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/JsonText.h"

namespace Quorlan::Velmora {

void ReadField(Engine::Json& value, const Engine::Json& json, Engine::FieldReader&) {
    value = json;
}

// Call this after the last Optional or Required: they fill m_known, and a field not yet asked for
// would be refused.
void JsonFields::RefuseOthers() const {
    for (const auto& [name, value] : m_map.items()) {
        if (std::find(m_known.begin(), m_known.end(), name) == m_known.end())
            throw Engine::FieldError("there is no field \"" + name + "\"");
    }
}

const Engine::Json* JsonFields::Find(const char* name) const {
    const Engine::Json* field = Engine::MapItem(m_map, name);
    // A null counts as absent: Optional keeps its value, Required throws.
    return field && !field->is_null() ? field : nullptr;
}

Engine::Json ParseJson(const std::string& text) {
    try {
        return Engine::ReadJson<Engine::Json>(text);
    } catch (const Engine::Json::exception& error) {
        throw Engine::FieldError(error.what());
    }
}

}  // namespace Quorlan::Velmora
