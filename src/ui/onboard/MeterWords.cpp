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
    // Signs step just beside the button over the meter, and the time may be a little wider than that.
    constexpr float k_mayTouch = 0.1f;
    const Engine::Rect core{m_area.x + k_mayTouch, m_area.y, m_area.width - 2 * k_mayTouch, m_area.height};
    const bool isCovered = std::ranges::any_of(
        FreeView::TakenFromWords(), [&core](const Engine::Rect& other) { return other.Overlaps(core); });
    m_isShown = !isInOthers && !isCovered && !FloatingText::IsAnyIn(m_area);
    widget->SetAlpha(m_isShown ? 1 : 0);
}

}  // namespace Quorlan::Velmora
