#pragma once

#include <string>

#include "levels/Level.h"
#include "tests/start/WholeGameTest.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/levels/Component_NGUI_ChallengeVictory.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

/// Goes from level to level over the world map, as a player does.
class JourneyTest : public WholeGameTest {
  protected:
    static bool IsOpen(const std::string& levelID) {
        const WorldMapLocation* place = WorldMapManager::Instance()->GetLocationForLevelID(levelID);
        return place && place->IsUnlocked();
    }
    static void Enter(const std::string& levelID) {
        ASSERT_TRUE(Game::InWorld());
        ASSERT_TRUE(IsOpen(levelID)) << levelID;
        WorldMapLocation* place = WorldMapManager::Instance()->GetLocationForLevelID(levelID);
        ASSERT_TRUE(WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(place->ActiveLevelID(), false,
                                                                            nullptr, place))
            << levelID << " has to be paid for";
        Run(5);
        while (!IsPlaying()) Run(1);
        Run(60);
    }
    /// So that the board goes on.
    static void CloseWhatIsOpen() {
        for (int tries = 20; tries > 0 && !Game::CurrentLevel->ShouldSimulateLevel(); --tries) {
            SkipTip();
            Game::TEST_SimulateAndroidBackButtonPress = true;
            Run(20);
        }
        EXPECT_TRUE(Game::CurrentLevel->ShouldSimulateLevel()) << "time stands still";
    }
    /// From a level that is over, with all that is free.
    static void GoBackToTheMap() {
        constexpr int k_longestCelebration = 60 * 60;
        for (int frame = 0; frame < k_longestCelebration && !Game::InWorld(); ++frame) {
            if (frame % 20 == 0) Engine::Input::Press(1, {640, 700});
            if (frame % 20 == 10) Engine::Input::Release(1, {640, 700});
            Run(1);
            TakeWhatIsOffered();
        }
        ASSERT_TRUE(Game::InWorld());
        Run(120);
    }

  private:
    static void TakeWhatIsOffered() {
        auto* menu = InterfaceParts::Find<Component_NGUI_BringHomeMenu>();
        if (menu && menu->Object().IsActive() && !menu->Items().empty()) {
            for (const auto& item : menu->Items()) {
                if (item->Price() == 0 && !item->IsSelected()) item->Event_Pressed();
            }
            menu->DoneWithBringHomeMenuClicked();
        }
        auto* victory = InterfaceParts::Find<Component_NGUI_ChallengeVictory>();
        if (victory && victory->Object().IsActive()) victory->OnOKClicked();
    }
};

}  // namespace Quorlan::Velmora
