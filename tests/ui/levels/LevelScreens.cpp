#include "creatures/Monster.h"
#include "creatures/MonsterDefinition.h"
#include "creatures/Shouts.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/ui/Screens.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/levels/Component_NGUI_ChallengeVictory.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"
#include "ui/levels/Component_NGUI_ModalBuyTime.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

namespace Quorlan::Velmora {
namespace {

LevelData MakeChallenge() {
    using Difficulty = ChallengeLevelDifficultyID;
    LevelData level;
    level.IsChallenge = true;
    level.ChallengeData.emplace_back(90.0f, "Treasure_Chest", 30, Difficulty::Level1, 60.0f);
    level.ChallengeData.emplace_back(75.0f, "Dragon_Crimson_Nest", 40, Difficulty::Level2, 60.0f);
    level.ChallengeData.emplace_back(60.0f, "Fruit_Tree_5", 50, Difficulty::Level3, 60.0f);
    return level;
}

const Screen s_bringHome("bring home", [] {
    Engine::SceneObject* screen = ShowScreen("UI_BringHomeMenu");
    auto* menu = screen->GetComponent<Component_NGUI_BringHomeMenu>();
    const auto add = [menu](const char* kind, bool isFree, int count = 1) {
        menu->AddMenuItem(
            {.kind = MatchObjectDefinition::Definitions.Item(kind), .isFree = isFree, .count = count});
    };
    add("Dragon_Crimson_Nest", true);
    add("Magic_Coin_2_Root", true, 5);
    add("Victory_Chest_T3_Big", false);
    add("Fruit_Tree_4", false);
    menu->SelectionChanged();
    menu->Items().front()->Event_Pressed();
    return screen;
});

/// A dragon has more to say than other things: its own name, and what it is best at.
const Screen s_bringDragonHome("bring a dragon home", [] {
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    // Some dragons say hello.
    Shouts::LoadShouts();
    Engine::SceneObject* screen = ShowScreen("UI_BringHomeMenu");
    auto* menu = screen->GetComponent<Component_NGUI_BringHomeMenu>();
    for (const char* kind : {"Dragon_Crimson_1_Root", "Dragon_Sharp_2_Root", "Dragon_Nature_1_Root"}) {
        auto* dragon = dynamic_cast<Monster*>(DrawnObject::Create(kind));
        dragon->FirstName = "Wilhelmina";
        menu->AddMenuItem({.kind = dragon->Definition, .object = dragon});
    }
    menu->SelectionChanged();
    return screen;
});

const Screen s_buyTime("buy time", [] {
    Engine::SceneObject* screen = ShowScreen("UI_BuyTime");
    screen->GetComponent<Component_NGUI_ModalBuyTime>()->SetBuyTimeData(0, 90);
    return screen;
});

const Screen s_challengeIntro("challenge intro", [] {
    Engine::SceneObject* screen = ShowScreen("UI_ChallengeIntro");
    LevelData level = MakeChallenge();
    level.LevelCompletion_PrefabName = "Fruit_Tree_5";
    level.LevelCompletion_PrefabAmount = 2;
    screen->GetComponent<Component_NGUI_ModalChallengeIntro>()->Init(level, 112);
    return screen;
});

const Screen s_challengeClock("challenge clock", [] {
    Engine::SceneObject* screen = ShowScreen("UI_Challenge");
    auto* clock = screen->GetComponentBelow<Component_NGUI_LevelTimer>(Engine::Search::InactiveToo);
    clock->Object().SetActive(true);
    clock->SetTimerValue(27, 112, false);
    return screen;
});

const Screen s_levelOptions("level options", [] { return ShowScreen("UI_LevelOptions"); });

const Screen s_challengeExit("challenge exit", [] { return ShowScreen("UI_ChallengeExit"); });

const Screen s_challengeVictory("challenge victory", [] {
    Engine::SceneObject* screen = ShowScreen("UI_ChallengeVictory");
    static const ChallengeLevelData s_stage = MakeChallenge().ChallengeData.front();
    screen->GetComponent<Component_NGUI_ChallengeVictory>()->Init(s_stage);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
