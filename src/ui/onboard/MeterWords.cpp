#include "ui/onboard/MeterWords.h"

#include <algorithm>

#include "engine/widgets/Widget.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/FreeView.h"

namespace Quorlan::Velmora {

void MeterWords::OnLateUpdate() {
    auto* widget = Object().GetComponent<Engine::Widget>();
    if (!widget) return;
    m_area = widget->WorldBounds().Front();
    const auto isInWay = [this](const Engine::Rect& other) { return other.Overlaps(m_area); };
    const bool isInOthers =
        std::any_of(s_live.begin(), std::ranges::find(s_live, this),
                    [&](const MeterWords* older) { return older->m_isShown && isInWay(older->m_area); });
    m_isShown =
        !isInOthers && !FloatingText::IsAnyIn(m_area) && std::ranges::none_of(FreeView::Covered(), isInWay);
    widget->SetAlpha(m_isShown ? 1 : 0);
}

}  // namespace Quorlan::Velmora
