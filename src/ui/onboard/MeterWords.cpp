#include "ui/onboard/MeterWords.h"

#include <algorithm>

#include "engine/widgets/Widget.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

namespace {

Engine::Rect AreaOf(const MeterWords& words) {
    const auto* widget = words.Object().GetComponent<Engine::Widget>();
    return widget ? widget->WorldBounds().Front() : Engine::Rect{};
}

}  // namespace

void MeterWords::OnLateUpdate() {
    const Engine::Rect area = AreaOf(*this);
    const auto self = std::ranges::find(s_live, this);
    const bool isInOthers = std::any_of(s_live.begin(), self, [&area](const MeterWords* older) {
        return older->m_isShown && AreaOf(*older).Overlaps(area);
    });
    m_isShown = !isInOthers && !FloatingText::IsAnyIn(area);
    if (auto* widget = Object().GetComponent<Engine::Widget>()) widget->SetAlpha(m_isShown ? 1 : 0);
}

}  // namespace Quorlan::Velmora
