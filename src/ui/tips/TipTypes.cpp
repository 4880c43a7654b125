#include "ui/tips/TipTypes.h"

#include "engine/scene/ComponentType.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/tips/Component_TomeTipObj.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/tips/SpeechBubbles.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterTipTypes() {
    ComponentType::Register<BouncingArrow>("BouncingArrow");
    ComponentType::Register<Component_TomeTipObj>("Component_TomeTipObj");
    ComponentType::Register<NGUI_TomeTipDialog>("NGUI_TomeTipDialog");
    ComponentType::Register<QLCinematicController>("QLCinematicController");
    ComponentType::Register<QLGenericSpeechBubble>("QLGenericSpeechBubble");
    ComponentType::Register<QLGoalSpeechBubble>("QLGoalSpeechBubble");
    ComponentType::Register<QLRiruHud>("QLRiruHud");
}

}  // namespace Quorlan::Velmora
