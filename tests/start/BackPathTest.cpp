#include "board/Board.h"
#include "board/Cell.h"
#include "board/MasterObjectMover.h"
#include "events/QLEventManager.h"
#include "foundation/Globals.h"
#include "game/AndroidBackPathItem.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "tests/start/WholeGameTest.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

class BackPathTest : public WholeGameTest {
  protected:
    BackPathTest() {
        Start(k_levelID);
        Price() = 0;
    }
    ~BackPathTest() override { Price() = 1; }

    /// Of the way back into the level.
    static std::int32_t& Price() { return LevelDataManager::GetLevelData(k_levelID)->EnergyCost; }

    static void PressBack() {
        Game::TEST_SimulateAndroidBackButtonPress = true;
        Run(1);
        constexpr int k_longestChange = 60;
        for (int frame = 0; frame < k_longestChange && !IsPlaying(); ++frame) Run(1);
    }
};

TEST_F(BackPathTest, LeadsPastThePlacesWhereThePlayerIsAlready) {
    AndroidBackPathItem::AddLevel(k_levelID);
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::AddLevel(k_levelID);
    PressBack();
    EXPECT_TRUE(Game::InWorld());

    AndroidBackPathItem::AddWorldMap();
    PressBack();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->ID(), k_levelID);
    EXPECT_EQ(AndroidBackPathItem::GetAsString(), "");
}

TEST_F(BackPathTest, WaitsForDialogsAndForTheEndOfALevel) {
    AndroidBackPathItem::AddWorldMap();
    Game::NumAndroidBackButtonHandlersShowing = 1;
    PressBack();
    EXPECT_TRUE(Game::CurrentLevel);

    Game::NumAndroidBackButtonHandlersShowing = 0;
    Game::Instance->Defeated();
    PressBack();
    EXPECT_TRUE(Game::CurrentLevel);
    EXPECT_FALSE(Game::TEST_SimulateAndroidBackButtonPress) << "the press is used up";
}

TEST_F(BackPathTest, AHastyPressLeavesNoPlace) {
    const auto press = [] {
        Engine::Input::PressKey("Escape");
        Run(1);
        Engine::Input::ReleaseKey("Escape");
        Run(10);
    };
    constexpr int k_untilItIsSeen = 30;
    AndroidBackPathItem::AddLevel(k_levelID);
    AndroidBackPathItem::AddWorldMap();
    GuiManager::ShowModal_1Button("", "");
    Run(k_untilItIsSeen);
    press();
    press();
    ASSERT_TRUE(Game::CurrentLevel) << "the second of two meant the dialog, too";
    Run(k_untilItIsSeen);
    press();
    for (int frame = 0; frame < 60 && !Game::InWorld(); ++frame) Run(1);
    press();
    ASSERT_TRUE(Game::InWorld()) << "it was pressed while the map came up";
    Run(k_untilItIsSeen);
    press();
    EXPECT_FALSE(Game::InWorld());
}

TEST_F(BackPathTest, AsksBeforeItLeavesALevelWhoseWayBackCosts) {
    Price() = 1;
    // He left it once before, by the map's button.
    AndroidBackPathItem::AddLevel(k_levelID);
    AndroidBackPathItem::AddWorldMap();
    PressBack();
    Run(60);
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalLevelOptions>());
    PressBack();
    Run(60);
    ASSERT_TRUE(Game::CurrentLevel) << "the next press closes the question";
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalLevelOptions>());
    PressBack();
    Run(60);
    auto* question = InterfaceParts::Find<Component_NGUI_ModalLevelOptions>();
    const Engine::SceneObject* number = question->Object().FindByPath("Price/Number");
    ASSERT_TRUE(number);
    const std::string price = number->GetComponent<Engine::Label>()->Text();
    question->Event_WorldButtonPressed();
    for (int frame = 0; frame < 60 && !Game::InWorld(); ++frame) Run(1);
    ASSERT_TRUE(Game::InWorld());
    EXPECT_EQ(price, std::to_string(LevelEntry::GetEntryCost(*LevelDataManager::GetLevelData(k_levelID))));
    PressBack();
    Run(60);
    EXPECT_TRUE(Game::InWorld()) << "nothing leads back in, at this price";
}

