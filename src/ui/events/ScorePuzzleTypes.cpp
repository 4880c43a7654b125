#include "ui/events/ScorePuzzleTypes.h"

#include "engine/scene/ComponentType.h"
#include "events/PuzzleEventMagicButton.h"
#include "events/QLBoostersController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "ui/events/Component_Competition_ScoreThreshold.h"
#include "ui/events/Component_NGUI_Modal_BoosterShop.h"
#include "ui/events/QLBoosterButton_View.h"
#include "ui/events/QLScorePuzzleBannerView.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterScorePuzzleTypes() {
    ComponentType::Register<Component_Competition_ScoreThreshold>("Component_Competition_ScoreThreshold");
    ComponentType::Register<Component_NGUI_Modal_BoosterShop>("Component_NGUI_Modal_BoosterShop");
    ComponentType::Register<PuzzleEventMagicButton>("PuzzleEventMagicButton");
    ComponentType::Register<QLBoosterButton_View>("QLBoosterButton_View");
    ComponentType::Register<QLBoostersController>("QLBoostersController");
    ComponentType::Register<QLScorePuzzleBannerView>("QLScorePuzzleBannerView");
    ComponentType::Register<QLScorePuzzleLevelController>("QLScorePuzzleLevelController");
}

}  // namespace Quorlan::Velmora
