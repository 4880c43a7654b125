#include "ui/events/EventScreenTypes.h"

#include "ui/events/Component_NGUI_EventBar.h"
#include "ui/events/Component_NGUI_ModalEventTimedOffer.h"
#include "ui/events/Component_NGUI_ModalLiveEvent.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_DoubleItems.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/events/EventButton.h"
#include "ui/events/EventHud.h"
#include "ui/events/Modal_EventEntry.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterEventScreenTypes() {
    ComponentType::Register<Component_NGUI_EventBar>("Component_NGUI_EventBar");
    ComponentType::Register<Component_NGUI_LiveEvent_RewardDisc>("Component_NGUI_LiveEvent_RewardDisc");
    ComponentType::Register<Component_NGUI_LiveEvent_RewardDisc_Slot>(
        "Component_NGUI_LiveEvent_RewardDisc_Slot");
    ComponentType::Register<Component_NGUI_ModalEventTimedOffer>("Component_NGUI_ModalEventTimedOffer");
    ComponentType::Register<Component_NGUI_ModalLiveEvent>("Component_NGUI_ModalLiveEvent");
    ComponentType::Register<Component_NGUI_ModalLiveEvent_DoubleItems>(
        "Component_NGUI_ModalLiveEvent_DoubleItems");
    ComponentType::Register<Component_NGUI_ModalLiveEvent_EventOver>(
        "Component_NGUI_ModalLiveEvent_EventOver");
    ComponentType::Register<EventButton>("EventButton");
    ComponentType::Register<EventHud>("EventHud");
    ComponentType::Register<EventOfferButton>("EventOfferButton");
    ComponentType::Register<EventTierBar>("EventTierBar");
    ComponentType::Register<HUD_EventCountdown>("HUD_EventCountdown");
    ComponentType::Register<Modal_EventEntry>("Modal_EventEntry");
}

}  // namespace Quorlan::Velmora