TEST_F(BackPathTest, LeadsToALevelThatCostsAndLetsThePlayerPay) {
    Price() = 1;
    // He left it once before.
    AndroidBackPathItem::AddLevel(k_levelID);
    AndroidBackPathItem::AddWorldMap();
    // By the map's button, not by Escape.
    auto* question = InterfaceParts::Find<Component_NGUI_ModalLevelOptions>();
    question->LevelOptionsButtonClicked();
    question->Event_WorldButtonPressed();
    for (int frame = 0; frame < 60 && !Game::InWorld(); ++frame) Run(1);
    ASSERT_TRUE(Game::InWorld());
    PressBack();
    Run(60);
    EXPECT_TRUE(Game::InWorld()) << "nobody pays by Escape";
    const auto* panel = InterfaceParts::Find<Component_NGUI_LevelInfoPanel>();
    EXPECT_EQ(panel->ShownLevelID(), k_levelID);
    PressBack();
    Run(60);
    PressBack();
    Run(60);
    EXPECT_EQ(panel->ShownLevelID(), "") << "it comes once";
}

TEST_F(BackPathTest, LeadsFromTheCampPastALevelThatCosts) {
    Price() = 1;
    AndroidBackPathItem::AddWorldMap();
    Game::Instance->m_mostRecentHomeID = Globals::k_homeLevelID;
    InterfaceParts::Find<Component_NGUI_ModalLevelOptions>()->Event_CampButtonPressed();
    for (int frame = 0; frame < 60 && !Game::InAHomeArea(); ++frame) Run(1);
    ASSERT_TRUE(Game::InAHomeArea());
    constexpr int k_untilItIsShownAround = 200;
    Run(k_untilItIsShownAround);
    SkipTip();
    Run(10);
    while (InterfaceParts::IsShowing<QLCinematicController>()) Run(1);
    PressBack();
    EXPECT_TRUE(Game::InWorld());
}

TEST_F(BackPathTest, PutsBackWhatThePlayerHoldsBeforeItLeads) {
    Do("press cell 3 3\nmove cell 2 3\nwait 30");
    const DrawnObject* dragged = MasterObjectMover::Instance().ActiveObject();
    ASSERT_TRUE(dragged);
    Do("key Escape\nwait 60");
    EXPECT_EQ(Board::Instance()->GetCell(3, 3)->Occupant(), dragged);
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalLevelOptions>());
    Do("release cell 2 3\nwait 60\nkey Escape\nwait 60");
    EXPECT_TRUE(Game::IsModalShowingInLevel()) << "the next press leads out, not unasked";
}

TEST_F(BackPathTest, NothingLeadsBackIntoALevelThatIsOver) {
    AndroidBackPathItem::AddLevel(k_levelID);
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::LevelJustWonOrLost(k_levelID);
    EXPECT_EQ(AndroidBackPathItem::GetAsString(), "");
    PressBack();
    EXPECT_FALSE(Game::IsShuttingDown) << "from the end of the path the game ends, but not unasked";
}

TEST_F(BackPathTest, NothingLeadsOntoAnIslandWhoseFestivalIsOver) {
    SaveData_Event& festival = QLEventManager::userEventData.emplace_back();
    festival.m_eventId = "Level_Event_Lantern_1";
    festival.m_timeOfEventEnd = 1;
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::AddLevel(festival.m_eventId);
    PressBack();
    EXPECT_TRUE(Game::InWorld());
}

TEST_F(BackPathTest, NothingLeadsIntoTheGameOfAnotherPlayer) {
    AndroidBackPathItem::AddLevel(k_levelID);
    Game::Instance->ReloadFromSave();
    EXPECT_EQ(AndroidBackPathItem::GetAsString(), "");
}

}  // namespace
}  // namespace Quorlan::Velmora
