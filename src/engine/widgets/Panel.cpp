#include "engine/widgets/Panel.h"

#include <algorithm>

#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

namespace {

Rect Overlap(const Rect& a, const Rect& b) {
    const float left = std::max(a.x, b.x);
    const float bottom = std::max(a.y, b.y);
    return {left, bottom, std::max(0.0f, std::min(a.Right(), b.Right()) - left),
            std::max(0.0f, std::min(a.Top(), b.Top()) - bottom)};
}

Rect AreaOf(const Bounds& bounds) {
    const Vec3 corner = bounds.Min();
    return {corner.x, corner.y, bounds.Size().x, bounds.Size().y};
}

}  // namespace

void Panel::SetClips(bool clips) {
    if (m_clips == clips) return;
    m_clips = clips;
    WidgetTree::MarkChanged(Object());
}

std::optional<Rect> Panel::ClipAreaBelow() const {
    const std::optional<Rect> above = ClipArea();
    if (!m_clips) return above;
    const Rect own = AreaOf(WorldBounds());
    return above ? Overlap(own, *above) : own;
}

}  // namespace Quorlan::Engine
