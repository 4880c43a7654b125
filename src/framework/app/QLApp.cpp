#include "framework/app/QLApp.h"

#include "engine/core/StaticState.h"
#include "framework/TypeNames.h"
#include "framework/app/CoreAppContext.h"
#include "framework/context/Context.h"
#include "framework/errors/QLException.h"
#include "framework/http/SceneAttachment.h"
#include "framework/logging/QLLogger.h"
#include "framework/services/IAnalyticsService.h"
#include "framework/services/ServiceLocator.h"
#include "framework/services/UserService.h"
#include "framework/storage/PersistencyService.h"
#include "framework/storage/PlayerPrefsAdapter.h"

namespace Quorlan::Framework::inline Core::inline App {

namespace {

namespace Keys = CoreAppConsts::Context;

bool s_initialized = false;
bool s_ctxInitialized = false;

const StaticState::Registration s_resetApplication(StaticState::Lifetime::Process, "application",
                                                   [] { s_initialized = s_ctxInitialized = false; });

/// `constant` is named in the error of whoever asks too early.
template <class T>
T Read(const char* key, const char* constant, T fallback) {
    if (!s_ctxInitialized) {
        throw QLExceptionHelper::CreateException(QLCoreErrors::CONTEXT_NOT_CONFIGURED, typeid(QLApp),
                                                 {std::string("CoreAppConsts.Context.") + constant});
    }
    return Context::GetInstance().Get<T>(Keys::NAME, key, std::move(fallback));
}

ServiceMap MakeCoreServices(const QLAppConfig& config) {
    ServiceMap services;
    services.Add<IPersistencyService>(std::make_unique<PersistencyService>(
        std::vector<std::shared_ptr<IDataStoreAdapter>>{std::make_shared<PlayerPrefsAdapter>()}));
    services.Add<IUserService>(std::make_unique<UserService>());
    if (config.AddCoreServices) config.AddCoreServices(services);
    return services;
}

/// Tells analytics when the stored user id is not the one this device would get today.
void SendUserIdSyncEvent() {
    const ServiceLocator& locator = ServiceLocator::Instance();
    IUserService& user = locator.GetService<IUserService>();
    const std::string generated = user.GetGeneratedUserID();
    const std::string stored = user.GetUserID();
    if (generated.empty() || stored.empty() || generated == stored) return;
    if (!locator.HasService<IAnalyticsService>()) return;
    locator.GetService<IAnalyticsService>().TrackEvent("user_id_sync",
                                                       {{"source", generated}, {"target", stored}});
}

/// A paused program may never come back.
void SaveAtPause(bool paused) {
    const ServiceLocator& locator = ServiceLocator::Instance();
    if (paused && locator.HasService<IPersistencyService>())
        locator.GetService<IPersistencyService>().PersistData();
}

}  // namespace

void QLApp::Init(const QLAppConfig& config) {
    const LogWriter logger = QLLogger::GetLogWriter(typeid(QLApp));
    const auto announce = [&](const char* text) {
        logger.Log(LogLevel::Custom, text, QLLogger::COLOR__GREEN);
    };
    if (s_initialized) {
        announce("Quorlan Core App already initalized, skiping init this request!!!");
        return;
    }
    announce("Starting initialization Quorlan Core App =================================================");
    if (!config.Validate()) {
        throw QLExceptionHelper::CreateException(QLCoreErrors::SDK_NOT_CONFIGURED_PROPERLY_TO_RUN,
                                                 typeid(QLApp), {FullTypeName(typeid(QLApp))});
    }
    logger.Info("Creating CoreApp context.");
    CoreAppContextInitializer::Run(config);
    s_ctxInitialized = Context::GetInstance().HasContext("AnalyticsService");
    logger.Info("Updating necessary Core SDK contexts.");
    CoreSDKContextUpdater::Run();
    logger.Info("Starting core frameworks... [True]");
    ServiceLocator::Instance().LoadServices(MakeCoreServices(config));
    SceneAttachment::GetInstance().AddPauseListener(&SaveAtPause);
    SendUserIdSyncEvent();
    s_initialized = true;
    announce("Starting initialization Quorlan Core App ended successfully! =============================");
}

bool QLApp::Initialized() {
    return s_initialized;
}

QLEnvironment QLApp::Environment() {
    return Read(Keys::KEY__ENVIRONMENT, "KEY__ENVIRONMENT", QLEnvironment::UNKNWON);
}
std::string QLApp::EnvironmentStr() {
    return Read(Keys::KEY__ENVIRONMENT_STR, "KEY__ENVIRONMENT_STR", std::string());
}
std::string QLApp::AppID() {
    return Read(Keys::KEY__QL_APP_ID, "KEY__QL_APP_ID", std::string());
}
QLPlatform QLApp::Platform() {
    return Read(Keys::KEY__PLATFORM, "KEY__PLATFORM", QLPlatform::UNKNOWN);
}
std::string QLApp::PlatformStr() {
    return Read(Keys::KEY__PLATFORM_STR, "KEY__PLATFORM_STR", std::string());
}
QLMode QLApp::RunMode() {
    return Read(Keys::KEY__APP_RUN_MODE, "KEY__APP_RUN_MODE", QLMode::DEBUG);
}
std::string QLApp::BundleID() {
    return Read(Keys::KEY__BUNDLE_ID, "KEY__BUNDLE_ID", std::string());
}
std::string QLApp::AppVersion() {
    return Read(Keys::KEY__BUNDLE_VERSION, "KEY__BUNDLE_VERSION", std::string());
}
int QLApp::AppBuildNumber() {
    return Read(Keys::KEY__BUNDLE_BUILD_NUMBER, "KEY__BUNDLE_BUILD_NUMBER", -1);
}

}  // namespace Quorlan::Framework::inline Core::inline App
