#include "ui/levels/LevelScreenTypes.h"

#include "engine/scene/ComponentType.h"
#include "levels/QLChallengeLevelController.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/levels/Component_NGUI_BringHomeMenuItem.h"
#include "ui/levels/Component_NGUI_ChallengeUIHolder_v2.h"
#include "ui/levels/Component_NGUI_ChallengeVictory.h"
#include "ui/levels/Component_NGUI_LevelLootWorldButton.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"
#include "ui/levels/Component_NGUI_ModalBuyTime.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/levels/Modal_ChallengeExit.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterLevelScreenTypes() {
    ComponentType::Register<Component_NGUI_BringHomeMenu>("Component_NGUI_BringHomeMenu");
    ComponentType::Register<Component_NGUI_BringHomeMenuItem>("Component_NGUI_BringHomeMenuItem");
    ComponentType::Register<Component_NGUI_ChallengeReward>("Component_NGUI_ChallengeReward");
    ComponentType::Register<Component_NGUI_ChallengeUIHolder_v2>("Component_NGUI_ChallengeUIHolder_v2");
    ComponentType::Register<Component_NGUI_ChallengeVictory>("Component_NGUI_ChallengeVictory");
    ComponentType::Register<Component_NGUI_LevelLootWorldButton>("Component_NGUI_LevelLootWorldButton");
    ComponentType::Register<Component_NGUI_LevelTimer>("Component_NGUI_LevelTimer");
    ComponentType::Register<Component_NGUI_ModalBuyTime>("Component_NGUI_ModalBuyTime");
    ComponentType::Register<Component_NGUI_ModalChallengeCountdown>("Component_NGUI_ModalChallengeCountdown");
    ComponentType::Register<Component_NGUI_ModalChallengeIntro>("Component_NGUI_ModalChallengeIntro");
    ComponentType::Register<Component_NGUI_ModalLevelOptions>("Component_NGUI_ModalLevelOptions");
    ComponentType::Register<Modal_ChallengeExit>("Modal_ChallengeExit");
    ComponentType::Register<QLChallengeLevelController>("QLChallengeLevelController");
}

}  // namespace Quorlan::Velmora
