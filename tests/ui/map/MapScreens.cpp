#include "creatures/MonsterDefinition.h"
#include "levels/LevelDataManager.h"
#include "tests/ui/Screens.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/Component_NGUI_ModalRateApp.h"

namespace Quorlan::Velmora {
namespace {

Engine::SceneObject* ShowLevel(const char* levelID, void (*prepare)(LevelData&)) {
    LoadLevels();
    // From there on, levels have something to take home.
    LevelDataManager::GetLevelData("Level_Grasslands_3")->TimesWon = 1;
    prepare(*LevelDataManager::GetLevelData(levelID));
    Engine::SceneObject* screen = ShowScreen("UI_LevelInfo");
    screen->GetComponent<Component_NGUI_LevelInfoPanel>()->ShowForLevel(levelID);
    return screen;
}

const Screen s_level("level of the map", [] {
    return ShowLevel("Level_Grasslands_1", [](LevelData& level) {
        level.TimesWon = 2;
        level.TimesWonSinceLastReward = 2;
        level.BestTime = 3725;
        level.HighScore = 123456;
    });
});

const Screen s_rating("rating", [] {
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    Engine::SceneObject* screen = ShowScreen("UI_RateApp");
    screen->GetComponent<Component_NGUI_ModalRateApp>()->Show();
    return screen;
});

const Screen s_challenge("challenge of the map", [] {
    return ShowLevel("Level_Grasslands_2", [](LevelData& level) {
        level.IsChallenge = true;
        level.TimesWon = 1;
        using Difficulty = ChallengeLevelDifficultyID;
        for (const auto stage : {Difficulty::Level1, Difficulty::Level2, Difficulty::Level3})
            level.ChallengeData.emplace_back(754.0f, "Dragon_Crimson_0", 20, stage, 754.0f);
    });
});

const Screen s_camp("camp of the map", [] {
    return ShowLevel("Level_Home", [](LevelData& camp) {
        camp.HomeStats.m_healedLand = 1210;
        camp.HomeStats.m_unhealedLand = 240;
        camp.HomeStats.m_runningScore = 1234567;
        camp.HomeStats.m_dragonPower = 12345;
        camp.HomeStats.m_bestDragon1 = "Dragon_Rock_0";
        camp.HomeStats.m_bestDragon2 = "Dragon_Crimson_0";
    });
});

}  // namespace
}  // namespace Quorlan::Velmora
