#pragma once

/// What this build of the application is.
namespace Quorlan::Framework::AppSettings {

inline constexpr const char* bundleIdentifier = "Cindervale";
inline constexpr const char* version = "0.7";
inline constexpr int buildNumber = 2;

}  // namespace Quorlan::Framework::AppSettings
