#include <set>

#include "backend/GameBackend.h"
#include "backend/LeaderboardModule.h"
#include "economy/Currencies.h"
#include "engine/core/Random.h"
#include "engine/core/StoredSettings.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_Events.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"
#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"
#include "ui/events/Component_NGUI_ModalCompetitionOver.h"
#include "ui/events/Component_NGUI_ModalCompetitionSetName.h"
#include "ui/events/Component_NGUI_ModalStickyRewards.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"
#include "ui/events/QLScorePuzzleBannerView.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMapManager.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using Wheel = Component_NGUI_ModalStickyRewards;
using EnterDialog = Component_NGUI_ModalCompetitionEnter;
using Puzzle = QLScorePuzzleLevelController;

class CompetitionTest : public WholeGameTest {
  protected:
    /// The competition is over by then.
    static constexpr double k_twoWeeks = 14 * 86400;

    CompetitionTest() { season = "ancient_games"; }

    template <class Dialog>
    static Dialog& Open() {
        return *InterfaceParts::Find<Dialog>();
    }
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    static std::int32_t Lives() { return Currencies::GetCurrencyAmount(CurrencyID::Life); }
    static std::int32_t Total() { return QLEventManager::GetCurrentCompetitionSaveData()->m_cumulativeScore; }
    static std::vector<std::string> RewardsOnTheirWay() {
        std::vector<std::string> names;
        const SaveData_BringHome rewards = QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome());
        for (const SaveData_DrawnObject& reward : rewards.m_drawnObjectsData)
            names.push_back(reward.m_prefabName);
        return names;
    }
    /// What the leaderboard holds; none while the player isn't on it.
    static std::optional<std::int32_t> Uploaded() {
        std::optional<std::int32_t> score;
        QLLeaderboardController::GetLeaderboardScores(
            "ancient_games_1", [&](ILeaderboardRemoteAdapter& board) {
                const auto place = QLLeaderboardController::PlaceOfPlayer(board.Rankings());
                if (place) score = board.Rankings()[*place].Score;
            });
        return score;
    }

    static void WaitForScene(GameStateID state) {
        for (int frame = 0; frame < 2000 && Game::GameState != state; ++frame) Run(1);
        Run(60);
    }
    /// Ends with the wheel in front of the player.
    static void FinishRun(std::int32_t points) {
        Game::CurrentLevel->UpdatePointsCount(points);
        Puzzle::Instance()->Event_NoMoves_FinishButtonPressed();
        Puzzle::Instance()->Event_NoMoves_FinishButtonPressed();
        Run(30);
        Open<QLScorePuzzleBannerView>().OnNextClicked();
        Open<QLScorePuzzleBannerView>().OnNextClicked();
        Run(30);
    }
    static void Spin() {
        Open<Wheel>().OnSpinPressed();
        constexpr int k_untilItStands = 310;
        Run(k_untilItStands);
    }
    static void Collect() {
        Open<Wheel>().OnCollectedPressed();
        Run(30);
        Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>()->MainButtonPressed();
        Run(30);
    }
};

struct Upload {
    std::int32_t localTotal;
    /// What another device has sent; none for a player who isn't on the leaderboard.
    std::optional<std::int32_t> onServer;
    bool isReachable;
    std::int32_t totalAfterwards;
};

TEST_F(CompetitionTest, NoPointsOfARunAreLost) {
    constexpr std::int32_t k_run = 100;
    const Upload uploads[] = {{-1, std::nullopt, true, 100}, {-1, 500, true, 600},
                              {300, 200, true, 400},         {300, 500, true, 600},
                              {300, 200, false, 400},        {-1, std::nullopt, false, 100}};
    for (const Upload& upload : uploads) {
        Load("Level_Start_1");
        const std::string key = QLEventManager::GetCurrentCompetitionSaveData()->m_leaderboardKey;
        if (upload.onServer) {
            QLLeaderboardController::GetLeaderboardScores(key, [&](ILeaderboardRemoteAdapter& board) {
                board.SetScore(*upload.onServer, 3, "Ada", {}, [] {}, {});
            });
        }
        QLEventManager::GetCurrentCompetitionSaveData()->m_cumulativeScore = upload.localTotal;
        LocalBackend::HasLeaderboard = upload.isReachable;
        QLLeaderboardController::SetScore(key, "event", k_run);
        SCOPED_TRACE(std::to_string(upload.localTotal) + (upload.isReachable ? "" : ", no leaderboard"));
        EXPECT_EQ(Total(), upload.totalAfterwards);
        LocalBackend::HasLeaderboard = true;
        EXPECT_EQ(Uploaded(), upload.isReachable ? upload.totalAfterwards : upload.onServer);
        Engine::StoredSettings::DeleteAll();
        Engine::StoredSettings::Save();
    }
}

