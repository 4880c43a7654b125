#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace Quorlan::Engine {

/// `Json::parse`, compiled in one place: a source that calls it by itself takes seconds longer. Json is
/// nlohmann's json or ordered_json. Throws a Json::parse_error.
template <class Json>
Json ReadJson(std::string_view text);
/// The same for texts that may be no JSON: the value `is_discarded()` then.
template <class Json>
Json TryReadJson(std::string_view text);

}  // namespace Quorlan::Engine
