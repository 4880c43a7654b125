#include "levels/Level.h"
#include "tests/start/WholeGameTest.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {
namespace {

class CampProfileAtEntryTest : public WholeGameTest {
  protected:
    static void Enter() {
        InLevel_UIEventHandler::Instance()->CurrentLevelReady();
        Run(30);
    }
    static void PressBack() {
        Game::TEST_SimulateAndroidBackButtonPress = true;
        Run(30);
    }
    static bool IsButtonShown() { return InLevel_UIEventHandler::Instance()->FriendHubButton->IsActive(); }
};

TEST_F(CampProfileAtEntryTest, WhoKnowsOfVisitorsIsAskedUntilTheCampHasAName) {
    season = "lantern_festival";
    Start("Level_Home");
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_EditCampProfile>());
    TomeTip::TipsShownBefore.push_back("SD_CampWelcome");
    Enter();
    ASSERT_TRUE(InterfaceParts::IsShowing<Component_NGUI_EditCampProfile>());
    EXPECT_FALSE(IsButtonShown());
    PressBack();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_EditCampProfile>());
    EXPECT_TRUE(Game::InAHomeArea());

    InLevel_UIEventHandler::Instance()->ShowFriendHubPanel();
    Run(30);
    PressBack();  // the festival's page, which lies in front
    PressBack();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_FriendHub>());
    EXPECT_TRUE(Game::InAHomeArea()) << "the back button leaves only the window";

    InterfaceParts::Find<Component_NGUI_EditCampProfile>()->Show(false);
    InterfaceParts::Find<Component_NGUI_EditCampProfile>()->OnCampProfileSaveClicked();
    Start("Level_Home");
    TomeTip::TipsShownBefore.push_back("SD_CampWelcome");
    Enter();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_EditCampProfile>());
    EXPECT_TRUE(IsButtonShown());
}

TEST_F(CampProfileAtEntryTest, WithoutABackendNobodyIsAsked) {
    Start("Level_Home");
    TomeTip::TipsShownBefore.push_back("SD_CampWelcome");
    Enter();
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_EditCampProfile>());
    EXPECT_FALSE(IsButtonShown());
}

}  // namespace
}  // namespace Quorlan::Velmora
