/*
 * Runs the whole analytics path against a local server: an event is tracked, waits in an encrypted
 * file, is sent while frames run and leaves the file once the server answers "ok". Start stands
 * for a launch of the program and Restart for losing its memory, so whatever arrives later must
 * have come from disk. The wall clock is set by hand, which makes session times exact. Sending and
 * writing also depend on other threads, so the helpers run frames or poll up to a limit instead of
 * expecting results at once.
 */
#include "framework/analytics/QuorlanAnalytics.h"

#include <ctime>

#include "framework/BuildSettings.h"
#include "framework/Cryptography.h"
#include "framework/analytics/Buffer.h"
#include "framework/analytics/QuorlanAnalyticsCore.h"
#include "framework/storage/LocalFiles.h"
#include "tests/KilledProcess.h"
#include "tests/framework/FrameworkTest.h"
#include "tests/framework/analytics/AnalyticsServer.h"

using namespace Quorlan::Framework;
using namespace Quorlan::Framework::QLAnalytics::SDK;
using Quorlan::Engine::World;
using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace fs = std::filesystem;

namespace {

constexpr const char* k_storageKey = "000102030405060708090a0b0c0d0e0f";
constexpr std::int64_t k_start = 1'000'000'000;
/// Nobody listens there.
constexpr const char* k_nowhere = "http://127.0.0.1:1/";

class QuorlanAnalyticsTest : public FrameworkTest {
  protected:
    QuorlanAnalyticsTest() { Quorlan::Engine::Time::SetWallClock(k_start); }

    static QuorlanAnalyticsConfig Config() {
        QuorlanAnalyticsConfig config(true);
        config.SetApplicationId("A").SetUserId("U").SetApplicationVersion("0.7").SetMode(Mode::PROD);
        config.SetBuffertype(BufferType::ASYNC);
        // One text is both key and vector, and Waiting needs the same pair to read the file.
        config.StorageKey = config.StorageVector = k_storageKey;
        config.Device = "D";
        config.OS = "O";
        return config;
    }
    /// A start of the program, after whatever ended the last one.
    void Start(const std::string& address, const QuorlanAnalyticsConfig& config = Config()) {
        // The time is carried over the restart, so that a Wait between two launches counts as time
        // the program was away.
        const double now = Quorlan::Engine::Time::Utc();
        Restart();
        Quorlan::Engine::Time::SetWallClock(now);
        // The address comes from the settings, which must be loaded before Init.
        Quorlan::Engine::Files::WriteAtomically(Path("settings"),
                                                "{\"AnalyticsAddress\":\"" + address + "\"}");
        BuildSettings::Load(Path("settings"));
        QuorlanAnalytics::Init(config);
    }
    /// Frames that take no time, until the server has so many events and has answered.
    std::vector<std::string> Receive(std::size_t count) {
        // Gives up after 3000 frames, at least three seconds, and returns what came. The 30 frames
        // below let the answer be handled and would also reveal events too many.
        for (int frame = 0; frame < 3000 && server.Count() < count; ++frame) Frame();
        for (int frame = 0; frame < 30; ++frame) Frame();
        return server.Take();
    }
    /// Frames until nothing waits any more.
    void SendAll() const {
        // An empty file proves nothing in the first frames, because the login may not have been
        // written yet.
        constexpr int k_untilTheLoginIsStored = 20;
        constexpr int k_most = 5000;
        for (int frame = 0; frame < k_most; ++frame) {
            if (frame > k_untilTheLoginIsStored && Waiting().empty()) return;
            Frame();
        }
    }
    // No time passes for the engine, but the real millisecond lets the other threads and the
    // server work.
    static void Frame() {
        Step(1, 0);
        usleep(1000);
    }
    // Moves the wall clock alone; no frame runs.
    static void Wait(float seconds) {
        const double now = Quorlan::Engine::Time::Utc();
        Quorlan::Engine::Time::SetWallClock(now + static_cast<double>(seconds));
    }
    /// The events that wait on disk, as far as they can be read in this moment.
    std::vector<std::string> Waiting() const {
        std::vector<std::string> lines;
        EncryptedLocalReader reader(Path("quorlan_analytics_buffer"), k_storageKey, FromHex(k_storageKey));
        // A line caught half written can throw. The lines read before it are kept.
        try {
            while (const std::optional<std::string> line = reader.ReadLine()) lines.push_back(*line);
        } catch (const std::invalid_argument&) {
        }
        return lines;
    }
    /// They are written on another thread.
    template <class Matcher>
    void ExpectSoonWaiting(const Matcher& matcher) const {
        // The last reading is taken anew, so that a failure shows what the file holds then.
        for (int i = 0; i < 3000 && !testing::Matches(matcher)(Waiting()); ++i) usleep(1000);
        EXPECT_THAT(Waiting(), matcher);
    }

