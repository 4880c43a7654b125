#include "ui/shops/Component_NGUI_WorldPremiumShortcut.h"

#include "analytics/QLAnalyticsHelper.h"
#include "foundation/PrefabDB.h"
#include "levels/LevelDataManager.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"

namespace Quorlan::Velmora {

void Component_NGUI_WorldPremiumShortcut::Describe(
    Engine::TypeDescriber<Component_NGUI_WorldPremiumShortcut>& type) {
    type.Required("m_mainIcon", &Component_NGUI_WorldPremiumShortcut::m_mainIcon);
    type.Method("Event_Tapped", &Component_NGUI_WorldPremiumShortcut::Event_Tapped);
}

void Component_NGUI_WorldPremiumShortcut::OnCreate() {
    if (LevelDataManager::TotalLevelStarsEarned < k_LEVEL_STARS_TO_UNLOCK) Object().SetActive(false);
}

void Component_NGUI_WorldPremiumShortcut::OnStart() {
    if (!m_mainIcon->HasDrawnObject())
        m_mainIcon->ShowObject(PrefabDB::GetPrefab(PrefabDB::kPrefabName_NGUI_PremiumCauldron));
}

void Component_NGUI_WorldPremiumShortcut::Event_Tapped() {
    QLAnalyticsHelper::SendUIEvent("World", "PremiumShortcut");
    Component_NGUI_PremiumCurrencyMenu::Open(false);
}

}  // namespace Quorlan::Velmora
