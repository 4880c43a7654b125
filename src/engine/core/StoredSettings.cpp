#include "engine/core/StoredSettings.h"

#include <nlohmann/json.hpp>
#include <optional>

#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"

namespace Quorlan::Engine::StoredSettings {

namespace {

using Json = nlohmann::json;

std::optional<Json> s_values;

std::string Path() {
    return Files::DataFolder() + "/settings.json";
}

Json Load() {
    const std::optional<std::string> text = Files::Read(Path());
    if (!text) return Json::object();
    Json values = TryReadJson<Json>(*text);
    if (values.is_object()) {
        // Nobody stores lists or objects here, and to write deep ones back would take all memory.
        for (auto value = values.begin(); value != values.end();) {
            value = value->is_structured() ? values.erase(value) : std::next(value);
        }
        return values;
    }
    // What cannot be read is set aside, so that the next save doesn't bury it.
    Log::Error("\"" + Path() + "\" cannot be read and was kept as settings.json.broken");
    Files::WriteAtomically(Path() + ".broken", *text);
    return Json::object();
}

Json& Values() {
    if (!s_values) s_values = Load();
    return *s_values;
}

const Json* Find(std::string_view key) {
    const auto found = Values().find(std::string(key));
    return found == Values().end() ? nullptr : &*found;
}

void Set(std::string_view key, Json value) {
    Values()[std::string(key)] = std::move(value);
}

}  // namespace

bool Has(std::string_view key) {
    return Find(key) != nullptr;
}

int GetInt(std::string_view key, int fallback) {
    const Json* value = Find(key);
    return value && value->is_number_integer() ? value->get<int>() : fallback;
}

float GetFloat(std::string_view key, float fallback) {
    const Json* value = Find(key);
    return value && value->is_number_float() ? value->get<float>() : fallback;
}

std::string GetString(std::string_view key, std::string_view fallback) {
    const Json* value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::string(fallback);
}

void SetInt(std::string_view key, int value) {
    Set(key, value);
}
void SetFloat(std::string_view key, float value) {
    Set(key, value);
}
void SetString(std::string_view key, std::string_view value) {
    Set(key, std::string(value));
}

void Delete(std::string_view key) {
    Values().erase(std::string(key));
}
void DeleteAll() {
    Values() = Json::object();
}

bool Save() {
    const std::string text = Values().dump(2, ' ', false, Json::error_handler_t::replace);
    return Files::WriteAtomically(Path(), text);
}

void Reload() {
    s_values.reset();
}

}  // namespace Quorlan::Engine::StoredSettings