    AnalyticsServer server;
};

}  // namespace

TEST_F(QuorlanAnalyticsTest, SessionsGoOnForFiveMinutes) {
    Start(server.Url());
    EXPECT_THAT(
        Receive(2),
        ElementsAre(R"({"t":1000000000,"u":"U","a":"A","e":"i","s":{"i":"1","st":"0"},"d":{"idfa_gaid":"",)"
                    R"("device":"D","os":"O","app_version":"0.7","tz":"00:00:00"},"p":null})",
                    R"({"t":1000000000,"u":"U","a":"A","e":"l","s":{"i":"1","st":"0"},)"
                    R"("d":{"app_version":"0.7","sdk_version":"2.0.1"},"p":null})"));
    // Pausing and resuming are each reported twice, and the repetition must not produce further
    // events.
    World::Pause(true);
    World::Pause(true);
    // 299 seconds of pause keep session 1, and its time runs on to 299. The 300 below start
    // session 2 at 0.
    Wait(299);
    QuorlanAnalytics::TrackEvent("asleep");
    World::Pause(false);
    World::Pause(false);
    EXPECT_THAT(Receive(1), ElementsAre(HasSubstr(R"("s":{"i":"1","st":"299"},"d":{"ev":"asleep")")));
    World::Pause(true);
    Wait(300);
    World::Pause(false);
    EXPECT_THAT(Receive(1), ElementsAre(HasSubstr(R"("e":"l","s":{"i":"2","st":"0"})")));

    World::Quit();
    // The same rule holds across a launch: 100 seconds after quitting, session 2 goes on, while
    // 301 seconds lead to session 3. The install event does not come again.
    Wait(100);
    Start(server.Url());
    EXPECT_THAT(Receive(1), ElementsAre(HasSubstr(R"("e":"l","s":{"i":"2","st":"100"})")));
    World::Quit();
    Wait(301);
    Start(server.Url());
    EXPECT_THAT(Receive(1), ElementsAre(HasSubstr(R"("e":"l","s":{"i":"3","st":"0"})")));
}

TEST_F(QuorlanAnalyticsTest, PayloadsKeepTheirOrderAndTheSdkItsKeys) {
    QuorlanAnalyticsConfig config = Config();
    config.AddToPayload("test_key", [] { return "T"; }).AddToPayload("variant_key", [] { return "V"; });
    // A key can be added to the configuration once.
    EXPECT_THROW(config.AddToPayload("test_key", [] { return ""; }), std::invalid_argument);
    Start(server.Url(), config);
    // Takes the install and login events out of the way.
    Receive(2);
    QuorlanAnalytics::TrackEvent("bare");
    // The caller's "variant_key" wins over the configured one, its "o" is dropped in favour of the
    // SDK's, and a missing value becomes null. The byte 0xff is not valid UTF-8 and arrives as a
    // replacement character.
    QuorlanAnalytics::TrackEvent(
        "full", {{"z", "ä \"\n\x01\xff"}, {"variant_key", "mine"}, {"o", "9"}, {"a", std::nullopt}});
    QuorlanAnalytics::TrackRevenue(7, {{"pack", "3"}});
    EXPECT_THAT(
        Receive(3),
        ElementsAre(
            HasSubstr(R"("d":{"ev":"bare","app_version":"0.7"},)"
                      R"("p":{"test_key":"T","variant_key":"V","o":"1","t":"1000000000"}})"),
            HasSubstr(R"("p":{"z":"ä \"\n\u0001�","variant_key":"mine","a":null,"test_key":"T","o":"1",)"
                      R"("t":"1000000000"}})"),
            HasSubstr(
                R"("e":"r","s":{"i":"1","st":"0"},"d":{"amount":"7","app_version":"0.7"},"p":{"pack":"3",)")));
    EXPECT_THAT(LoggedText(), HasSubstr("Key collusion on key: variant_key . Ignoring"));
    EXPECT_THAT(LoggedText(), HasSubstr("The key o belongs to the SDK"));
}

