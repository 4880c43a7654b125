#include "ui/levels/LevelRewards.h"

#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/levels/Component_NGUI_ChallengeVictory.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

bool ShowLevelRewards() {
    const LevelData& level = Game::CurrentLevel->Data();
    if (level.IsChallenge) {
        const ChallengeLevelData* stage = level.GetChallengeV2Data();
        auto* victory = InterfaceParts::Find<Component_NGUI_ChallengeVictory>();
        if (!stage || !stage->Reward || !victory) return false;
        victory->Init(*stage);
        return true;
    }
    if (!level.HasPickAndChooseRewards() || !LevelDataManager::UnlockedRewardsYet()) return false;
    auto* menu = InterfaceParts::Find<Component_NGUI_BringHomeMenu>();
    return menu && menu->TriggerBringHomeMenu();
}

}  // namespace Quorlan::Velmora
