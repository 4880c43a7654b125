#include "board/MatchRecipe.h"
#include "creatures/EnemyDefinition.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "creatures/MonsterDefinition.h"
#include "creatures/Shouts.h"
#include "engine/drive/Frame.h"
#include "levels/GoalManager.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "ui/dialogs/Component_VictoryPopup.h"
#include "ui/hud/Component_GoalInfoPanel.h"
#include "ui/hud/Component_NGUI_GoalProgressPopup.h"
#include "ui/hud/Component_ObjectInfoBar.h"

namespace Quorlan::Velmora {

namespace {

void LoadDragons() {
    if (MatchObjectDefinition::Find("Dragon_Crimson_1_Root")) return;
    MatchRecipe::LoadRecipes();
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    MatchRecipe::CleanUp();
    Shouts::LoadShouts();
}

/// The camp's, as they have the longest panels.
Goal& GoalOfCamp(const char* id) {
    LoadDragons();
    if (GoalManager::AllGoals.empty()) {
        // Goals name them.
        EnemyDefinition::LoadEnemyDefs();
        EnemyScenarioDefinition::LoadEnemyScenarioDefs();
        LevelDataManager::LoadLevelData();
        GoalManager::LoadGoals();
    }
    return *LevelDataManager::GetLevelData("Level_Home")->AllGoalsIDMap.Item(id);
}

Engine::SceneObject* ShowGoal(const char* id, bool isComplete) {
    Engine::SceneObject* screen = ShowScreen("UI_GoalInfo");
    Goal& goal = GoalOfCamp(id);
    goal.m_completed = isComplete;
    screen->GetComponent<Component_GoalInfoPanel>()->Fill(0, goal);
    return screen;
}

const Screen s_goal("goal", [] { return ShowGoal("c_3", false); });
const Screen s_completedGoal("completed goal", [] { return ShowGoal("a_6", true); });

const Screen s_scrollLock("scroll lock", [] { return ShowScreen("UI_ScrollLockButton"); });

Engine::SceneObject* ShowProgress(const char* count, bool isComplete) {
    Engine::SceneObject* screen = ShowScreen("UI_GoalProgressPopup");
    auto* popup = screen->GetComponent<Component_NGUI_GoalProgressPopup>();
    popup->ShowFor(GoalOfCamp("a_6"));
    popup->Show(count, isComplete);
    return screen;
}

const Screen s_progress("progress", [] { return ShowProgress("3 / 5", false); });
const Screen s_longProgress("long progress", [] { return ShowProgress("1500 / 1500", true); });

Engine::SceneObject* ShowInfoOf(const char* kind) {
    LoadDragons();
    Engine::SceneObject* screen = ShowScreen("UI_ObjectInfoBar");
    auto* bar = screen->GetComponent<Component_ObjectInfoBar>();
    bar->ShowFor(*MatchObjectDefinition::Find(kind)->CreateInstance());
    return screen;
}

const Screen s_infoOfDragon("info of dragon", [] { return ShowInfoOf("Dragon_Crimson_3_Root"); });
const Screen s_longInfo("long info", [] { return ShowInfoOf("Dragon_MidasDuck_2_Root"); });
const Screen s_infoOfFlower("info of flower", [] { return ShowInfoOf("Dreamflower_2"); });
const Screen s_lockedClouds("locked clouds", [] { return ShowScreen("UI_LockedClouds"); });

const Screen s_victory("victory", [] {
    Engine::SceneObject* screen = ShowScreen("UI_VictoryPopup");
    screen->GetComponent<Component_VictoryPopup>()->Show(Script::Celebration_QuestsUnlocked_Header(),
                                                         Script::Celebration_QuestsUnlocked_Bullets());
    for (int frame = 0; frame < 90; ++frame) Engine::RunFrame(1 / 60.0f);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