TEST_F(QuorlanAnalyticsTest, WhatCannotBeSentArrivesAfterAKill) {
    Start(server.Url());
    Receive(2);
    // The capital letters matter: this is not the "ok" that lets an event leave the file.
    server.Answer("OK");
    for (std::size_t count = 1; count <= 3; ++count) {
        QuorlanAnalytics::TrackEvent("event" + std::to_string(count));
        Receive(1);
        // The file grows by one with every refused event. Stored after a refusal, "o" is "0",
        // while events accepted directly carry "1".
        ExpectSoonWaiting(AllOf(SizeIs(count), Each(HasSubstr(R"("o":"0")"))));
    }
    server.Answer("ok");
    // No Quit comes before this launch, as after a kill. The stored events go first, in their
    // order, and then the new login.
    Start(server.Url());
    EXPECT_THAT(Receive(4), ElementsAre(HasSubstr("event1"), HasSubstr("event2"), HasSubstr("event3"),
                                        HasSubstr(R"("e":"l")")));
    ExpectSoonWaiting(IsEmpty());
}

TEST_F(QuorlanAnalyticsTest, WhereverItIsKilledNothingIsLostAndItRemembersItsInstall) {
    // With nobody to take them, the events stay on disk and give every round below the same
    // starting point.
    Start(k_nowhere);
    QuorlanAnalytics::TrackEvent("event1");
    QuorlanAnalytics::TrackEvent("event2");
    World::Quit();
    Restart();
    const std::string kept = Path("kept/");
    const auto copyFiles = [](const std::string& from, const std::string& to) {
        for (const std::string name :
             {"quorlan_analytics_buffer", "quorlan_analytics_store", "quorlan_analytics_store.signature"}) {
            fs::copy_file(from + name, to + name, fs::copy_options::overwrite_existing);
        }
    };
    fs::create_directory(kept);
    copyFiles(Path(""), kept);
    bool isWhole = false;
    int operations = 0;
    // Each round begins with the same files and stops the child one file operation later than the
    // round before. The loop ends when the child gets through whole.
    for (; !isWhole; ++operations) {
        SCOPED_TRACE("file operation " + std::to_string(operations));
        copyFiles(kept, Path(""));
        // Ten seconds after the first launch, so a second install event would differ from the
        // stored one by its time.
        Quorlan::Engine::Time::SetWallClock(k_start + 10);
        isWhole = KilledProcess::Run(operations, [this] {
            Start(server.Url());
            SendAll();
            World::Quit();
        });
        Quorlan::Engine::Time::SetWallClock(k_start + 10);
        // A launch after the kill has to deliver whatever the child did not.
        Start(server.Url());
        SendAll();
        Restart();
        // Holds what came from both runs, so an event may appear twice but must not be missing.
        // Printing escapes the quotes, hence the backslashes in the pattern below.
        const std::string received = testing::PrintToString(server.Take());
        ASSERT_THAT(received, HasSubstr("event2"));
        // This also fails when event1 is missing, because find then returns the largest possible
        // number.
        ASSERT_LT(received.find("event1"), received.find("event2"));
        ASSERT_THAT(received, Not(HasSubstr(R"({\"t\":1000000010,\"u\":\"U\",\"a\":\"A\",\"e\":\"i\")")));
    }
    // If the operations were not counted, the first round would come through whole and the loop
    // would prove nothing.
    EXPECT_GT(operations, 8) << "the operations don't come by here";
}

TEST_F(QuorlanAnalyticsTest, EventsAreStoredWhileARequestHangsAndItEndsInTime) {
    // An empty answer leaves the request open, so the sender hangs on the first event.
    server.Answer("");
    Start(server.Url());
    while (server.Count() == 0) Frame();
    QuorlanAnalytics::TrackEvent("late");
    ExpectSoonWaiting(ElementsAre(HasSubstr(R"("e":"i")"), HasSubstr(R"("e":"l")"), HasSubstr("late")));
    // 60 steps of 0.1 are six seconds of engine time, enough for the request to be given up.
    Step(60, 0.1f);
    for (int frame = 0; frame < 1000 && !server.WasAbandoned(); ++frame) Frame();
    EXPECT_TRUE(server.WasAbandoned());
    // As more had come meanwhile, the first one is tried again at once. That hangs too.
    for (int frame = 0; frame < 3000 && server.Count() < 2; ++frame) Frame();
    Step(60, 0.1f);
    server.Answer("ok");
    // Discards the bodies of the hanging requests, as the same events are sent again.
    server.Take();
    QuorlanAnalytics::TrackEvent("last");
    EXPECT_THAT(Receive(4), ElementsAre(HasSubstr(R"("e":"i")"), HasSubstr(R"("e":"l")"), HasSubstr("late"),
                                        HasSubstr("last")));
}

