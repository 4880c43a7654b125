/*
 * Takes the A/B test service through whole starts of the app against a scripted server, and checks
 * what it asks, what it reports and what it leaves in the settings. BootTests restarts the app
 * with a fresh service; its requests go to ScriptedHttp, which logs the URL and looks up the
 * answer, and its callbacks write the outcome to told. Answers and clock must be set before the
 * boot that is to see them.
 */
#include "backend/ABTestService.h"

#include "backend/ABTestConsts.h"
#include "backend/AnalyticsService.h"
#include "economy/QLIAPStoreHelper.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/TimeUtils.h"
#include "framework/app/QLApp.h"
#include "start/QLABTestUtils.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::ElementsAre;

namespace {

/// Answers each call with what the test has laid ready, after the fashion of the real server.
class ScriptedHttp : public Framework::IHttpAdapter {
  public:
    // Both are references into the fixture, so answers can be changed after the service was made,
    // and calls can be read without reaching into the adapter.
    ScriptedHttp(std::map<std::string, std::string>& answers, std::vector<std::string>& calls)
        : m_answers(answers), m_calls(calls) {}
    void Get(const std::string& url, Framework::HttpResponseHandler callback, bool, bool) override {
        Answer(url, callback);
    }
    void Post(const std::string& url, std::string payload, Framework::HttpResponseHandler callback,
              bool) override {
        EXPECT_NE(payload.find("\"userId\""), std::string::npos);
        Answer(url, callback);
    }

  private:
    void Answer(const std::string& url, const Framework::HttpResponseHandler& callback) {
        m_calls.push_back(url);
        // For a URL without an answer, operator[] makes an empty entry, and empty text is played
        // back as a timeout. A test scripts a dead server by laying no answer.
        const std::string text = m_answers[url];
        if (text.empty()) {
            callback("Timeout", Framework::HttpError::Timeout, "", "Timeout", nullptr);
        } else {
            callback(text, Framework::HttpError::None, text, "", nullptr);
        }
    }

    std::map<std::string, std::string>& m_answers;
    std::vector<std::string>& m_calls;
};

class ABTestServiceTest : public ServiceTest {
  protected:
    ABTestServiceTest() { Engine::Time::SetWallClock(1780315200); }

    void BootTests(EnumTestImplPolicy policy = EnumTestImplPolicy::WEAK) {
        // Emptied before the restart, so that afterwards both lists show this start alone. The
        // answers are kept and serve the next start too.
        told.clear();
        calls.clear();
        Restart();
        Framework::Context::GetInstance().CreateContext("AnalyticsService");
        Framework::Context::GetInstance().CreateContext(VelmoraAppConfig::k_settingsContext);
        Framework::ContextBuilder::Create()
            .BeginContext(ABTestServiceConsts::Config::NAME)
            .PutData(ABTestServiceConsts::Config::KEY__TEST_IMPLEMENTATION_POLICY, policy, true);
        Framework::QLApp::Init(
            {"velmoraa", std::nullopt, [this](Framework::ServiceMap& services) {
                 services.Add<Framework::IAnalyticsService>(
                     std::make_unique<AnalyticsService>(std::vector<std::unique_ptr<IAnalyticsAdapter>>()));
                 services.Add<IABTestService>(MakeService());
             }});
    }
    std::unique_ptr<ABTestService> MakeService() {
        // Outcomes are kept as short strings in order of arrival: "in k" for entering test k, the
        // bare code for an error, "out of k" for leaving it, "done" at the end.
        return std::make_unique<ABTestService>(
            ABTestCallbacks{[this](const ABTestInstanceData& test) { told.push_back("in " + test.TestKey); },
                            [this](int code, const std::string&) { told.push_back(std::to_string(code)); },
                            [this](const std::string& key) { told.push_back("out of " + key); },
                            [this] { told.push_back("done"); }},
            std::make_unique<QuorlanABTestAPIAdapter>(std::make_unique<ScriptedHttp>(answers, calls)));
    }

    std::map<std::string, std::string> answers;
    std::vector<std::string> calls;
    std::vector<std::string> told;
};

}  // namespace

TEST_F(ABTestServiceTest, AsksOnceInTwelveHoursWhateverTheAnswer) {
    // No answer is laid, so the question times out with code 10000, yet it still counts: the
    // second start, at the same clock time, asks nothing. Only after 43200 seconds, twelve hours,
    // is the server asked again.
    BootTests();
    EXPECT_THAT(calls, ElementsAre("/v2/register"));
    EXPECT_THAT(told, ElementsAre("10000", "done"));
    Service<Framework::IPersistencyService>().PersistData();
    BootTests();
    EXPECT_THAT(calls, testing::IsEmpty());
    EXPECT_THAT(told, ElementsAre("done"));
    Service<Framework::IPersistencyService>().PersistData();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 43200);
    BootTests();
    EXPECT_THAT(calls, ElementsAre("/v2/register"));
}

