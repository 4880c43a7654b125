/*
 * Records facts about the application as keys and values in named contexts: the initializer fills
 * the application's own, the updater the one of the analytics service.
 */
#include "framework/app/CoreAppContext.h"

#include "framework/app/AppSettings.h"
#include "framework/context/Context.h"

namespace Quorlan::Framework {

// Platform and environment are each stored twice, as a value of their type and as text, so both
// entries must change together. Without a configured mode, PRODUCTION is recorded.
void CoreAppContextInitializer::Run(const QLAppConfig& config) {
    using namespace CoreAppConsts::Context;
    ContextBuilder::Create()
        .BeginContext(NAME)
        .PutData(KEY__SDK_VERSION, CoreAppConsts::SDK_VERSION, false)
        .PutData(KEY__QL_APP_ID, config.QLAppID, false)
        .PutData(KEY__PLATFORM, QLPlatform::ANDROID, false)
        .PutData(KEY__PLATFORM_STR, "android", false)
        .PutData(KEY__ENVIRONMENT, QLEnvironment::PRODUCTION, false)
        .PutData(KEY__ENVIRONMENT_STR, "production", false)
        .PutData(KEY__APP_RUN_MODE, config.Mode.value_or(QLMode::PRODUCTION), false)
        .PutData(KEY__BUNDLE_ID, AppSettings::bundleIdentifier, false)
        .PutData(KEY__BUNDLE_VERSION, AppSettings::version, false)
        .PutData(KEY__BUNDLE_BUILD_NUMBER, AppSettings::buildNumber, false);
}

void CoreSDKContextUpdater::Run() {
    ContextBuilder::Create()
        .BeginContext("AnalyticsService")
        .PutData("Environment", QLApp::Environment(), false);
}

}  // namespace Quorlan::Framework