TEST_F(CompetitionTest, OneThatGotALaterEndPaysNobodyBeforeIt) {
    Start("Level_Start_1");
    SaveData_Event_Challenge& record = *QLEventManager::GetCurrentCompetitionSaveData();
    record.m_hasPlayerEnteredEvent = true;
    record.m_timeOfEventEnd = 1;
    EXPECT_TRUE(QLEventManager::GetCompetitionThatOwesAReward());
    SaveSet::SaveNow();
    Start();
    EXPECT_FALSE(QLEventManager::GetCompetitionThatOwesAReward());
}

TEST_F(CompetitionTest, APrizeThatCantBePaidHoldsUpNoOther) {
    Start("Level_Home");
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    QLLeaderboardController::SetScore("ancient_games_1", "event", 100);
    QLLeaderboardController::GetLeaderboardScores(
        "last_year", [](ILeaderboardRemoteAdapter& board) { board.SetScore(100, 3, "Ada", {}, [] {}, {}); });
    SaveData_Event_Challenge lastYears;
    lastYears.m_leaderboardKey = "last_year";
    lastYears.m_rawJson = R"({"leaderboard_rewards": [
        {"object_id": "Of_A_Newer_Game", "quantity": 1, "tier": 0, "ranking_required": 1000000}]})";
    // The backend has no answer for one without a name.
    for (const SaveData_Event_Challenge& old : {lastYears, SaveData_Event_Challenge()})
        QLEventManager::userEventData_Challenge.emplace_front(old).m_hasPlayerEnteredEvent = true;
    SaveSet::SaveNow();
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    Start("Level_Home");
    Run(300);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>());
    EXPECT_EQ(RewardsOnTheirWay().size(), 2u);
    EXPECT_EQ(QLEventManager::GetCompetitionThatOwesAReward({""})->m_leaderboardKey, "last_year")
        << "it waits";
}

TEST_F(CompetitionTest, ARefusedNameIsReplaced) {
    Load("Level_Start_1");
    QLLeaderboardController::PlayerName = "5hit";
    QLLeaderboardController::SetScore("ancient_games_1", "event", 70);
    EXPECT_NE(QLLeaderboardController::PlayerName, "5hit");
    EXPECT_EQ(Uploaded(), 70);
}

class WheelTest : public CompetitionTest {
  protected:
    /// `favouredSpin` leads to the guaranteed prize, counted from 0.
    static void OpenWheel(std::int32_t favouredSpin) {
        Start(Puzzle::EventLevelID);
        Currencies::Credit(CurrencyID::Premium, 1000);
        SaveData_PlayerData player = SaveData_PlayerData::GetSaveDataObject();
        player.m_numberOfSpins = 0;
        player.m_riggedSpinNumber = favouredSpin;
        QLEventManager::OnLoad(player);
        FinishRun(1000);
    }
};

TEST_F(WheelTest, OneSpinInAPlayersLifeIsFavoured) {
    OpenWheel(0);
    const std::int32_t gems = Gems();
    Spin();
    EXPECT_TRUE(Open<Wheel>().IsPremium());
    EXPECT_FALSE(Open<Wheel>().HasResult());
    Run(60);
    Spin();
    EXPECT_EQ(Gems(), gems) << "the first spin of each wheel is free";
    const auto* premium = Engine::World::FindObject("Premium Wheel")->GetComponent<StickyRewardsWheel>();
    EXPECT_EQ(RewardsOnTheirWay(), std::vector<std::string>{premium->RewardAt(4)});
}

