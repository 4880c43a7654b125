#pragma once

#include <string_view>

/// Scenes are read from the "scenes" folder: a map of the objects at their top, each described like a
/// template (see Templates.h). References may start with "/" and another object's name.
namespace Quorlan::Engine::Scenes {

bool Exists(std::string_view name);
/// Creates all objects of the scene before the first of their hooks runs. False, with a report, when the
/// scene cannot be read.
bool Build(std::string_view name);

}  // namespace Quorlan::Engine::Scenes
