/*
 * Exercises the game backend service and its modules as they run in process, from sign-in and
 * stored data to made-up leaderboards. BootBackend configures an adapter and three modules and
 * then loads the service; tests reach the modules through GameBackend and gather failures with
 * KeepError. MadeUpLeaderboardTest adds content and a switched-on leaderboard, and PlaceOn sums up
 * a board as the player's place and score. Results are read straight after each call, so the
 * callbacks must have run by then.
 */
#include "backend/GameBackendService.h"

#include "backend/AuthenticationModule.h"
#include "backend/CommonModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendServiceUtils.h"
#include "backend/LeaderboardModule.h"
#include "backend/LiveEventModule.h"
#include "backend/LocalBackend.h"
#include "backend/PersistencyModule.h"
#include "backend/PlayerProfileModule.h"
#include "engine/resources/Resources.h"
#include "framework/events/EventDispatcher.h"
#include "tests/TestPaths.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::HasSubstr;

namespace {

class GameBackendServiceTest : public ServiceTest {
  protected:
    void BootBackend(const std::string& adapter = "Gamesparks") {
        Boot([&](Framework::ServiceMap& services) {
            // The modules are configured before the service is constructed. The player profile
            // module is left out, which a test below depends on.
            ConfigureBackend(adapter, {GameBackendModuleType::Of<PersistencyGBSModule>(),
                                       GameBackendModuleType::Of<LeaderboardGBSModule>(),
                                       GameBackendModuleType::Of<LiveEventGBSModule>()});
            services.Add<IGameBackendService>(std::make_unique<GameBackendService>());
        });
    }
    GameBackendErrorHandler KeepError() {
        // Keeps the latest message and is never reset, so an empty lastError means that no call
        // with this handler has failed since the test began.
        return [this](const GameBackendServiceException& error) { lastError = error.what(); };
    }

    std::string lastError;
};

class MadeUpLeaderboardTest : public GameBackendServiceTest {
  protected:
    void Start() {
        BootBackend();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        // With the flag off, GetLeaderboard fails with "Leaderboard is not enabled.", as the
        // sign-in test shows.
        LocalBackend::HasLeaderboard = true;
    }
    /// The player's place, counted from 0, with the score; -1 while the player isn't there.
    using Place = std::pair<int, int>;
    Place PlaceOn(const std::string& name, const std::optional<int>& newScore = std::nullopt,
                  const std::string& player = "Ada") {
        Place place{-1, 0};
        const auto read = [&](ILeaderboardRemoteAdapter& board) {
            // A new score is set before the rows are read, so the result already includes it. If
            // the score is refused, KeepError notes why and the rows are still read, giving the
            // old place.
            if (newScore) {
                board.SetScore(
                    *newScore, 3, player, {}, [] {}, KeepError());
            }
            for (const Ranking& row : board.Rankings()) {
                // Ranks count from 1 and places from 0: the leader's rank 1 becomes place 0, which
                // keeps -1 free for a player who isn't there.
                if (row.ItIsMe) place = {row.Rank - 1, row.Score};
            }
        };
        GameBackend::LeaderboardModule()->GetLeaderboard(name, read, KeepError());
        return place;
    }
};

}  // namespace

TEST_F(GameBackendServiceTest, KnowsThePlayerOnlyWhileThereIsAStore) {
    EXPECT_EQ(GameBackendServiceUtils::GetStoredDeviceID(), std::nullopt);
    EXPECT_EQ(GameBackendServiceUtils::GetHalcyxUserID(), std::nullopt);
    EXPECT_THAT(LoggedText(),
                HasSubstr("Could not get the store device ID; because local DB Provider is null."));
    BootBackend();
    // There is a store now but no ID in it yet, and that gives nullopt as well.
    EXPECT_EQ(GameBackendServiceUtils::GetStoredDeviceID(), std::nullopt);
    Service<Framework::IPersistencyService>().SetString("gamesparksDeviceID", "device");
    EXPECT_EQ(GameBackendServiceUtils::GetStoredDeviceID(), "device");
}

TEST_F(GameBackendServiceTest, SignsInAtTheStartAndLoadsWhatIsEnabled) {
    int signIns = 0;
    BootBackend();
    // Added after the boot, so the sign-in at the start isn't counted and signIns stays 0 until
    // Authenticate is called below.
    Framework::EventDispatcher::AddEventListener(
        "qlevent-gbs-auth-success", [&](const std::string&, const Framework::EventPayload*) { ++signIns; },
        false);
    const IGameBackendService& service = Service<IGameBackendService>();
    EXPECT_TRUE(service.IsAuthenticated());
    EXPECT_TRUE(service.IsAvailable());
    EXPECT_NE(GameBackend::PersistencyModule(), nullptr);
    // The order matters: asking for the module on the next line is what turns the flag to true.
    EXPECT_FALSE(GameBackend::PlayerProfileModuleEnabled());
    EXPECT_EQ(GameBackend::PlayerProfileModule(), nullptr);
    EXPECT_TRUE(GameBackend::PlayerProfileModuleEnabled()) << "asked for, though there is none";

    bool toldFirst = false;
    // The caller's callback must run before the event goes out, so it still finds signIns at 0;
    // the event then raises it to 1.
    GameBackend::AuthenticationModule()->Authenticate([&] { toldFirst = signIns == 0; }, KeepError());
    EXPECT_TRUE(toldFirst);
    EXPECT_EQ(signIns, 1);

    GameBackend::LiveEventModule()->GetActiveLiveEvent([](const LiveEventRO&) { FAIL(); }, KeepError());
    EXPECT_EQ(lastError, "No live event is active.");
    GameBackend::LeaderboardModule()->GetLeaderboard("any", nullptr, KeepError());
    EXPECT_EQ(lastError, "Leaderboard is not enabled.");
}