TEST_F(WheelTest, EachSpinCostsMore) {
    constexpr std::int32_t k_never = 1000;
    const std::vector<std::int32_t> expected{0, 3, 5, 7, 10, 12, 12, 12, 12};
    std::vector<std::int32_t> costs;
    // Until a wheel never shows its way to the other one.
    for (std::uint64_t seed = 0; costs.size() < expected.size(); ++seed) {
        OpenWheel(k_never);
        Engine::Random::Seed(seed);
        costs.clear();
        while (costs.size() < expected.size()) {
            const std::int32_t before = Gems();
            const bool showsGem = Open<Wheel>().Object().FindByPath("Spin/Price/Gem")->IsActiveSelf();
            EXPECT_EQ(showsGem, !costs.empty()) << "beside \"Free!\" it would promise one";
            Spin();
            if (Open<Wheel>().IsPremium()) break;
            costs.push_back(before - Gems());
        }
    }
    EXPECT_EQ(costs, expected);
    EXPECT_EQ(RewardsOnTheirWay().size(), 1u);
}

TEST_F(WheelTest, WhoGoesOnTappingWhereHeSpunGetsHisPrizeAndPaysNothing) {
    constexpr std::int32_t k_never = 1000;
    OpenWheel(k_never);
    const std::int32_t gems = Gems();
    const Engine::Vec2 place = Engine::InterfaceInput::FindTapPlace("Spin").position;
    const auto hasPrize = [] {
        return Engine::World::Find<Component_NGUI_ModalDialog1ButtonPlain>() != nullptr;
    };
    constexpr int k_mostTaps = 10;
    for (int tap = 0; tap < k_mostTaps && !hasPrize(); ++tap) {
        Engine::Input::Press(1, place);
        Run(1);
        Engine::Input::Release(1, place);
        constexpr int k_untilItStands = 340;
        Run(k_untilItStands);
    }
    EXPECT_TRUE(hasPrize());
    EXPECT_EQ(Gems(), gems);
}

TEST_F(WheelTest, ThePlayerIsAskedForHisNameUntilHeHasAnswered) {
    constexpr std::int32_t k_never = 1000;
    const auto playToThePrize = [] {
        OpenWheel(k_never);
        // It may lead to the other wheel.
        for (; !Open<Wheel>().HasResult(); Run(60)) Spin();
        Collect();
        return InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionSetName>();
    };
    OpenWheel(k_never);
    EXPECT_TRUE(playToThePrize()) << "killed at the wheel";
    EXPECT_TRUE(playToThePrize()) << "killed at the question";
    Do("key Backspace\nkey Return");
    WaitForScene(GameStateID::WorldMap);
    EXPECT_FALSE(playToThePrize()) << "no name is an answer, too";
}

TEST_F(WheelTest, WhoHasGivenUpARunKeepsTheNameThatHeWasLent) {
    OpenWheel(1000);
    LevelDataManager::GetLevelData(Puzzle::EventLevelID)->TimesLost = 1;
    for (; !Open<Wheel>().HasResult(); Run(60)) Spin();
    Collect();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionSetName>());
    EXPECT_NE(QLLeaderboardController::PlayerName, "");
}

class RunTest : public CompetitionTest {
  protected:
    /// Which laurels lie where.
    static std::multiset<std::string> Laurels() {
        std::multiset<std::string> laurels;
        for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            const Engine::Vec2 place = object->m_metaCell.Center();
            laurels.insert(object->Definition->PrefabName + " at " + std::to_string(place.x) + ", " +
                           std::to_string(place.y));
        }
        return laurels;
    }
    /// With something on the board, and points.
    static void PlayAndClose() {
        for (int i = 0; i < 5; ++i) DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Laurel_4"), {});
        Run(60);
        Game::CurrentLevel->UpdatePointsCount(700);
        SaveSet::SaveNow();
    }
    static void PressPlay() {
        CompetitionEventButton::CompetitionEventButtonClicked();
        Run(30);
        Open<EnterDialog>().EnterScoreAttack();
        WaitForScene(GameStateID::InLevel);
    }
};

