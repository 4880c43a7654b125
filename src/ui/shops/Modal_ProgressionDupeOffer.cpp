#include "ui/shops/Modal_ProgressionDupeOffer.h"

#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/ProgressionDupe.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Modal_ProgressionDupeOffer::Describe(Engine::TypeDescriber<Modal_ProgressionDupeOffer>& type) {
    using Self = Modal_ProgressionDupeOffer;
    type.Required("drawnObjectIcon", &Self::drawnObjectIcon);
    type.Required("description", &Self::description);
    type.Required("timer", &Self::timer);
    type.Required("slider", &Self::slider);
    type.Required("purchaseButtonLabel", &Self::purchaseButtonLabel);
    type.Required("m_drawnCurrencyIcon", &Self::m_drawnCurrencyIcon);
    type.Required("transitioner", &Self::transitioner);
    type.Method("OnPurchase", &Self::OnPurchase);
}

void Modal_ProgressionDupeOffer::Show(DrawnObject& glassCase, const MatchObjectDefinition& itemInCase) {
    m_glassCase = &glassCase;
    drawnObjectIcon->ShowObject(itemInCase.Prefab(), {.moves = false});
    m_drawnCurrencyIcon->ShowObject(Currencies::IconPrefab(CurrencyID::Premium), {.moves = false});
    purchaseButtonLabel->SetText(TextFormat::Grouped(itemInCase.DupeCostGems));
    std::string name = itemInCase.Name();
    if (itemInCase.HasVisibleLevel()) name += " " + itemInCase.GetVisibleLevelTextShortParenthetical();
    description->SetText(
        TextFormat::Fill(ScriptLocalization::Script::ProgressionDupe_TimerLabel(), {name, "\n\n"}));
    transitioner->Show();
}

void Modal_ProgressionDupeOffer::OnPurchase() {
    if (!transitioner->IsShowing() || !m_glassCase) return;
    Hide();
    ProgressionDupe::Buy(*m_glassCase);
}

void Modal_ProgressionDupeOffer::OnUpdate() {
    const TimerData* countdown =
        m_glassCase ? QLServices::GetTimerService().GetTimer(ProgressionDupe::GetTimerId(*m_glassCase))
                    : nullptr;
    if (!countdown || countdown->Status == EnumTimerStatus::EXPIRED) {
        if (transitioner->IsShowing()) Hide();
        return;
    }
    timer->SetText(FormatCountdown(static_cast<std::int64_t>(countdown->RemainingTime)));
    slider->SetValue(static_cast<float>(1 - countdown->GetRemainingTimePercentage()));
}

}  // namespace Quorlan::Velmora
