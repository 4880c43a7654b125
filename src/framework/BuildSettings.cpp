/*
 * Keeps the build's settings as one JSON object in memory and looks texts up in it by path. The
 * first lookup loads the file named by the environment, unless Load has already been called; after
 * that the variable is not consulted again until the state is reset.
 */
#include "framework/BuildSettings.h"

#include <cstdlib>
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Framework {

namespace {

using Json = nlohmann::json;

std::optional<Json> s_settings;

const StaticState::Registration s_resetBuildSettings(StaticState::Lifetime::Process, "build settings",
                                                     [] { s_settings.reset(); });

const Json& Settings() {
    if (!s_settings) {
        // Set before loading, so that a missing variable is also remembered and later lookups skip
        // this step.
        s_settings = Json::object();
        if (const char* path = std::getenv("VELMORA_SETTINGS"); path && *path) BuildSettings::Load(path);
    }
    return *s_settings;
}

}  // namespace

bool BuildSettings::Load(const std::string& path) {
    // Whatever was loaded before is dropped first: after a failed load the settings are empty, not
    // the former ones.
    s_settings = Json::object();
    const std::optional<std::string> text = Engine::Files::Read(path);
    Json settings = text ? Engine::TryReadJson<Json>(*text) : Json();
    if (!settings.is_object()) {
        Engine::Log::Error("the build's settings file \"" + path + "\" " +
                           (text ? "holds no JSON object" : "cannot be read"));
        return false;
    }
    s_settings = std::move(settings);
    return true;
}

std::string BuildSettings::Get(std::string_view name) {
    const Json* value = &Settings();
    // For "AttributionEventTokens/event_day_7" the first round enters the group and the second
    // finds the text. A path that ends on a group gives an empty text.
    while (!name.empty()) {
        const std::string_view part = name.substr(0, name.find('/'));
        const auto found = value->find(std::string(part));
        if (found == value->end()) return "";
        value = &*found;
        // The last part has no slash after it, and removing more than is left would be undefined,
        // hence the minimum.
        name.remove_prefix(std::min(part.size() + 1, name.size()));
    }
    return value->is_string() ? value->get<std::string>() : "";
}

}  // namespace Quorlan::Framework
