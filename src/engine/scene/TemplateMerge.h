#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

/// The full description of a node: every "extends" in it replaced by what it stands for. `describe` finds a
/// template's own description. Throws a FieldError for an unknown base or a template that extends itself.
Json MergeTemplate(const Json& node, const std::function<const Json*(const std::string&)>& describe);

}  // namespace Quorlan::Engine