TEST_F(RunTest, GoesOnWhenTheGameWasClosedAndCostsNoOtherLife) {
    Start(Puzzle::EventLevelID);
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    Currencies::SetCurrencyAmount(CurrencyID::Life, 0, true);
    const std::size_t emptyBoard = Laurels().size();
    PlayAndClose();
    const auto laurels = Laurels();
    Start();
    EXPECT_EQ(Laurels(), laurels);
    EXPECT_EQ(Game::CurrentLevel->Points, 700);

    // Once the competition isn't there as the game starts.
    season.clear();
    Start();
    ASSERT_TRUE(Game::InWorld());
    SaveSet::SaveNow();
    season = "ancient_games";
    Start();
    ASSERT_TRUE(Game::InWorld());
    PressPlay();
    EXPECT_EQ(Laurels(), laurels);
    EXPECT_EQ(Lives(), 0);

    // Whoever leaves has given it up.
    Currencies::SetCurrencyAmount(CurrencyID::Life, 2, true);
    Open<Component_NGUI_ModalLevelOptions>().Event_WorldButtonPressed();
    WaitForScene(GameStateID::WorldMap);
    PressPlay();
    EXPECT_EQ(Laurels().size(), emptyBoard);
    EXPECT_EQ(Game::CurrentLevel->Points, 0);
    EXPECT_EQ(Lives(), 1);
}

TEST_F(RunTest, IsNeverPlayedOnInTheNextCompetition) {
    Start(Puzzle::EventLevelID);
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    const std::int32_t lives = Lives();
    PlayAndClose();
    SaveData_PlayerData player = SaveData_PlayerData::GetSaveDataObject();
    player.m_competitionOfOpenRun = "last_year";
    QLEventManager::OnLoad(player);
    SaveSet::SaveNow();
    Start();
    ASSERT_TRUE(Game::InWorld());
    PressPlay();
    EXPECT_EQ(Game::CurrentLevel->Points, 0);
    EXPECT_EQ(Lives(), lives - 1);
}

TEST_F(RunTest, EndsAlsoWithAPrizeThatTheGameDoesntKnow) {
    Start(Puzzle::EventLevelID);
    LiveEventRO record = QLCompetitionDefinition::Current->Record();
    std::string& data = record.CustomData;
    for (std::size_t at = 0; (at = data.find("Dreamflower", at)) != std::string::npos; ++at) data[at] = 'S';
    QLCompetitionDefinition::Current = std::make_unique<QLCompetitionDefinition>(record);
    for (const SpinnerItem& item : QLCompetitionDefinition::Current->GetEventData().standard_spinner_items)
        EXPECT_TRUE(MatchObjectDefinition::Find(item.object_id)) << item.object_id;
    FinishRun(900);
    EXPECT_EQ(Total(), 900);
    EXPECT_EQ(RewardsOnTheirWay().size(), 1u);
}

TEST_F(RunTest, IsSettledAsItEnds) {
    Start(Puzzle::EventLevelID);
    Game::CurrentLevel->UpdatePointsCount(900);
    Puzzle::Instance()->Event_NoMoves_FinishButtonPressed();
    for (int start = 0; start < 2; ++start) {
        Start();
        ASSERT_TRUE(Game::InWorld()) << "it came back";
        const LevelData& level = *LevelDataManager::GetLevelData(Puzzle::EventLevelID);
        EXPECT_EQ(level.TimesWon, 1);
        EXPECT_EQ(level.HighScore, 900);
        EXPECT_EQ(Total(), 900);
        EXPECT_EQ(RewardsOnTheirWay().size(), 1u);
    }
}

