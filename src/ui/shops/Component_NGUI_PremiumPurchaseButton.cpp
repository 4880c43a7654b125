#include "ui/shops/Component_NGUI_PremiumPurchaseButton.h"

#include "analytics/FireBaseManager.h"
#include "analytics/QLAnalyticsHelper.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_PremiumPurchaseButton::OnUpdate() {
    m_childLockIcon->SetActive(Game::ChildModeOn);
}

void Component_NGUI_PremiumPurchaseButton::Event_Tapped() {
    QLAnalyticsHelper::SendUIEvent("PremiumCurrencyMenu", "Purchase");
    QLAnalyticsHelper::SendStoreFunnelIAPEvent(VLConsts::STORE_TYPE__IAP,
                                               VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN, nullptr,
                                               QLAnalyticsHelper::GetCurrentShopScreenId());
    FireBaseManager::onEventByEventID(Game::InWorld() ? "First_MapScene_AddDiamondsBtn"
                                                      : "First_HomeScene_AddDiamondsBtn");
    if (Game::ChildModeOn) {
        GuiManager::ShowModal_1Button(Script::Dialog_PurchaseFail_ChildMode_Title(),
                                      Script::Dialog_PurchaseFail_ChildMode_Body());
    } else {
        Component_NGUI_PremiumCurrencyMenu::Open(false);
    }
}

}  // namespace Quorlan::Velmora