TEST_F(GameBackendServiceTest, AfterItsEndEveryRequestIsRefused) {
    BootBackend("Homemade");
    EXPECT_THROW(Service<IGameBackendService>().IsAvailable(), GameBackendServiceException);
    EXPECT_THAT(LoggedText(), HasSubstr("Using the mock adapter for the live event."));

    // With authentication gone the request fails for want of a sign-in. Once the common module is
    // destroyed too, the missing adapter is reported instead, so that check comes before the one
    // for the sign-in.
    CommonGBSModule* common = GameBackend::CommonModule();
    GameBackend::AuthenticationModule()->Destroy();
    common->GetApplicationSettings("velmoraa", nullptr, KeepError());
    EXPECT_EQ(lastError, "You must authenticate to the backend service first");
    common->Destroy();
    common->GetApplicationSettings("velmoraa", nullptr, KeepError());
    EXPECT_EQ(lastError, "Common module adapter is not set.");
}

TEST_F(GameBackendServiceTest, TheInProcessStoreKeepsNamespacesApart) {
    BootBackend();
    PersistencyGBSModule& store = *GameBackend::PersistencyModule();
    store.SetNamespace("n");
    // Without a namespace argument SetData writes to plain "k", whatever SetNamespace said.
    // SetDataPartially with an empty RemoteText falls back to "n" and writes "n_k". The entry
    // under "o" is cleared again, so two remain.
    store.SetData(
        "k", "plain", [] {}, KeepError());
    store.SetDataPartially(
        "k", "fallback", RemoteText(), [] {}, KeepError());
    store.SetData(
        "k", "own", "o", [] {}, KeepError());
    store.ClearData(
        "k", "o", [] {}, KeepError());
    RemoteData all;
    store.SyncDataWithFacebookAuth(
        "token", [&](const RemoteData& data) { all = data; }, KeepError());
    EXPECT_EQ(all, (RemoteData{{"k", "plain"}, {"n_k", "fallback"}}));
    // An absent key is no error: the callback gets an empty value and lastError stays empty.
    store.GetData(
        "absent", [](const std::string&, const RemoteText& value) { EXPECT_FALSE(value); }, KeepError());
    EXPECT_EQ(lastError, "");
}

TEST_F(MadeUpLeaderboardTest, RemembersThePlayerByItsName) {
    Start();
    EXPECT_EQ(PlaceOn("spring").first, -1);
    const Place afterOneRun = PlaceOn("spring", 5000);
    EXPECT_GT(afterOneRun.first, 20);
    EXPECT_LT(afterOneRun.first, 55) << "a first run beats somebody";
    EXPECT_EQ(PlaceOn("spring", 1000000).first, 0);
    // The last score counts, not the best: after the million, 5000 brings back the earlier place,
    // and the restart below must find just that.
    PlaceOn("spring", 5000);

    Start();
    EXPECT_EQ(PlaceOn("spring"), afterOneRun);
    EXPECT_EQ(PlaceOn("summer").first, -1);
    EXPECT_EQ(lastError, "");
    // The name is refused, so the 9000 isn't taken and the place and score of the 5000 run remain.
    EXPECT_EQ(PlaceOn("spring", 9000, "5hit"), afterOneRun);
    EXPECT_EQ(lastError, "ERROR_DISPLAY_NAME_PROHIBITED");
}

TEST_F(MadeUpLeaderboardTest, RivalsPlayOnWhileTheSeasonLasts) {
    Start();
    const Place onAnOldOne = PlaceOn("spring", 5000);
    LocalBackend::LiveEvent = "ancient_games";
    constexpr const char* k_current = "ancient_games_1";
    constexpr double k_day = 86400;
    std::vector<int> places{PlaceOn(k_current, 20000).first};
    // The steps add up to days 1, 4, 7 and 17. No new score is set, so a worse place can only come
    // from rivals who have moved ahead.
    for (const double days : {1, 3, 3, 10}) {
        Engine::Time::SetWallClock(Engine::Time::Utc() + days * k_day);
        places.push_back(PlaceOn(k_current).first);
    }
    EXPECT_LT(places[0], 20);
    EXPECT_LT(places[0], places[1]);
    EXPECT_LT(places[1], places[2]);
    EXPECT_LT(places[2], places[3]);
    EXPECT_EQ(PlaceOn("spring"), onAnOldOne) << "that one is over";
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_day);
    // Day 18 gives the same place as day 17: the season has ended by then and the rivals have
    // stopped.
    EXPECT_EQ(PlaceOn(k_current).first, places.back()) << "the last place stays";
}

TEST(MockLeaderboardRemoteAdapterTest, RanksThePlayerAmongTheOthers) {
    MockLeaderboardRemoteAdapter board;
    std::string error;
    // Without a name Update must fail, and only through the error callback; the success callback
    // fails the test.
    board.Update([] { FAIL(); }, [&](const GameBackendServiceException& e) { error = e.what(); });
    EXPECT_THAT(error, HasSubstr("You must set a name"));
    board.Name = "daily";
    const auto fail = [](const GameBackendServiceException& e) { FAIL() << e.what(); };
    board.Update([] {}, fail);
    board.SetScore(
        90, 3, "Me", {}, [] {}, fail);
    std::string order;
    for (const Ranking& row : board.Rankings()) order += std::to_string(row.Rank) + row.PlayerName + " ";
    // A score of 90 puts the player second, and the made-up players below move down so that ranks
    // run from 1 to 5 without a gap.
    EXPECT_EQ(order, "1Player #1 2Me 3Player #2 4Player #3 5Player #4 ");
}
