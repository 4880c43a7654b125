#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>

#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "framework/JsonNesting.h"

/// Objects to JSON text and back, without throwing. Whoever calls these includes <nlohmann/json.hpp> and
/// offers to_json and from_json for the type.
namespace Quorlan::Velmora::QLJson {

template <typename T, typename Json = nlohmann::json>
std::optional<std::string> Serialize(const T& i_object) {
    try {
        return Json(i_object).dump();
    } catch (const std::exception& error) {
        Engine::Log::Error(std::string("Exception while serializing data: ") + error.what());
        return std::nullopt;
    }
}

template <typename T, typename Json = nlohmann::json>
std::optional<T> Deserialize(const std::string& i_jsonString) {
    if (Framework::NestsTooDeeply(i_jsonString)) {
        Engine::Log::Error("Refused to deserialize data that nests too deeply.");
        return std::nullopt;
    }
    try {
        return Engine::ReadJson<Json>(i_jsonString).template get<T>();
    } catch (const std::exception& error) {
        Engine::Log::Error(std::string("Exception while deserialing data: ") + error.what());
        return std::nullopt;
    }
}

}  // namespace Quorlan::Velmora::QLJson
