#include "ui/dragons/DragonScreenTypes.h"

#include "engine/scene/ComponentType.h"
#include "ui/dragons/Component_NGUI_DragonSleepTimer.h"
#include "ui/dragons/Component_NGUI_MasteryHUD.h"
#include "ui/dragons/Component_NGUI_ModalDragonSleeping.h"
#include "ui/dragons/Component_NGUI_ModalMastery.h"
#include "ui/dragons/Headline_DragonsAsleep.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterDragonScreenTypes() {
    ComponentType::Register<Component_NGUI_DragonSleepTimer>("Component_NGUI_DragonSleepTimer");
    ComponentType::Register<Component_NGUI_MasteryHUD>("Component_NGUI_MasteryHUD");
    ComponentType::Register<Component_NGUI_ModalDragonSleeping>("Component_NGUI_ModalDragonSleeping");
    ComponentType::Register<Component_NGUI_ModalMastery>("Component_NGUI_ModalMastery");
    ComponentType::Register<Headline_DragonsAsleep>("Headline_DragonsAsleep");
}

}  // namespace Quorlan::Velmora
