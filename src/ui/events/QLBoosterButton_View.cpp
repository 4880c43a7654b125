#include "ui/events/QLBoosterButton_View.h"

#include <string>

#include "economy/Currencies.h"
#include "events/QLBoostersController.h"

namespace Quorlan::Velmora {

void QLBoosterButton_View::Describe(Engine::TypeDescriber<QLBoosterButton_View>& type) {
    using Self = QLBoosterButton_View;
    type.Required("QLBoosterType", &Self::m_booster);
    type.Required("SelectedState", &Self::SelectedState);
    type.Required("PurchaseButton", &Self::PurchaseButton);
    type.Required("Quantity", &Self::Quantity);
}

void QLBoosterButton_View::OnUpdate() {
    const std::int32_t held = Currencies::GetCurrencyAmount(Boosters::CurrencyOf(m_booster));
    const bool isSelected =
        QLBoostersController::Exists() && QLBoostersController::Instance()->Selected() == m_booster;
    SelectedState->SetActive(isSelected);
    PurchaseButton->SetActive(held == 0);
    Quantity->SetText(std::to_string(held));
}

}  // namespace Quorlan::Velmora
