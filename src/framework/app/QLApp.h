#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Quorlan::Framework {

class ServiceMap;

enum class QLPlatform { UNKNOWN, ENGINE_EDITOR, IOS, ANDROID, AMAZON };
enum class QLEnvironment { UNKNWON, DEVELOPMENT, TEST, STAGING, PRODUCTION };
enum class QLMode { DEBUG, PRODUCTION, PRODUCTION_DEBUG };

struct QLAppConfig {
    bool Validate() const { return !QLAppID.empty(); }

    std::string QLAppID;
    std::optional<QLMode> Mode;
    /// Adds the core services that are not the framework's own: analytics, then A/B tests. They are loaded
    /// after persistency and user.
    std::function<void(ServiceMap&)> AddCoreServices;
};

inline namespace Core {
inline namespace App {

/// The application: boots the core services once, then tells who it is.
class QLApp {
  public:
    /// The context "AnalyticsService" has to exist. Throws a QLException when the config or a context is not
    /// as it should be, and whatever a service throws while it starts. A second call does nothing.
    static void Init(const QLAppConfig& config);
    static bool Initialized();

    /// All of these throw a QLException before the application's context is written.
    static QLEnvironment Environment();
    static std::string EnvironmentStr();
    static std::string AppID();
    static QLPlatform Platform();
    static std::string PlatformStr();
    static QLMode RunMode();
    static std::string BundleID();
    static std::string AppVersion();
    /// -1 when there is none.
    static int AppBuildNumber();
};

}  // namespace App
}  // namespace Core

}  // namespace Quorlan::Framework
