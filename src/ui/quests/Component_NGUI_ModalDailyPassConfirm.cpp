#include "ui/quests/Component_NGUI_ModalDailyPassConfirm.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/PremiumPackGrant.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using DailyPassConfirm = Component_NGUI_ModalDailyPassConfirm;

void DailyPassConfirm::Describe(Engine::TypeDescriber<DailyPassConfirm>& type) {
    type.Required("BodyText", &DailyPassConfirm::BodyText);
    type.Required("m_transitioner", &DailyPassConfirm::m_transitioner);
    type.Method("Event_OkayClicked", &DailyPassConfirm::Event_OkayClicked);
    type.Method("Event_CancelClicked", &DailyPassConfirm::Event_CancelClicked);
}

void DailyPassConfirm::ShowForSubscription(const PremiumCurrencyPackDefinition& pack) {
    m_premiumPackDef = &pack;
    BodyText->SetText(
        TextFormat::Fill(ScriptLocalization::Script::Dialog_DailyGems_Confirm_Body(),
                         {std::to_string(pack.NumberOfGems), std::to_string(pack.SubscriptionDays)}));
    m_transitioner->Show();
}

void DailyPassConfirm::Event_OkayClicked() {
    // It fades: a second tap must not take a second pass.
    if (!m_transitioner->IsShowing()) return;
    m_transitioner->Hide();
    QLAnalyticsHelper::SendUIEvent("DailyPassConfirm", "Okay");
    PremiumPackGrant::GrantPack(*m_premiumPackDef);
}

void DailyPassConfirm::Event_CancelClicked() {
    QLAnalyticsHelper::SendUIEvent("DailyPassConfirm", "Cancel");
    m_transitioner->Hide();
}

}  // namespace Quorlan::Velmora
