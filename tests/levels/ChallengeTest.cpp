#include <functional>
#include <utility>

#include "board/Board.h"
#include "board/Cell.h"
#include "economy/Currencies.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/DrawnObject.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "text/ScriptTerms.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/events/EventHud.h"
#include "ui/levels/Component_NGUI_ChallengeVictory.h"
#include "ui/levels/Component_NGUI_ModalBuyTime.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

class ChallengeTest : public WholeGameTest {
  protected:
    static constexpr float k_goodTime = 90;

    /// The first level, as a challenge. Its clock runs once the countdown is over.
    static void StartChallenge() {
        Start(k_levelID);
        Game::TutorialOn = false;
        LevelData& level = Game::CurrentLevel->Data();
        level.IsChallenge = true;
        using Difficulty = ChallengeLevelDifficultyID;
        for (const Difficulty stage : {Difficulty::Level1, Difficulty::Level2, Difficulty::Level3}) {
            level.ChallengeData.emplace_back(k_goodTime, "Treasure_Chest", 30, stage, 60.0f);
        }
        Clock().LevelReady();
        InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
        constexpr int k_untilClockRuns = 200;
        Run(k_untilClockRuns);
    }
    static QLChallengeLevelController& Clock() { return *QLChallengeLevelController::Instance(); }
    static void SetTimeLeft(float seconds) { Clock().SetSavedData(seconds, Clock().NumPurchasesMade()); }
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    static bool IsOffered() { return InterfaceParts::IsShowing<Component_NGUI_ModalBuyTime>(); }
    static std::int32_t RewardsInCamp() {
        const auto rewards = QLSaveLoad::LoadBringHomeData();
        return rewards ? static_cast<std::int32_t>(rewards->m_drawnObjectsData.size()) : 0;
    }
};

TEST_F(ChallengeTest, MoreTimeGetsDearerAndIsKept) {
    StartChallenge();
    EXPECT_NEAR(Clock().TimeLeftInSeconds(), 112, 1);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 1000, true);
    std::int32_t gems = Gems();
    for (const std::int32_t cost : {0, 50, 100, 200, 200}) {
        SetTimeLeft(0.01f);
        Run(30);
        EXPECT_FALSE(IsOffered());
        Run(40);
        ASSERT_TRUE(IsOffered());
        EXPECT_EQ(Clock().GetTimeBoostCost(), cost);
        Clock().OnExtraTimePurchased();
        EXPECT_EQ(Gems(), gems -= cost);
        EXPECT_NEAR(Clock().TimeLeftInSeconds(), 60, 0.1f);
        // Killed at once.
        StartChallenge();
        EXPECT_EQ(Gems(), gems);
        EXPECT_NEAR(Clock().TimeLeftInSeconds(), 60, 2);
    }
}

TEST_F(ChallengeTest, ADoubleClickBuysTimeOnce) {
    StartChallenge();
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 1000, true);
    SetTimeLeft(0.01f);
    Run(130);
    ASSERT_TRUE(IsOffered());
    Do("click Buy\nclick Buy");
    EXPECT_EQ(Gems(), 1000) << "the first time is free";
    EXPECT_NEAR(Clock().TimeLeftInSeconds(), 60, 1);
}

TEST_F(ChallengeTest, WhoDeclinesPlaysOnWhileThereIsTime) {
    StartChallenge();
    SetTimeLeft(40);
    Clock().ShowBuyTimePopup();
    Run(60);
    EXPECT_NEAR(Clock().TimeLeftInSeconds(), 40, 0.1f) << "the clock stands still under the offer";
    Clock().OnExtraTimeCancelled();
    Run(60);
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Playing);
    EXPECT_LT(Clock().TimeLeftInSeconds(), 39.5f);

    SetTimeLeft(0.01f);
    Run(80);
    ASSERT_TRUE(IsOffered());
    // Who was in the middle of a merge goes on tapping.
    constexpr Engine::Vec2 k_board{150, 360};
    Engine::Input::Press(1, k_board);
    Run(2);
    Engine::Input::Release(1, k_board);
    Run(60);
    ASSERT_TRUE(IsOffered());
    Clock().OnExtraTimeCancelled();
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Resetting);
}

