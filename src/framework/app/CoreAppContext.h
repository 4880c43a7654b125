#pragma once

#include "framework/app/QLApp.h"

namespace Quorlan::Framework {

namespace CoreAppConsts {

inline constexpr const char* SDK_VERSION = "0.2.0";

namespace Context {

inline constexpr const char* NAME = "ctx/coreapp";
inline constexpr const char* KEY__SDK_VERSION = "SDKVersion";
inline constexpr const char* KEY__QL_APP_ID = "qlappid";
inline constexpr const char* KEY__PLATFORM = "platform";
inline constexpr const char* KEY__PLATFORM_STR = "platformstr";
inline constexpr const char* KEY__ENVIRONMENT = "environment";
inline constexpr const char* KEY__ENVIRONMENT_STR = "environmentstr";
inline constexpr const char* KEY__APP_RUN_MODE = "apprunmode";
inline constexpr const char* KEY__BUNDLE_ID = "bundleid";
inline constexpr const char* KEY__BUNDLE_VERSION = "bundleversion";
inline constexpr const char* KEY__BUNDLE_BUILD_NUMBER = "bundlebuildnumber";
inline constexpr const char* KEY__USER_ID = "userid";

}  // namespace Context

}  // namespace CoreAppConsts

namespace CoreAppContextInitializer {

/// Writes the application's context; what the game has put there already stays.
void Run(const QLAppConfig& config);

}  // namespace CoreAppContextInitializer

namespace CoreSDKContextUpdater {

/// Tells the analytics service the application's environment.
void Run();

}  // namespace CoreSDKContextUpdater

}  // namespace Quorlan::Framework