TEST_F(ABTestServiceTest, ATestIsEnteredConfirmedAndLeft) {
    // The variant mixes a number, a truth value written as text, text where a number belongs, and
    // a null. The first two must reach the settings; "abc" must not even create its key.
    answers["/v2/register"] =
        R"({"testKey":"k","variantKey":"b","testInstanceStatus":"ASSIGNED",
            "variantData":{"dragon_sleeping_variant":4,"abonus_enabled":"True","initial_gem_amount":"abc","x":null}})";
    answers["/v2/test/k/notify-status"] = R"({"status":"ok","testKey":"k","testInstanceStatus":"ACCEPTED"})";
    BootTests();
    EXPECT_THAT(told, ElementsAre("in k", "done"));
    EXPECT_TRUE(Service<IABTestService>().IsInABTest());
    QLABTestUtils::PersistAndLoadToContextABTestConfigOnRegisterSuccess();
    EXPECT_EQ(VelmoraAppConfig::DRAGON_SLEEPING_VERSION(), 4);
    EXPECT_TRUE(VelmoraAppConfig::ALARM_BONUSES_ENABLED());
    EXPECT_FALSE(Service<Framework::IPersistencyService>().HasKey("sttg/initialgemamount"));

    // The register answer is still laid ready, so "out of k" without a new "in k" shows that the
    // start which ends a test doesn't enter one again.
    answers["/v2/test/k"] = R"({"testStatus":"USERS_RELEASED"})";
    BootTests();
    EXPECT_THAT(told, ElementsAre("out of k", "done"));
    EXPECT_FALSE(Service<IABTestService>().IsInABTest());
    const Framework::IPersistencyService& store = Service<Framework::IPersistencyService>();
    // The ended test's configuration is stored as the text "null", while the test itself lives on
    // as one history record.
    EXPECT_EQ(store.GetString("sttg/abservice/abconfig"), "null");
    EXPECT_EQ(ABTestRecords::ReadHistory(store.GetString("sttg/abservice/abtest_history")).size(), 1u);
}

TEST_F(ABTestServiceTest, ATestMayChooseWhatIsOffered) {
    using QLIAPStoreHelper::IsValidTag;
    BootTests();
    EXPECT_TRUE(IsValidTag({{"x", "a2p"}}));
    EXPECT_FALSE(IsValidTag({{"c"}}));

    answers["/v2/register"] =
        R"({"testKey":"k","testInstanceStatus":"ASSIGNED","variantData":{"iap_tags":"b,c"}})";
    answers["/v2/test/k/notify-status"] = R"({"status":"ok","testKey":"k","testInstanceStatus":"ACCEPTED"})";
    // The first boot has already asked the server. A day is longer than the twelve-hour wait, so
    // this boot asks again and gets the new tags.
    Engine::Time::SetWallClock(Engine::Time::Utc() + 86400);
    BootTests();
    EXPECT_TRUE(IsValidTag({{"x", "c"}}));
    EXPECT_FALSE(IsValidTag({{"a2p"}}));
    EXPECT_TRUE(IsValidTag(std::nullopt));
}

TEST_F(ABTestServiceTest, TestsWeCannotRunAreRejected) {
    // Refused are an answer that is no object, a test without variant data, and an unknown slug
    // under the STRICT policy. Each must give its own code and still end with "done".
    const struct {
        const char* answer;
        EnumTestImplPolicy policy;
        const char* error;
    } cases[] = {
        {"[]", EnumTestImplPolicy::WEAK, "10000"},
        {R"({"testKey":"k"})", EnumTestImplPolicy::WEAK, "905"},
        {R"({"testKey":"k","testSlug":"unknown","variantData":{}})", EnumTestImplPolicy::STRICT, "906"},
    };
    for (const auto& [answer, policy, error] : cases) {
        answers["/v2/register"] = answer;
        // Without this step the second and third cases would fall within the wait, and their
        // answers would never be fetched.
        Engine::Time::SetWallClock(Engine::Time::Utc() + 86400);
        BootTests(policy);
        EXPECT_THAT(told, ElementsAre(error, "done")) << answer;
        EXPECT_FALSE(Service<IABTestService>().IsInABTest());
    }
}
