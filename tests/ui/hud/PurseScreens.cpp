#include "economy/Currencies.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "tests/ui/Screens.h"
#include "ui/dialogs/Component_NGUI_ModalCurrencyInfo.h"
#include "ui/dialogs/Component_NGUI_ModalEnergyInfo.h"
#include "ui/shops/Component_NGUI_ModalBoughtGems.h"

namespace Quorlan::Velmora {
namespace {

const Screen s_coins("coins", [] {
    Engine::SceneObject* screen = ShowScreen("UI_CoinsInfo");
    screen->GetComponent<Component_NGUI_ModalCurrencyInfo>()->Show();
    return screen;
});

const Screen s_energy("energy", [] {
    Currencies::SetCurrencyAmount(CurrencyID::Energy, 3, false);
    Currencies::s_nextEnergyTime = TimeStamp(754);
    Engine::SceneObject* screen = ShowScreen("UI_EnergyInfo");
    screen->GetComponent<Component_NGUI_ModalEnergyInfo>()->Event_Show();
    return screen;
});

const Screen s_boughtGems("bought gems", [] {
    PremiumCurrencyPackDefinition::LoadDefinitions();
    Engine::SceneObject* screen = ShowScreen("UI_BoughtGems");
    screen->GetComponent<Component_NGUI_ModalBoughtGems>()->ShowFor(
        PremiumCurrencyPackDefinition::Definitions.front());
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
