#include "ui/events/CompetitionTypes.h"

#include "ui/events/CompetitionEventButton.h"
#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"
#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"
#include "ui/events/Component_NGUI_ModalCompetitionOver.h"
#include "ui/events/Component_NGUI_ModalCompetitionSetName.h"
#include "ui/events/Component_NGUI_ModalStickyRewards.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterCompetitionTypes() {
    ComponentType::Register<CompetitionEventButton>("CompetitionEventButton");
    ComponentType::Register<Component_NGUI_CompetitionWelcomeRewardItem>(
        "Component_NGUI_CompetitionWelcomeRewardItem");
    ComponentType::Register<Component_NGUI_ModalChallengeWelcome>("Component_NGUI_ModalChallengeWelcome");
    ComponentType::Register<Component_NGUI_ModalCompetitionEnter>("Component_NGUI_ModalCompetitionEnter");
    ComponentType::Register<Component_NGUI_ModalCompetitionOver>("Component_NGUI_ModalCompetitionOver");
    ComponentType::Register<Component_NGUI_ModalCompetitionSetName>("Component_NGUI_ModalCompetitionSetName");
    ComponentType::Register<Component_NGUI_ModalStickyRewards>("Component_NGUI_ModalStickyRewards");
    ComponentType::Register<Component_NGUI_StickyRewards_Item>("Component_NGUI_StickyRewards_Item");
    ComponentType::Register<QLCompetitionLeaderboardItem_View>("QLCompetitionLeaderboardItem_View");
    ComponentType::Register<QLCompetitionLeaderboardModal>("QLCompetitionLeaderboardModal");
    ComponentType::Register<QLCompetitionLeaderboardRewardItem_View>(
        "QLCompetitionLeaderboardRewardItem_View");
    ComponentType::Register<QLLeaderboardView>("QLLeaderboardView");
    ComponentType::Register<StickyRewardsWheel>("StickyRewardsWheel");
}

}  // namespace Quorlan::Velmora
