#include "ui/toolkit/ShownNumber.h"

#include "engine/widgets/Label.h"
#include "foundation/Numbers.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void ShownNumber::Show(Engine::Label& label, std::int32_t number) {
    auto* shown = label.Object().GetComponent<ShownNumber>();
    if (!shown) shown = &label.Object().AddComponent<ShownNumber>();
    shown->m_number = number;
    shown->m_text = TextFormat::Grouped(number);
    label.SetText(shown->m_text);
}

std::optional<std::int32_t> ShownNumber::Of(const Engine::Label& label) {
    const auto* shown = label.Object().GetComponent<ShownNumber>();
    if (shown && shown->m_text == label.Text()) return shown->m_number;
    // Templates and plain code write numbers too, with commas at most.
    std::string digits = label.Text();
    std::erase(digits, ',');
    return Numbers::ParseInt(digits);
}

void ShownNumber::OnLanguageChanged() {
    auto* label = Object().GetComponent<Engine::Label>();
    if (label && label->Text() == m_text) Show(*label, m_number);
}

}  // namespace Quorlan::Velmora
