/*
 * Boots the app with a small configuration and checks what it publishes afterwards: its identity,
 * the context values and the registered services. The analytics service is a double whose tracked
 * events go into a list shared by the tests, since the app creates and owns the instance. Contexts
 * live in memory and must be made again after Restart, while the stored user id survives it.
 */
#include "framework/app/QLApp.h"

#include "framework/context/Context.h"
#include "framework/errors/QLException.h"
#include "framework/services/IAnalyticsService.h"
#include "framework/services/IUserService.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/IPersistencyService.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Outlives Restart and the single test, so a test that compares it has to clear it first.
std::vector<std::string> s_events;

class RecordedAnalytics : public IAnalyticsService {
  public:
    std::any CreateServerRevenueEvent(const std::string&, std::int32_t, const AnalyticsParameters&) override {
        return {};
    }
    void TrackRevenue(std::int32_t, const AnalyticsParameters&) override {}
    void TrackEvent(const std::string& name, const AnalyticsParameters& parameters) override {
        // Takes the value of the last parameter, so an event needs at least one. A value that is
        // absent becomes an empty text.
        s_events.push_back(name + " to " + parameters.back().second.value_or(""));
    }
    void PublishEvent(const AnalyticsImplementationEvent&) override {}
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}
};

const QLAppConfig k_config{"bell", std::nullopt, [](ServiceMap& services) {
                               services.Add<IAnalyticsService>(std::make_unique<RecordedAnalytics>());
                           }};

using QLAppTest = FrameworkTest;

}  // namespace

TEST_F(QLAppTest, BootsTheCoreServicesAndTellsWhoItIs) {
    s_events.clear();
    // Init writes the environment into this context. SaysWhatIsMissing leaves the context out, and
    // there Init throws with the environment key in its text.
    Context::GetInstance().CreateContext("AnalyticsService");
    ContextBuilder::Create().BeginContext("ctx/coreapp").PutData("bundleid", "Mine", false);
    QLApp::Init(k_config);
    EXPECT_TRUE(QLApp::Initialized());
    EXPECT_TRUE(ServiceLocator::Instance().HasService<IAnalyticsService>());
    EXPECT_EQ(QLApp::AppID() + " " + QLApp::PlatformStr() + " " + QLApp::EnvironmentStr() + " " +
                  QLApp::AppVersion(),
              "bell android production 0.7");
    EXPECT_EQ(QLApp::RunMode(), QLMode::PRODUCTION);
    EXPECT_EQ(QLApp::AppBuildNumber(), 2);
    EXPECT_EQ(QLApp::BundleID(), "Mine") << "what the game wrote before stays";
    EXPECT_EQ(Context::GetInstance().Get("AnalyticsService", "Environment", QLEnvironment::UNKNWON),
              QLEnvironment::PRODUCTION);
    EXPECT_THAT(s_events, testing::IsEmpty());

    // The id is put where Init looks for an earlier user. It reaches the disk, or Restart below
    // would lose it.
    ServiceLocator::Instance().GetService<IPersistencyService>().SetString("userService_UserId", "older",
                                                                           true);
    QLApp::Init(k_config);
    EXPECT_THAT(s_events, testing::IsEmpty()) << "the second call does nothing";
    Restart();
    Context::GetInstance().CreateContext("AnalyticsService");
    // After Restart the app counts as not initialized, so this call boots again and finds the
    // older id.
    QLApp::Init(k_config);
    EXPECT_THAT(s_events, ElementsAre("user_id_sync to older"));
}

TEST_F(QLAppTest, SaysWhatIsMissing) {
    EXPECT_EQ(
        ThrownBy<QLException>([] { QLApp::Init({}); }),
        "[10004] Service SDK \"Quorlan.Framework.Core.App.QLApp\" is not properly configured. Breaking the "
        "service initialization. [source:Quorlan.Framework.Core.App.QLApp]");
    EXPECT_THAT(ThrownBy<QLException>([] { QLApp::Init(k_config); }),
                HasSubstr("\"CoreAppConsts.Context.KEY__ENVIRONMENT\""));
    // The failed Init above leaves no build number behind, and asking for it throws instead of
    // giving a default.
    EXPECT_THROW(QLApp::AppBuildNumber(), QLException);
    EXPECT_FALSE(ServiceLocator::Instance().HasService<IUserService>());
}