TEST_F(RunTest, CountsWhenItsCompetitionEndsWhileTheGameIsClosed) {
    Start(Puzzle::EventLevelID);
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    PlayAndClose();
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    for (int start = 0; start < 2; ++start) {
        Start();
        ASSERT_TRUE(Game::InWorld());
        const LevelData& level = *LevelDataManager::GetLevelData(Puzzle::EventLevelID);
        EXPECT_EQ(level.TimesWon, 1);
        EXPECT_EQ(level.HighScore, 700);
        EXPECT_FALSE(Level::HasSaveFile(Puzzle::EventLevelID));
        EXPECT_EQ(Total(), 700);
        EXPECT_EQ(Uploaded(), 700);
        EXPECT_EQ(RewardsOnTheirWay().size(), 1u) << "it has earned a spin";
    }
}

TEST_F(CompetitionTest, ThePlacesCountWhatNoLeaderboardHasHeardOf) {
    Start("Level_Home");
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    LocalBackend::HasLeaderboard = false;
    QLLeaderboardController::SetScore("ancient_games_1", "event", 900);
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    Start("Level_Home");
    Run(180);
    EXPECT_EQ(Uploaded(), 900);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>());
}

TEST_F(CompetitionTest, ItsEndTakesNothingOutOfThePlayersHand) {
    Start("Level_Home");
    Game::TutorialOn = false;
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    QLLeaderboardController::SetScore("ancient_games_1", "event", 100);
    Run(120);
    Engine::Input::Press(1, {});
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    Run(180);
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>());
    Engine::Input::Release(1, {});
    Run(180);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>());
}

TEST_F(CompetitionTest, WhatInvitesIntoItClosesAtItsEnd) {
    for (const bool hasEntered : {false, true}) {
        Start();
        QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = hasEntered;
        CompetitionEventButton::CompetitionEventButtonClicked();
        Run(30);
        EXPECT_GT(Game::NumModalsShowingOnWorldMap, 0);
        Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
        Run(30);
        EXPECT_EQ(Game::NumModalsShowingOnWorldMap, 0) << hasEntered;
        Engine::Time::SetWallClock(Engine::Time::Utc() - k_twoWeeks);
    }
}

TEST_F(CompetitionTest, WhoLeavesALevelForItReadsWhatTheWayBackCosts) {
    for (const bool hasEntered : {false, true}) {
        Start("Level_Isles_7");
        LevelDataManager::GetLevelData("Level_Start_1")->TimesWon = 1;
        QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = hasEntered;
        CompetitionEventButton::UpdateCompetitionEventButton();
        EXPECT_TRUE(InterfaceParts::IsShowing<CompetitionEventButton>());
        const std::int32_t lives = Lives();
        CompetitionEventButton::CompetitionEventButtonClicked();
        Run(30);
        if (hasEntered) {
            Open<EnterDialog>().EnterScoreAttack();
        } else {
            Open<Component_NGUI_ModalChallengeWelcome>().OnEnterClicked();
        }
        Run(30);
        auto* question = Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>();
        ASSERT_TRUE(question) << hasEntered;
        EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Isles_7");
        EXPECT_EQ(Lives(), lives);
        question->MainButtonPressed();
        Run(300);
        EXPECT_EQ(Game::CurrentLevel->ID(), Puzzle::EventLevelID);
    }
}

TEST_F(CompetitionTest, NobodyPaysForARunThatEndsWhileHeIsAsked) {
    Start("Level_Isles_7");
    QLEventManager::GetCurrentCompetitionSaveData()->m_hasPlayerEnteredEvent = true;
    CompetitionEventButton::CompetitionEventButtonClicked();
    Run(30);
    Open<EnterDialog>().EnterScoreAttack();
    Run(30);
    const std::int32_t lives = Lives();
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    Run(30);
    Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>()->MainButtonPressed();
    Run(300);
    EXPECT_EQ(Game::CurrentLevel->ID(), "Level_Isles_7");
    EXPECT_EQ(Lives(), lives);
}

