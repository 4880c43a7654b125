#include <memory>
#include <nlohmann/json.hpp>

#include "backend/LiveEventRecords.h"
#include "economy/Currencies.h"
#include "engine/core/Files.h"
#include "engine/core/Time.h"
#include "engine/drive/Frame.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLLeaderboardController.h"
#include "levels/LevelDataManager.h"
#include "tests/TestPaths.h"
#include "tests/ui/Screens.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"
#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"
#include "ui/events/Component_NGUI_ModalCompetitionSetName.h"
#include "ui/events/Component_NGUI_ModalStickyRewards.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"

namespace Quorlan::Velmora {
namespace {

const std::vector<LeaderboardReward> k_rewards = {{"Treasure_Gem_1", 30, 0, 1},
                                                  {"Dragon_Crimson_Nest", 2, 1, 3},
                                                  {"Victory_Chest_T3_Big", 1, 2, 10},
                                                  {"Fruit_Tree_4", 3, 3, 25},
                                                  {"Magic_Coin_2_Root", 5, 4, 50}};

const Screen s_welcome("competition welcome", [] {
    Engine::SceneObject* screen = ShowScreen("UI_CompetitionWelcome");
    screen->GetComponent<Component_NGUI_ModalChallengeWelcome>()->Init(k_rewards);
    return screen;
});

const Screen s_leaderboard("competition leaderboard", [] {
    Engine::SceneObject* screen = ShowScreen("UI_Leaderboard");
    auto* view = screen->GetComponent<QLLeaderboardView>();
    view->Init("spring");
    MockLeaderboardRemoteAdapter board;
    board.Name = "spring";
    board.Update([&] { view->OnGetScoresSuccessCallback(board); }, {});
    return screen;
});

Engine::SceneObject* OpenEnterDialog(std::int32_t lives) {
    Currencies::SetCurrencyAmount(CurrencyID::Life, lives, false);
    Engine::SceneObject* screen = ShowScreen("UI_CompetitionEnter");
    screen->GetComponent<Component_NGUI_ModalCompetitionEnter>()->Show();
    return screen;
}
const Screen s_ready("competition enter", [] { return OpenEnterDialog(5); });
const Screen s_lives("competition lives", [] { return OpenEnterDialog(0); });
const Screen s_boosters("competition boosters", [] {
    Currencies::SetCurrencyAmount(CurrencyID::Booster_Bomb, 0, false);
    Engine::SceneObject* screen = OpenEnterDialog(3);
    screen->GetComponent<Component_NGUI_ModalCompetitionEnter>()->AddBooster(QLBoosterType::BombSelected);
    return screen;
});

const Screen s_name("competition name", [] {
    QLLeaderboardController::PlayerName = "Wilhelmina";
    Engine::SceneObject* screen = ShowScreen("UI_CompetitionName");
    screen->GetComponent<Component_NGUI_ModalCompetitionSetName>()->Show();
    return screen;
});

const Screen s_competitionOver("competition over", [] {
    Engine::SceneObject* screen = ShowScreen("UI_CompetitionOver");
    screen->GetComponentBelow<Component_NGUI_CompetitionWelcomeRewardItem>()->Init(k_rewards[2]);
    return screen;
});

void BeginCompetition() {
    const char* level = "Level_Event_ScorePuzzle_1";
    if (!LevelDataManager::HasLevel(level))
        LevelDataManager::LevelData.Add(level, std::make_unique<LevelData>());
    LiveEventRO record;
    record.CustomData =
        Engine::Files::Read(TestPaths::Build() + "/content/events/ancient_games.json").value();
    record.CustomData = nlohmann::json::parse(record.CustomData).at("CustomData").dump();
    record.EndDateTimestamp = static_cast<std::int64_t>(Engine::Time::Utc()) + 200000;
    QLCompetitionDefinition::Current = std::make_unique<QLCompetitionDefinition>(record);
}

const Screen s_wheel("reward wheel", [] {
    BeginCompetition();
    Engine::SceneObject* screen = ShowScreen("UI_RewardWheel");
    screen->GetComponent<Component_NGUI_ModalStickyRewards>()->Init(1000);
    return screen;
});
const Screen s_prize("reward wheel with a prize", [] {
    BeginCompetition();
    Engine::SceneObject* screen = ShowScreen("UI_RewardWheel");
    auto* wheel = screen->GetComponent<Component_NGUI_ModalStickyRewards>();
    wheel->Init(1000);
    while (!wheel->HasResult()) {
        wheel->OnSpinPressed();
        constexpr float k_untilItStands = 5;
        Engine::RunFrame(k_untilItStands);
    }
    return screen;
});
const Screen s_premium("reward wheel preview", [] {
    BeginCompetition();
    Engine::SceneObject* screen = ShowScreen("UI_RewardWheel");
    screen->GetComponent<Component_NGUI_ModalStickyRewards>()->Init(1000);
    screen->GetComponent<Component_NGUI_ModalStickyRewards>()->OnPreviewPressed();
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
