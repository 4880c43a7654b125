#pragma once

namespace Quorlan::Framework {
inline namespace Services {
inline namespace Analytics {
class IAnalyticsService;
}
inline namespace Database {
class IPersistencyService;
}
inline namespace User {
class IUserService;
}
}  // namespace Services
}  // namespace Quorlan::Framework

namespace Quorlan::Velmora {

class IABTestService;
class IBundleService;
class ICRMService;
class IGameBackendService;
class IGameStatsService;
class IPushNotification;
class ISocialModuleFriendService;
class IStartupLogging;
class ITimerService;

/// Boots all services, once, before anything else in the game; then everybody finds them here.
class QLServices {
  public:
    /// Throws what a service throws while it starts.
    static void Init();

    /// Each throws a QLException while its service isn't there.
    static Framework::IPersistencyService& GetDB();
    static Framework::IUserService& GetUserService();
    static Framework::IAnalyticsService& GetAnalytics();
    static IABTestService& GetABTestService();
    static IGameBackendService& GetGameBackendService();
    static IPushNotification& GetPushNotification();
    static ICRMService& GetCRMService();
    static IGameStatsService& GetGameStatsService();
    static IBundleService& GetBundleService();
    static ITimerService& GetTimerService();
    static ISocialModuleFriendService& GetFriendService();
    static IStartupLogging& GetStartupLogging();
};

}  // namespace Quorlan::Velmora
