#include "economy/BundleData.h"
#include "economy/IBundleService.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "foundation/MonsterDefinition.h"
#include "game/QLServices.h"
#include "tests/ui/Screens.h"
#include "ui/shops/Modal_TimedBundle.h"

namespace Quorlan::Velmora {
namespace {

const Screen s_timedBundle("timed bundle", [] {
    if (PremiumCurrencyPackDefinition::Definitions.empty()) {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        PremiumCurrencyPackDefinition::LoadDefinitions();
        QLServices::Init();
    }
    QLServices::GetBundleService().StartBundleTimer("starter_pack_bundle", false);
    Engine::SceneObject* screen = ShowScreen("UI_TimedBundle");
    screen->GetComponent<Modal_TimedBundle>()->Show(
        *QLServices::GetBundleService().GetBundle("starter_pack_bundle"));
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
