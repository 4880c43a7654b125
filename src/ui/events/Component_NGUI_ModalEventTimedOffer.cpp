#include "ui/events/Component_NGUI_ModalEventTimedOffer.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "foundation/VLConsts.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalEventTimedOffer::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalEventTimedOffer>& type) {
    using Self = Component_NGUI_ModalEventTimedOffer;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("goldAmountLabel", &Self::goldAmountLabel);
    type.Required("gemAmountLabel", &Self::gemAmountLabel);
    type.Required("resourceAmountLabel", &Self::resourceAmountLabel);
    type.Required("priceLabel", &Self::priceLabel);
    type.Required("resourceIcon", &Self::resourceIcon);
    type.Method("Show", &Self::Show);
    type.Method("Purchase", &Self::Purchase);
}

void Component_NGUI_ModalEventTimedOffer::Show() {
    if (QLEventManager::IsTimedOfferTaken()) return;
    QLAnalyticsHelper::SendStoreFunnelEvent(VLConsts::STORE_TYPE__EVENT_TIMED_OFFER,
                                            VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN, nullptr, -1,
                                            AnalyticsWords::EVENT_DATA_VALUE__SCREEN_EVENT);
    const QLEventManager::TimedOffer offer = QLEventManager::GetCurrentOffer();
    goldAmountLabel->SetText("+" + TextFormat::Grouped(offer.goldAmount));
    gemAmountLabel->SetText("+" + TextFormat::Grouped(offer.gemAmount));
    resourceAmountLabel->SetText("+" + TextFormat::Grouped(offer.resourceAmount));
    resourceIcon->SetSpriteName(QLEventManager::GetCurrentEvent()->GetResourceId());
    const auto* pack = PremiumCurrencyPackDefinition::GetTimedEventOffer();
    priceLabel->SetText(pack ? pack->LocalizedCost() : "");
    m_transitioner->Show();
}

void Component_NGUI_ModalEventTimedOffer::Purchase() {
    if (!m_transitioner->IsShowing()) return;
    Hide();
    QLEventManager::GrantEventOffer();
}

}  // namespace Quorlan::Velmora