TEST_F(ChallengeTest, TheOfferWaitsForAChainThatWins) {
    StartChallenge();
    Game::CurrentLevel->Data().LevelCompletion_PrefabName = "Dreamflower_3";
    const Board& board = *Board::Instance();
    SetTimeLeft(0.01f);
    Run(40);
    DrawnObject* flower = board.GetCell(3, 3)->Occupant();
    flower->Select();
    flower->UpdateDragOrClickTargetCell(board.GetMetaCell(1, 4, 1, 1));
    flower->PlayerDroppedFromDrag();
    flower->Deselect();
    while (Game::CurrentLevel->State() == LevelStateID::Playing && !IsOffered()) Run(1);
    EXPECT_FALSE(IsOffered());
}

TEST_F(ChallengeTest, TheOfferWaitsForAMergeAndGivesWayToAWin) {
    StartChallenge();
    const Board& board = *Board::Instance();
    const Engine::Handle<DrawnObject> flower = board.GetCell(3, 3)->Occupant();
    SetTimeLeft(0.01f);
    Run(50);
    flower->Select();
    flower->UpdateDragOrClickTargetCell(board.GetMetaCell(2, 3, 1, 1));
    flower->PlayerDroppedFromDrag();
    flower->Deselect();
    Run(20);
    ASSERT_TRUE(flower);
    EXPECT_FALSE(IsOffered());
    while (flower && !IsOffered()) Run(1);
    EXPECT_FALSE(flower);
    Run(60);
    ASSERT_TRUE(IsOffered());
    Game::LevelCompleted();
    EXPECT_FALSE(IsOffered());
    Clock().OnExtraTimeCancelled();
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Complete);
}

TEST_F(ChallengeTest, NothingIsAskedOrSoldInTheMiddleOfTheMergeThatWins) {
    const std::pair<const char*, std::function<void()>> questions[] = {
        {"", [] { Clock().ShowBuyTimePopup(); }},
        {"", [] { InterfaceParts::Find<Component_NGUI_ModalLevelOptions>()->LevelOptionsButtonClicked(); }},
        {"", [] { InterfaceParts::Find<Component_NGUI_UberShop>()->Show(); }},
        {"lantern_festival", [] { InterfaceParts::Find<EventHud>()->EventButtonClicked(); }},
        {"ancient_games", CompetitionEventButton::CompetitionEventButtonClicked}};
    for (const auto& [running, ask] : questions) {
        season = running;
        StartChallenge();
        Game::CurrentLevel->Data().LevelCompletion_PrefabName = "Dreamflower_2";
        const Board& board = *Board::Instance();
        DrawnObject* flower = board.GetCell(3, 3)->Occupant();
        flower->Select();
        flower->UpdateDragOrClickTargetCell(board.GetMetaCell(2, 3, 1, 1));
        flower->PlayerDroppedFromDrag();
        flower->Deselect();
        ASSERT_EQ(Game::CurrentLevel->State(), LevelStateID::Playing);
        ask();
        Run(1);
        EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Complete);
        EXPECT_TRUE(Level::ActivePausers.empty());
        EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_UberShop>());
        // The next one begins anew.
        Game::Instance->DeleteCurrentLevel = true;
        SaveSet::SaveNow();
    }
}

TEST_F(ChallengeTest, ClosingTheNoteThatGemsAreMissingLosesNothing) {
    StartChallenge();
    Clock().OnExtraTimePurchased();
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 0, true);
    SetTimeLeft(0.01f);
    Run(80);
    Clock().OnExtraTimePurchased();
    Run(60);
    // The note leads on to the gem store, which has to be closed as well.
    for (int press = 0; press < 2; ++press) {
        Game::TEST_SimulateAndroidBackButtonPress = true;
        Run(60);
    }
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Playing);
    EXPECT_TRUE(IsOffered());
}

TEST_F(ChallengeTest, TheRewardComesOnceOrForGemsTwice) {
    for (const bool isDoubled : {false, true}) {
        StartChallenge();
        Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
        const std::int32_t before = RewardsInCamp();
        auto* victory = InterfaceParts::Find<Component_NGUI_ChallengeVictory>();
        SetTimeLeft(42);
        victory->Init(*Game::CurrentLevel->Data().GetChallengeV2Data());
        EXPECT_EQ(victory->Object().FindByPath("Elapsed/Time")->GetComponent<Engine::Label>()->Text(),
                  "1m 10s");
        if (isDoubled) victory->OnDoubleRewardsClicked();
        victory->OnOKClicked();
        victory->OnDoubleRewardsClicked();
        Start();
        EXPECT_EQ(RewardsInCamp(), before + (isDoubled ? 2 : 1));
        EXPECT_EQ(Gems(), isDoubled ? 70 : 100);
    }
}

