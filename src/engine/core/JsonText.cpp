#include "engine/core/JsonText.h"

#include <nlohmann/json.hpp>

namespace Quorlan::Engine {

template <class Json>
Json ReadJson(std::string_view text) {
    return Json::parse(text);
}

template <class Json>
Json TryReadJson(std::string_view text) {
    return Json::parse(text, nullptr, false);
}

template nlohmann::json ReadJson(std::string_view);
template nlohmann::json TryReadJson(std::string_view);
template nlohmann::ordered_json ReadJson(std::string_view);
template nlohmann::ordered_json TryReadJson(std::string_view);

}  // namespace Quorlan::Engine
