#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

namespace Quorlan::Engine {

class SceneObject;

/// The running scene as data: every object with its place and what its components choose to tell.
nlohmann::ordered_json DumpScene();

/// What one component of the object tells under this key, as text; empty when none does.
std::string ToldText(const SceneObject& object, const char* key);

}  // namespace Quorlan::Engine
