#include "backend/QLServices.h"

#include "backend/ABTestService.h"
#include "backend/AnalyticsService.h"
#include "backend/CRMService.h"
#include "backend/GameBackendService.h"
#include "backend/GameStatsService.h"
#include "backend/LocalBackend.h"
#include "backend/PushNotificationService.h"
#include "backend/QLStartupLogging.h"
#include "backend/TimerService.h"
#include "economy/BundleService.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/app/QLApp.h"
#include "framework/services/ServiceLocator.h"
#include "game/QLUtils.h"
#include "social/QLSocialFriendsService.h"
#include "start/ContextInitializer.h"
#include "start/QLABTestUtils.h"

namespace Quorlan::Velmora {

using Framework::ServiceLocator;
using Framework::ServiceMap;

namespace {

template <class Interface>
Interface& Get() {
    return ServiceLocator::Instance().GetService<Interface>();
}

void AddCoreServices(ServiceMap& services) {
    services.Add<Framework::IAnalyticsService>(std::make_unique<AnalyticsService>());

    ABTestCallbacks callbacks;
    callbacks.registerSuccess = [](const ABTestInstanceData&) {
        QLABTestUtils::PersistAndLoadToContextABTestConfigOnRegisterSuccess();
    };
    callbacks.registerError = [](int, const std::string&) {};
    callbacks.exitTest = [](const std::string&) {};
    callbacks.bootFlowCompleted = [] {};
    services.Add<IABTestService>(std::make_unique<ABTestService>(std::move(callbacks)));
}

/// A service may use those above it while it starts, never those below.
ServiceMap MakeGameServices() {
    ServiceMap services;
    services.Add<IGameBackendService>(std::make_unique<GameBackendService>());
    services.Add<IPushNotification>(PushNotificationService::GetPlatformService());
    services.Add<ICRMService>(std::make_unique<CRMService>());
    services.Add<IGameStatsService>(std::make_unique<GameStatsService>());
    services.Add<IBundleService>(std::make_unique<BundleService>());
    services.Add<ITimerService>(std::make_unique<TimerService>());
    services.Add<ISocialModuleFriendService>(std::make_unique<QLSocialFriendsService>());
    services.Add<IStartupLogging>(std::make_unique<QLStartupLogging>());
    return services;
}

}  // namespace

void QLServices::Init() {
    ContextInitializer::Initialize();
    Framework::QLApp::Init({VelmoraAppConfig::APPLICATION_ID_HALCYX, std::nullopt, AddCoreServices});
    ServiceLocator::Instance().LoadServices(MakeGameServices());
    QLABTestUtils::ReadPersistedABTestConfigToContext();
    LocalBackend::ChangeSettings();
    GetBundleService().RefreshBundleData();
    QLUtils::CreateFPSCounter();
}

Framework::IPersistencyService& QLServices::GetDB() {
    return Get<Framework::IPersistencyService>();
}
Framework::IUserService& QLServices::GetUserService() {
    return Get<Framework::IUserService>();
}
Framework::IAnalyticsService& QLServices::GetAnalytics() {
    return Get<Framework::IAnalyticsService>();
}
IABTestService& QLServices::GetABTestService() {
    return Get<IABTestService>();
}
IGameBackendService& QLServices::GetGameBackendService() {
    return Get<IGameBackendService>();
}
IPushNotification& QLServices::GetPushNotification() {
    return Get<IPushNotification>();
}
ICRMService& QLServices::GetCRMService() {
    return Get<ICRMService>();
}
IGameStatsService& QLServices::GetGameStatsService() {
    return Get<IGameStatsService>();
}
IBundleService& QLServices::GetBundleService() {
    return Get<IBundleService>();
}
ITimerService& QLServices::GetTimerService() {
    return Get<ITimerService>();
}
ISocialModuleFriendService& QLServices::GetFriendService() {
    return Get<ISocialModuleFriendService>();
}
IStartupLogging& QLServices::GetStartupLogging() {
    return Get<IStartupLogging>();
}

}  // namespace Quorlan::Velmora
