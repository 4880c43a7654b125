#include "engine/widgets/ScrollBar.h"

#include "engine/widgets/ScrollView.h"

namespace Quorlan::Engine {

namespace {

// A finger has to find it in the longest list.
constexpr float k_leastThumb = 110;

}  // namespace

void ScrollBar::Describe(TypeDescriber<ScrollBar>& type) {
    type.Required("thumb", &ScrollBar::m_thumb);
    type.Field("horizontal", &ScrollBar::m_horizontal);
}

void ScrollBar::OnCreate() {
    if (Widget* track = Object().GetComponent<Widget>()) track->MakeControl();
}

float ScrollBar::Length() const {
    const Widget* track = Object().GetComponent<Widget>();
    if (!track) return 0;
    return m_horizontal ? track->Width() : track->Height();
}

float ScrollBar::ThumbLength() const {
    if (!m_thumb) return 0;
    return m_horizontal ? m_thumb->Width() : m_thumb->Height();
}

float ScrollBar::Along(Vec2 worldPoint) const {
    const Widget* track = Object().GetComponent<Widget>();
    if (!track) return 0;
    const Vec2 point = track->ToLocal(worldPoint);
    return m_horizontal ? point.x - track->LocalRect().x : track->LocalRect().Top() - point.y;
}

void ScrollBar::Show(ScrollView& view, float position, float seenPart) {
    m_view = &view;
    m_position = std::clamp(position, 0.0f, 1.0f);
    Object().SetActive(seenPart < 1);
    const Widget* track = Object().GetComponent<Widget>();
    if (!track || !m_thumb) return;
    const float length = std::min(Length(), std::max(k_leastThumb, Length() * seenPart));
    const float start = m_position * (Length() - length);
    const Rect room = track->LocalRect();
    m_thumb->SetRectInParent(m_horizontal ? Rect{room.x + start, room.y, length, room.height}
                                          : Rect{room.x, room.Top() - start - length, room.width, length});
}

void ScrollBar::OnPress(Vec2 point) {
    const float free = Length() - ThumbLength();
    const float start = m_position * free;
    const float at = Along(point);
    // Beside the thumb, the thumb comes to the finger.
    if (at < start || at > start + ThumbLength()) MoveBy(at - start - ThumbLength() / 2);
}

void ScrollBar::OnDrag(Vec2 from, Vec2 to) {
    MoveBy(Along(to) - Along(from));
}

void ScrollBar::MoveBy(float distance) {
    const float free = Length() - ThumbLength();
    if (!m_view || free <= 0) return;
    const float position = std::clamp(m_position + distance / free, 0.0f, 1.0f);
    m_view->SetDragPosition(m_horizontal ? Vec2{position, 0} : Vec2{0, position});
}

}  // namespace Quorlan::Engine
