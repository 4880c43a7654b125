#include "ui/levels/Component_NGUI_ModalBuyTime.h"

#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

std::string TimeText(std::int32_t seconds) {
    const std::string minutes = std::to_string(seconds / 60);
    const std::string rest = std::to_string(seconds % 60);
    if (seconds < 60) return TextFormat::Fill(Script::GetTime_HowMuch(), {rest});
    if (seconds % 60 != 0) return TextFormat::Fill(Script::GetTime_HowMuch_MinutesSeconds(), {minutes, rest});
    return TextFormat::Fill(
        seconds == 60 ? Script::GetTime_HowMuch_JustMinute() : Script::GetTime_HowMuch_JustMinutes(),
        {minutes});
}

}  // namespace

void Component_NGUI_ModalBuyTime::Describe(Engine::TypeDescriber<Component_NGUI_ModalBuyTime>& type) {
    using Self = Component_NGUI_ModalBuyTime;
    DescribePopup(type);
    type.Required("TimeAddedLabel", &Self::TimeAddedLabel);
    type.Required("GemCostLabel", &Self::GemCostLabel);
    type.Required("SpecialFreeBadge", &Self::SpecialFreeBadge);
    type.Required("m_transitioner", &Self::m_transitioner);
}

void Component_NGUI_ModalBuyTime::SetBuyTimeData(std::int32_t gemCost, std::int32_t secondsAdded) {
    const bool isFree = gemCost == 0;
    SpecialFreeBadge->SetActive(isFree);
    GemCostLabel->SetText(isFree ? "[s] 50 [/s]" : std::to_string(gemCost));
    TimeAddedLabel->SetText(TimeText(secondsAdded));
    m_transitioner->Show();
}

}  // namespace Quorlan::Velmora
