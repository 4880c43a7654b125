#include "start/ContextInitializer.h"

#include <map>
#include <string>
#include <vector>

#include "backend/ABTestConsts.h"
#include "backend/ABTestService.h"
#include "backend/AnalyticsAdapter.h"
#include "backend/CRMService.h"
#include "backend/GameBackendConsts.h"
#include "backend/LeaderboardModule.h"
#include "backend/LiveEventModule.h"
#include "backend/PersistencyModule.h"
#include "backend/PushNotificationModule.h"
#include "backend/VLSocialGBSModule.h"
#include "economy/RedeemedProducts.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/BuildSettings.h"
#include "framework/Cryptography.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

using Framework::ContextBuilder;
using Framework::BuildSettings::Get;

namespace {

/// A build without a secret draws one: then nobody can sign an answer, which is what such a build deserves.
std::string SharedSecret() {
    const std::string secret = Get("SharedSecret");
    return secret.empty() ? Framework::Guid::New() : secret;
}

RedeemCodeImplementations RedeemCodes() {
    RedeemCodeImplementations codes;
    const auto add = [&codes](std::shared_ptr<ICRMServiceRedeemCodeImpl> code) {
        codes[code->GetProductType()] = std::move(code);
    };
    add(std::make_shared<CRMServiceCurrencyGemRedeemCodeImpl>());
    add(std::make_shared<CRMServiceCurrencyEmblemRedeemCodeImpl>());
    add(std::make_shared<CRMServiceCurrencyStoneRedeemCodeImpl>());
    return codes;
}

std::map<std::string, std::string> AttributionEventTokens() {
    std::map<std::string, std::string> tokens;
    for (const char* event : {"event_day_7", "event_day_30", "event_first_purchase", "event_level_1_complete",
                              "event_level_5_complete", "event_level_10_complete", "event_level_20_complete",
                              "event_level_30_complete", "event_level_100_complete", "event_home_unlocked"}) {
        tokens[event] = Get(std::string("AttributionEventTokens/") + event);
    }
    return tokens;
}

void FillAnalytics() {
    ContextBuilder::Create()
        .BeginContext("AnalyticsService")
        .PutData("ApplicationId", VelmoraAppConfig::APPLICATION_ID_HALCYX, true)
        .PutData("AdjustAppToken", VelmoraAppConfig::APPLICATION_TOKEN_ADJUST(), true)
        .PutData("BufferType", Framework::QLAnalytics::SDK::BufferType::ASYNC, true)
        .PutData("AdjustAttributionEventToken", "N/A", true)
        .PutData("AdjustRevenueEventToken", Get("AttributionRevenueToken"), true)
        .PutData("AdjustCustomEventTokenMap", AttributionEventTokens(), true)
        .PutData("PayloadExtras", std::map<std::string, AnalyticsTextProvider>(), true);
}

void FillGameBackend() {
    using namespace GameBackendServiceConsts;
    ContextBuilder::Create()
        .BeginContext(Context::NAME)
        .PutData(Context::KEY__USED_ADAPTER, Adapter::GAMESPARKS, true)
        .PutData(Context::KEY__ENABLED_MODULES,
                 std::vector<GameBackendModuleType>{GameBackendModuleType::Of<PersistencyGBSModule>(),
                                                    GameBackendModuleType::Of<LiveEventGBSModule>(),
                                                    GameBackendModuleType::Of<LeaderboardGBSModule>(),
                                                    GameBackendModuleType::Of<PushNotificationGBSModule>(),
                                                    GameBackendModuleType::Of<VLSocialGBSModule>()},
                 true);
}

}  // namespace

void ContextInitializer::Initialize() {
    ContextBuilder::Create()
        .BeginContext(CRMServiceConsts::COMMON_CONTEXT_NAME)
        .PutData(CRMServiceConsts::KEY__SHARED_SECRET, SharedSecret(), true);
    FillAnalytics();
    ContextBuilder::Create()
        .BeginContext(ABTestServiceConsts::Config::NAME)
        .PutData(ABTestServiceConsts::Config::KEY__TEST_IMPLEMENTATION_POLICY, EnumTestImplPolicy::WEAK, true)
        .PutData(ABTestServiceConsts::Config::KEY__TIMEOUT, 10.0f, true);
    FillGameBackend();
    ContextBuilder::Create()
        .BeginContext(CRMServiceConsts::CONTEXT_NAME)
        .PutData(CRMServiceConsts::KEY__REDEEM_CODE_IMPL, RedeemCodes(), true)
        .PutData(CRMServiceConsts::KEY__REDEEM_GIFT_IMPL,
                 std::shared_ptr<ICRMServiceRedeemGiftImpl>(std::make_shared<CRMServiceRedeemGiftImpl>()),
                 true)
        .EndContext()
        .BeginContext("SocialNetworkService")
        .PutData("FacebookDetailedProfileFlag", true, /* update */ true)
        .EndContext()
        .BeginContext(VelmoraAppConfig::k_settingsContext);
}

}  // namespace Quorlan::Velmora
