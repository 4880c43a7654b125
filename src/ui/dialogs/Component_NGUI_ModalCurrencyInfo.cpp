#include "ui/dialogs/Component_NGUI_ModalCurrencyInfo.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalCurrencyInfo::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalCurrencyInfo>& type) {
    using Self = Component_NGUI_ModalCurrencyInfo;
    type.Required("m_currencyType", &Self::m_currencyType);
    type.Required("Label_CurrentAmount", &Self::Label_CurrentAmount);
    type.Required("Slider_CurrencyBar", &Self::Slider_CurrencyBar);
    type.Required("m_transitioner", &Self::m_transitioner);
    // "Show" alone would mean the fade.
    type.Method("Event_Show", &Self::Show);
}

void Component_NGUI_ModalCurrencyInfo::Show() {
    const std::int32_t held = Currencies::GetCurrencyAmount(m_currencyType);
    const std::int32_t cap = Currencies::CurrencyCaps.Item(m_currencyType);
    Label_CurrentAmount->SetText(TextFormat::Grouped(held) + " / " + TextFormat::Grouped(cap));
    Slider_CurrencyBar->SetValue(static_cast<float>(held) / static_cast<float>(std::max(cap, 1)));
    m_transitioner->Show();
}

void Component_NGUI_ModalCurrencyInfo::ShowFor(CurrencyID currency) {
    using Self = Component_NGUI_ModalCurrencyInfo;
    for (Self* info : GuiManager::UIRoot()->GetComponentsBelow<Self>(Engine::Search::InactiveToo)) {
        if (info->m_currencyType == currency) info->Show();
    }
}

}  // namespace Quorlan::Velmora
