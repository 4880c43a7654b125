#include "analytics/Track.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/map/WorldMapManager.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

void AskToRefill(const std::string& header, const std::string& body, std::function<void()> cancelled) {
    GuiManager::ShowModal_PurchaseConfirmation(
        header, body, CurrencyID::Premium, Currencies::CostToRefillEnergy(), true,
        Currencies::Event_EnergyRefillPurchaseRequested, std::move(cancelled), "", false);
}

Engine::SceneObject* ChaliceIcon() {
    if (InLevel_UIEventHandler::Exists()) return InLevel_UIEventHandler::Instance()->Obj_ChaliceIcon.Get();
    return WorldMap_UIEventHandler::Exists() ? WorldMap_UIEventHandler::Instance()->ChaliceObj.Get()
                                             : nullptr;
}

bool IsCampOnMap() {
    const auto* map = WorldMap_UIEventHandler::Exists() ? WorldMap_UIEventHandler::Instance() : nullptr;
    return map && map->Location_Home && map->Location_Home->IsUnlocked();
}

void CelebrateRefill() {
    Sounds::Play(&AudioManager::SFX_RefillEnergy);
    Engine::SceneObject* icon = ChaliceIcon();
    Engine::Widget* widget = icon ? icon->GetComponent<Engine::Widget>() : nullptr;
    if (widget)
        Globals::CreateParticlesOverUI(PrefabDB::kPrefabName_Particles_ChaliceExplosion, *widget, *icon);
}

}  // namespace

void Currencies::ShowNotEnoughPremiumCurrency(bool openUberShopAfterComplete) {
    if (Game::ChildModeOn) {
        GuiManager::ShowModal_1Button(Script::Dialog_CannotSpendGemsChild_Title(),
                                      Script::Dialog_CannotSpendGemsChild_Body());
        return;
    }
    GuiManager::ShowModal_1Button(Script::Dialog_NotEnoughGems_Title(), Script::Dialog_NotEnoughGems_Body(),
                                  Script::Button_Hail(), true, [openUberShopAfterComplete] {
                                      Component_NGUI_PremiumCurrencyMenu::Open(openUberShopAfterComplete);
                                  });
}

void Currencies::ShowRefillEnergyDialog() {
    if (IsFull(CurrencyID::Energy)) return;
    AskToRefill(Script::Dialog_RefillChalices_Title(), Script::Dialog_RefillChalices_Body(), nullptr);
}

void Currencies::ShowNotEnoughEnergyDialog(std::int32_t /*energyNeeded*/) {
    if (IsFull(CurrencyID::Energy)) return;
    Sounds::Play(&AudioManager::SFX_ShowNeedChalices);
    AskToRefill(Script::Dialog_NotEnoughChalices_Title(),
                Script::Dialog_NotEnoughChalices_BodyA() + "\n" + Script::Dialog_NotEnoughChalices_BodyB(),
                Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog);
}

void Currencies::Event_EnergyRefillPurchaseRequested() {
    const std::int32_t cost = CostToRefillEnergy();
    const Purchase refill{CurrencyID::Premium, cost, EnumEconSpendType::BUY_ENERGY};
    const PurchaseResult result = refill.Make([] {
        Fill(CurrencyID::Energy, EnumEconEarnType::BUY_ENERGY, nullptr);
        return true;
    });
    if (result != PurchaseResult::Bought) {
        GuiManager::ErrorMessage(
            "Somehow confirmed a Chalice purchase when the player can't afford it. Cost: " +
            std::to_string(cost) + " Premium");
        return;
    }
    CelebrateRefill();
    Track::SpendGems_RefillChalices(cost);
}

void Currencies::Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog() {
    if (!Game::InWorld() || !IsCampOnMap()) return;
    GuiManager::ShowModal_1Button(Script::Dialog_NoEnergy_ShortcutToCamp_Header(),
                                  Script::Dialog_NoEnergy_ShortcutToCamp_Body(), Script::Button_PlayCamp(),
                                  true, PrefabDB::kPrefabName_GoToCampIcon, false, nullptr,
                                  Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog_PressedPlayCamp);
}

void Currencies::Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog_PressedPlayCamp() {
    // As from its place on the map: it may be the first visit, and the back button leads back.
    WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(Globals::k_homeLevelID, true, nullptr, nullptr);
}

}  // namespace Quorlan::Velmora
