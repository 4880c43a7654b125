/*
 * Follows analytics events from the game's own services to a local server, and checks what arrives
 * there and what is logged when the adapter is set up wrongly. Start writes the server's address
 * into a settings file, loads it and starts the services; tests then track or publish events and
 * collect the messages with Receive. Sending needs frames to pass, so nothing can be expected at
 * the server until Receive has run them.
 */
#include "backend/AnalyticsService.h"
#include "backend/QLServices.h"
#include "backend/QuorlanAnalyticsAdapter.h"
#include "framework/BuildSettings.h"
#include "framework/app/QLApp.h"
#include "framework/services/UserService.h"
#include "tests/backend/ServiceTest.h"
#include "tests/framework/analytics/AnalyticsServer.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

class AnalyticsAdapterTest : public ServiceTest {
  protected:
    /// The game's own services, in a build that names a server.
    void Start() {
        Restart();
        // The settings must be written and loaded before Init, so that the services find this
        // server's address when they start.
        Engine::Files::WriteAtomically(Path("settings"), "{\"AnalyticsAddress\":\"" + server.Url() + "\"}");
        Framework::BuildSettings::Load(Path("settings"));
        QLServices::Init();
    }
    std::vector<std::string> Receive(std::size_t count) {
        // Waits for count messages, but gives up after 3000 frames, at least three seconds at a
        // millisecond each. The 30 frames that follow give surplus messages time to arrive, so
        // that ElementsAre can catch them.
        for (int frame = 0; frame < 3000 && server.Count() < count; ++frame) Frame();
        for (int frame = 0; frame < 30; ++frame) Frame();
        return server.Take();
    }
    static void Frame() {
        Step(1, 0);
        usleep(1000);
    }
    // The cast throws std::bad_cast if another analytics service is loaded, so a wrong setup shows
    // at once.
    static AnalyticsService& Analytics() {
        return dynamic_cast<AnalyticsService&>(QLServices::GetAnalytics());
    }

    AnalyticsServer server;
};

}  // namespace

TEST_F(AnalyticsAdapterTest, ABuildWithAServerSendsAndRemembersItsInstall) {
    Start();
    EXPECT_THAT(Receive(2), ElementsAre(HasSubstr(R"("a":"velmoraa","e":"i")"), HasSubstr(R"("e":"l")")));
    Analytics().AddConfigFromContext("test_key", [] { return "first"; });
    // The same key again replaces the first function: "second" is sent. No frame runs before the
    // key is removed, yet "tested" still carries it, so an event takes its fields before it is
    // sent.
    Analytics().AddConfigFromContext("test_key", [] { return "second"; });
    Analytics().TrackEvent("tested", {});
    Analytics().RemoveConfigFromContext("test_key");
    Analytics().TrackEvent("free", {});
    EXPECT_THAT(Receive(2), ElementsAre(HasSubstr(R"("p":{"test_key":"second","o":"1",)"),
                                        HasSubstr(R"("ev":"free","app_version":"0.7"},"p":{"o":"1",)")));
    Start();
    EXPECT_THAT(Receive(1), ElementsAre(HasSubstr(R"("e":"l")"))) << "its own keys still open its files";
}

TEST_F(AnalyticsAdapterTest, AnAttributionIsSentUntilItArrives) {
    Start();
    // Clears away the two messages of a first start, which would otherwise be counted with the
    // attributions.
    Receive(2);
    server.Answer("no");
    // In each round two equal events in a row give one message. After "no" the next round sends
    // again; after "ok" the attribution is settled, and the publish below the loop sends nothing.
    for (const char* answer : {"no", "ok"}) {
        server.Answer(answer);
        Analytics().PublishEvent(AdjustAttributionEvent("adid"));
        Analytics().PublishEvent(AdjustAttributionEvent("adid"));
        EXPECT_THAT(
            Receive(1),
            ElementsAre(AllOf(StartsWith("//id-mapping {"),
                              HasSubstr(R"("p":{"adid":"adid","idfa":"","platform":"android","o":"1")"))));
    }
    Analytics().PublishEvent(AdjustAttributionEvent("adid"));
    Analytics().PublishEvent({"Another", {}});
    EXPECT_THAT(Receive(0), IsEmpty());
}

TEST_F(AnalyticsAdapterTest, AWrongConfigurationIsNamedAndEventsAreDropped) {
    const struct {
        const char* key;
        std::any value;
        const char* complaint;
    } cases[] = {
        {"", {}, "does not contain mandotary property 'ApplicationId'"},
        {"ApplicationId", 7, "does not contain a valid ApplicationId. It should be type of text."},
        {"PayloadExtras", std::string("none"), "does not contain a valid PayloadExtras"},
        {"BufferType", std::any(), "does not contain a valid BufferType"},
    };
    for (const auto& [key, value, complaint] : cases) {
        // Structured bindings can't be captured by reference in C++17, hence the copies made in
        // the capture list.
        Boot([&, key = key, value = value](Framework::ServiceMap& services) {
            Framework::ContextBuilder::Create().BeginContext("AnalyticsService").PutData(key, value, true);
            // The later cases need a valid ApplicationId, or the complaint would be about that and
            // not about their own key.
            if (std::string(key) != "" && std::string(key) != "ApplicationId") {
                Framework::ContextBuilder::Create()
                    .BeginContext("AnalyticsService")
                    .PutData("ApplicationId", "A", true);
            }
            services.Add<Framework::IUserService>(std::make_unique<Framework::UserService>("device"));
            std::vector<std::unique_ptr<IAnalyticsAdapter>> adapters;
            adapters.push_back(std::make_unique<QuorlanAnalyticsAdapter>());
            services.Add<Framework::IAnalyticsService>(
                std::make_unique<AnalyticsService>(std::move(adapters)));
        });
        EXPECT_THAT(LoggedText(), HasSubstr(complaint));
        EXPECT_THAT(LoggedText(), HasSubstr("'QuorlanAnalytics' AnalyticsAdapter is not ready."));
        EXPECT_FALSE(Analytics().IsReady());
    }
    // The service of the last case is still loaded and not ready; the event must end in a log
    // entry, not in an exception.
    Analytics().TrackEvent("lost", {});
    EXPECT_THAT(LoggedText(), HasSubstr("You cannot use this service, because it is not ready."));
}
