#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Named on/off switches for developers, and whether this is a build for them.
namespace Quorlan::Engine::DebugSwitches {

#ifdef VELMORA_DEBUG_BUILD
inline constexpr bool k_isDebugBuild = true;
#else
inline constexpr bool k_isDebugBuild = false;
#endif

bool IsOn(std::string_view name);
void Set(std::string_view name, bool on);
std::vector<std::string> AllOn();

}  // namespace Quorlan::Engine::DebugSwitches