TEST_F(QuorlanAnalyticsTest, ALongTimeOfflineCostsOnlyTheOldestNamedEvents) {
    Start(k_nowhere);
    constexpr std::size_t k_more = 50;
    for (std::size_t i = 0; i < AbstractBuffer::k_mostEvents + k_more; ++i) {
        QuorlanAnalytics::TrackEvent("event" + std::to_string(i) + ".");
    }
    QuorlanAnalytics::TrackRevenue(1);
    World::Quit();
    // With install, login and revenue, 53 events more than the limit were tracked. The file still
    // ends at the limit, so 53 named ones had to go, and the other three stay.
    EXPECT_THAT(Waiting(), SizeIs(AbstractBuffer::k_mostEvents));
    // Tracked after Quit, and still found in the file below, just before the last entry.
    QuorlanAnalytics::TrackEvent("after the end");
    Start(server.Url());
    const std::vector<std::string> received = Receive(5);
    EXPECT_THAT(received[0], HasSubstr(R"("e":"i")"));
    EXPECT_THAT(received[1], HasSubstr(R"("e":"l")"));
    // Removals from a long file are put off, so a few of those that left may still come.
    EXPECT_THAT(received[2], HasSubstr("\"event"));
    EXPECT_THAT(LoggedText(), HasSubstr("the oldest named ones are dropped"));
    const std::vector<std::string> waiting = Waiting();
    // The file may exceed the limit by a thirty-second part.
    EXPECT_LE(waiting.size(), AbstractBuffer::k_mostEvents * 33 / 32);
    EXPECT_THAT(waiting.end()[-3], HasSubstr(R"("e":"r")"));
    EXPECT_THAT(waiting.end()[-2], HasSubstr("after the end"));
}

TEST_F(QuorlanAnalyticsTest, NothingRunsWhileThereIsNothingToDo) {
    Start(server.Url());
    Receive(2);
    // Counts the processor time of the whole process, other threads included. A thread that polled
    // without sleeping would use up about 0.2 seconds here.
    const std::clock_t before = std::clock();
    usleep(200'000);
    EXPECT_LT(static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC, 0.05);
}

TEST_F(QuorlanAnalyticsTest, ADamagedLineCostsOnlyItself) {
    Start(k_nowhere, Config().SetBuffertype(BufferType::SYNC));
    QuorlanAnalytics::TrackEvent("kept");
    World::Quit();
    const std::string file = Path("quorlan_analytics_buffer");
    const std::string text = *Quorlan::Engine::Files::Read(file);
    // A line that cannot be decrypted in front, and at the end one that breaks off after 30
    // characters.
    Quorlan::Engine::Files::WriteAtomically(file, "no cipher\n" + text + text.substr(0, 30));
    Start(server.Url());
    // The sound lines between the damaged ones arrive in order, and so does the login of the new
    // launch.
    EXPECT_THAT(Receive(4), ElementsAre(HasSubstr(R"("e":"i")"), HasSubstr(R"("e":"l")"), HasSubstr("kept"),
                                        HasSubstr(R"("e":"l")")));
    EXPECT_THAT(LoggedText(), HasSubstr("Failed to load from buffer: "));
}

TEST_F(QuorlanAnalyticsTest, WithoutASoundConfigurationOnlyTheLogHears) {
    // Empties one required field at a time. Each Init must refuse, or the event below would not
    // end in the log.
    for (std::string QuorlanAnalyticsConfig::*field :
         {&QuorlanAnalyticsConfig::ApplicationId, &QuorlanAnalyticsConfig::UserUniqueId,
          &QuorlanAnalyticsConfig::ApplicationVersion}) {
        QuorlanAnalyticsConfig config = Config();
        config.*field = "";
        QuorlanAnalytics::Init(config);
    }
    QuorlanAnalytics::TrackEvent("lost");
    EXPECT_EQ(QuorlanAnalytics::CreateServerRevenueEvent(1), std::nullopt);
    EXPECT_THAT(LoggedText(), HasSubstr("application identifier"));
    EXPECT_THAT(LoggedText(), HasSubstr("unique user identifier"));
    EXPECT_THAT(LoggedText(), HasSubstr("SDK has not been initialized."));
}
