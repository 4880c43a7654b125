#pragma once

#include <string_view>

/// Named on/off switches for developers, and whether this is a build for them.
namespace Quorlan::Engine::DebugSwitches {

#ifdef VELMORA_DEBUG_BUILD
inline constexpr bool k_isDebugBuild = true;
#else
inline constexpr bool k_isDebugBuild = false;
#endif

bool IsOn(std::string_view name);
void Set(std::string_view name, bool on);

}  // namespace Quorlan::Engine::DebugSwitches