// From the invitation to the reward for the final place. The game is killed wherever something has just
// changed hands.
TEST_F(CompetitionTest, ThreeRunsLeadToOneReward) {
    Start("Level_Start_1");
    Currencies::Credit(CurrencyID::Premium, 1000);
    Game::Instance->Request_LoadWorldMap();
    WaitForScene(GameStateID::WorldMap);
    const std::int32_t lives = Lives();

    // The first run is free.
    WorldMapManager::Instance()->LevelClicked("Level_Start_2");
    Run(30);
    CompetitionEventButton::CompetitionEventButtonClicked();
    Run(30);
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_LevelInfoPanel>()) << "it would show beside it";
    Open<Component_NGUI_ModalChallengeWelcome>().OnEnterClicked();
    WaitForScene(GameStateID::InLevel);
    EXPECT_EQ(Lives(), lives);
    FinishRun(1500);
    EXPECT_EQ(Total(), 1500);
    EXPECT_EQ(Uploaded(), 1500);
    EXPECT_EQ(RewardsOnTheirWay().size(), 1u) << "a spin is due";
    while (!Open<Wheel>().HasResult()) Spin();
    EXPECT_EQ(RewardsOnTheirWay().size(), 1u);
    Collect();
    ASSERT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionSetName>());
    Open<Component_NGUI_ModalCompetitionSetName>().SubmitName();
    Open<Component_NGUI_ModalCompetitionSetName>().SubmitName();
    WaitForScene(GameStateID::WorldMap);
    const LevelData& level = *LevelDataManager::GetLevelData(Puzzle::EventLevelID);
    EXPECT_EQ(level.TimesWon, 1);
    EXPECT_EQ(Total(), 1500) << "a name brings no points";

    // The second one costs a life, and the game is killed while the wheel turns.
    ASSERT_TRUE(InterfaceParts::IsShowing<EnterDialog>()) << "opens by itself after a run";
    Open<EnterDialog>().EnterScoreAttack();
    Open<EnterDialog>().EnterScoreAttack();
    WaitForScene(GameStateID::InLevel);
    EXPECT_EQ(Lives(), lives - 1);
    FinishRun(2000);
    const std::int32_t gems = Gems();
    Open<Wheel>().OnSpinPressed();
    Open<Wheel>().OnSpinPressed();
    EXPECT_EQ(Gems(), gems) << "the first spin is free";
    const std::vector<std::string> won = RewardsOnTheirWay();
    EXPECT_EQ(won.size(), 2u);
    Start();
    EXPECT_EQ(RewardsOnTheirWay(), won);
    EXPECT_EQ(Total(), 3500);
    EXPECT_EQ(Lives(), lives - 1);

    // The third prize is paid for.
    ASSERT_EQ(Game::GameState, GameStateID::WorldMap) << "the run doesn't begin again";
    CompetitionEventButton::CompetitionEventButtonClicked();
    Run(30);
    Open<EnterDialog>().EnterScoreAttack();
    WaitForScene(GameStateID::InLevel);
    FinishRun(1000);
    while (!Open<Wheel>().HasResult()) Spin();
    Spin();
    EXPECT_LT(Gems(), gems);
    const std::int32_t gemsLeft = Gems();
    EXPECT_EQ(RewardsOnTheirWay().size(), 3u) << "another spin takes the place of the first";
    while (!Open<Wheel>().HasResult()) Spin();
    Collect();
    WaitForScene(GameStateID::WorldMap);
    EXPECT_EQ(Gems(), gemsLeft);
    EXPECT_EQ(Total(), 4500);
    EXPECT_EQ(Uploaded(), 4500);

    // It ends while the player is away. While no leaderboard answers, the reward waits.
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_twoWeeks);
    Start("Level_Home");
    LocalBackend::HasLeaderboard = false;
    Run(180);
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>());
    EXPECT_TRUE(RewardsOnTheirWay().empty());
    for (int visit = 0; visit < 2; ++visit) {
        Start("Level_Home");
        Run(180);
        EXPECT_EQ(InterfaceParts::IsShowing<Component_NGUI_ModalCompetitionOver>(), visit == 0);
        EXPECT_EQ(InterfaceParts::IsShowing<QLCompetitionLeaderboardModal>(), visit == 0);
        EXPECT_EQ(RewardsOnTheirWay().size(), visit == 0 ? 2u : 0u);
        Open<Component_NGUI_ModalCompetitionOver>().OnCloseClicked();
        Play(2);
        EXPECT_TRUE(RewardsOnTheirWay().empty()) << "they fall into the camp";
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