TEST_F(ChallengeTest, AHastyTapTakesNoRewardUnseen) {
    StartChallenge();
    auto* victory = InterfaceParts::Find<Component_NGUI_ChallengeVictory>();
    victory->Init(*Game::CurrentLevel->Data().GetChallengeV2Data());
    Do("wait 9\nclick Okay\nwait 9\nclick Okay\nwait 9\ntap 200 300\nwait 60");
    EXPECT_TRUE(victory->Object().IsActive());
    Do("click Okay\nwait 60");
    EXPECT_FALSE(victory->Object().IsActive());
}

TEST_F(ChallengeTest, WhoComesBackIsToldThatItGoesOnWithWhatIsLeft) {
    constexpr const char* k_challenge = "Level_Challenge_1";
    const auto textOf = [](const auto& screen, const char* label) {
        return screen.Object().FindByPath(label)->template GetComponent<Engine::Label>()->Text();
    };
    Start(k_challenge);
    SetTimeLeft(30.5f);
    Game::Instance->Request_LoadWorldMap();
    Do("wait 30");
    auto& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    panel.ShowForLevel(k_challenge);
    EXPECT_EQ(textOf(panel, "PlayButton/Label"), ScriptLocalization::Script::Challenge_PlayChallenge());
    EXPECT_EQ(textOf(panel, "Stages/Time Limit"), ScriptLocalization::Get("Script/Time Limit") + " 30s");
    Start(k_challenge);
    EXPECT_EQ(textOf(*InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>(), "Limit/Time"), "30s");
}

TEST_F(ChallengeTest, TheCountdownWaitsForTheTipsOfTheLevelAndOfItsStage) {
    Start("Level_Challenge_1");
    // A tip that may be shown again and again.
    Game::CurrentLevel->Data().LevelStartTipID = "Tip_CampBook";
    InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalChallengeCountdown>());
    Run(60);
    SkipTip();
    Run(60);
    ASSERT_TRUE(TomeTip::AnyTutorialShowing()) << "the stage has a tip of its own";
    SkipTip();
    Run(60);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalChallengeCountdown>());
}

TEST_F(ChallengeTest, TheCountdownWaitsForTheShopAndForDialogs) {
    Start("Level_Challenge_1");
    Game::TutorialOn = false;
    InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
    Run(20);
    Engine::SceneObject& countdown = InterfaceParts::Find<Component_NGUI_ModalChallengeCountdown>()->Object();
    const Engine::SceneObject& count = *countdown.FindByPath("Count");
    for (const char* opens : {"click Shop", "click Leave Level"}) {
        EXPECT_TRUE(count.IsActive());
        Do(std::string(opens) + "\nwait 300");
        EXPECT_TRUE(countdown.IsActive());
        EXPECT_FALSE(count.IsActive()) << opens;
        Do("key Escape\nwait 20");
    }
    Run(180);
    EXPECT_FALSE(countdown.IsActive());
}

TEST_F(ChallengeTest, TheShopIsIntroducedOnceWhileTheClockStandsStill) {
    StartChallenge();
    Game::TutorialOn = true;
    constexpr Engine::Vec2 k_board{150, 360};
    Engine::Input::Press(1, k_board);
    Run(2);
    SetTimeLeft(33);
    Run(10);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "in the middle of a drag";
    Engine::Input::Release(1, k_board);
    SetTimeLeft(33);
    Run(10);
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());
    Run(60);
    SkipTip();
    EXPECT_TRUE(TomeTip::EverShown(GameTipTypeID::Tip_Challenge_Levels_Shop));
    Run(60);
    EXPECT_NEAR(Clock().TimeLeftInSeconds(), 33, 0.1f);

    auto* shop = InterfaceParts::Find<Component_NGUI_UberShop>();
    shop->Show();
    Run(60);
    EXPECT_TRUE(QLChallengeLevelController::IsShopTutorialRunning());
    shop->CloseShopClicked();
    Run(60);
    EXPECT_FALSE(QLChallengeLevelController::IsShopTutorialRunning());
    EXPECT_LT(Clock().TimeLeftInSeconds(), 32.5f);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
}

}  // namespace
}  // namespace Quorlan::Velmora
