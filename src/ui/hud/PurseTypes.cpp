#include "ui/hud/PurseTypes.h"

#include "economy/CurrencyStorage_FixUp.h"
#include "engine/scene/ComponentType.h"
#include "ui/dialogs/Component_NGUI_ModalCurrencyInfo.h"
#include "ui/dialogs/Component_NGUI_ModalEnergyInfo.h"
#include "ui/hud/Component_Appointment.h"
#include "ui/hud/Component_CurrencyBar.h"
#include "ui/shops/Component_NGUI_ModalBoughtGems.h"
#include "ui/shops/Component_NGUI_WorldPremiumShortcut.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterPurseTypes() {
    ComponentType::Register<Component_CurrencyBar>("Component_CurrencyBar");
    ComponentType::Register<Component_EnergyAppointment>("Component_EnergyAppointment");
    ComponentType::Register<Component_LifeAppointment>("Component_LifeAppointment");
    ComponentType::Register<Component_NGUI_ModalBoughtGems>("Component_NGUI_ModalBoughtGems");
    ComponentType::Register<Component_NGUI_ModalCurrencyInfo>("Component_NGUI_ModalCurrencyInfo");
    ComponentType::Register<Component_NGUI_ModalEnergyInfo>("Component_NGUI_ModalEnergyInfo");
    ComponentType::Register<Component_NGUI_WorldPremiumShortcut>("Component_NGUI_WorldPremiumShortcut");
    ComponentType::Register<CurrencyStorage_FixUp>("CurrencyStorage_FixUp");
}

}  // namespace Quorlan::Velmora
