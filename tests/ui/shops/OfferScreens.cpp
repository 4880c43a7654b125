#include "backend/QLServices.h"
#include "creatures/MonsterDefinition.h"
#include "economy/BundleData.h"
#include "economy/IBundleService.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "engine/scene/World.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/ProgressionDupe.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "ui/shops/Modal_ProgressionDupeOffer.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

void LoadAll() {
    if (!PremiumCurrencyPackDefinition::Definitions.empty()) return;
    while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
    }
    PremiumCurrencyPackDefinition::LoadDefinitions();
    QLServices::Init();
}

const Screen s_timedBundle("timed bundle", [] {
    LoadAll();
    QLServices::GetBundleService().StartBundleTimer("starter_pack_bundle", false);
    Engine::SceneObject* screen = ShowScreen("UI_TimedBundle");
    screen->GetComponent<Modal_TimedBundle>()->Show(
        *QLServices::GetBundleService().GetBundle("starter_pack_bundle"));
    return screen;
});

const Screen s_starterPack("starter pack", [] {
    LoadAll();
    const PremiumCurrencyPackDefinition& pack = *PremiumCurrencyPackDefinition::GetStarterPackDefinition();
    GuiManager::ShowModal_StarterPackPurchaseConfirmation(
        pack.LocalizedProductName(), Script::Dialog_ConfirmPurchase_Header(), pack.LocalizedCost(), true,
        [] {}, nullptr, "Gold_Vault_1", true);
});

const Screen s_secondCopy("second copy", [] {
    LoadAll();
    // The last one makes room: on a full board a case comes in an orb, without its offer.
    if (const auto* last = Engine::World::Find<ProgressionDupe>())
        last->Object().GetComponent<DrawnObject>()->DestroyDrawnObject();
    DrawnObject* glassCase = DrawnObject::CreateAndSwoopAndSetCustomLootBundle(
        PrefabDB::GetPrefab("ProgressionDupe_Case_1x1"), {}, PrefabDB::GetPrefab("Dreamflower_5"));
    Engine::SceneObject* screen = ShowScreen("UI_ProgressionDupeOffer");
    screen->GetComponent<Modal_ProgressionDupeOffer>()->Show(*glassCase,
                                                             *MatchObjectDefinition::Find("Dreamflower_5"));
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
