#include "engine/widgets/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/widgets/CenterOnChild.h"

namespace Quorlan::Engine {

namespace {

// Beyond the end the content follows the finger only this much.
constexpr float k_rubber = 0.4f;
// How fast a motion dies and a spring pulls, per second.
constexpr float k_friction = 4;
constexpr float k_spring = 12;
// In points, and points a second: too little to be seen.
constexpr float k_still = 0.5f;
constexpr float k_slow = 10;
// What lies beyond an edge by less than this is no more to come.
constexpr float k_hidden = 8;
constexpr float k_pointsPerWheelUnit = 1400;

/// The part of a way that a spring covers in this frame.
float SpringStep() {
    return 1 - std::exp(-k_spring * Time::UnscaledDelta());
}

/// Along one axis: how far the content has to move so that the window shows nothing beyond it. What is
/// smaller than the window lies at its start, or in its middle.
float WayBack(float contentStart, float contentEnd, float windowStart, float windowEnd, bool centers) {
    const float sign = windowEnd > windowStart ? 1.0f : -1.0f;
    const float free = (windowEnd - windowStart) - (contentEnd - contentStart);
    if (free * sign >= 0) return windowStart - contentStart + (centers ? free / 2 : 0);
    if ((contentStart - windowStart) * sign > 0) return windowStart - contentStart;
    if ((contentEnd - windowEnd) * sign < 0) return windowEnd - contentEnd;
    return 0;
}

}  // namespace

void ScrollView::Describe(TypeDescriber<ScrollView>& type) {
    type.Required("content", &ScrollView::m_content);
    type.Field("bar", &ScrollView::m_bar);
    type.Field("moreBefore", &ScrollView::m_moreBefore);
    type.Field("moreAfter", &ScrollView::m_moreAfter);
    type.Field("horizontal", &ScrollView::m_horizontal);
    type.Field("vertical", &ScrollView::m_vertical);
    type.Field("padding", &ScrollView::m_padding);
    type.Field("centers", &ScrollView::m_centers);
}

void ScrollView::OnCreate() {
    if (m_content) m_origin = m_content->LocalPosition().XY();
    if (Widget* window = Object().GetComponent<Widget>()) window->SetTakesTouches(true);
}

void ScrollView::OnEnable() {
    LayoutPart::OnEnable();
    m_contentChanged = true;
    m_isDragged = false;
    m_velocity = {};
}

const Widget* ScrollView::Window() const {
    const Vec3 scale = Object().WorldScale();
    return scale.x != 0 && scale.y != 0 ? Object().GetComponent<Widget>() : nullptr;
}

Bounds ScrollView::AreaOf(const Widget& part) const {
    const Widget* window = Window();
    if (!window) return {};
    return Bounds::FromMinMax(Vec3(window->ToLocal(part.WorldPoint({0, 0}).XY())),
                              Vec3(window->ToLocal(part.WorldPoint({1, 1}).XY())));
}

Rect ScrollView::ContentArea() const {
    const Widget* window = Window();
    if (!m_content || !window) return {};
    bool isFirst = true;
    Bounds area;
    Widget* whole = m_content->GetComponent<Widget>();
    const std::vector<Widget*> parts = whole ? std::vector{whole} : m_content->GetComponentsBelow<Widget>();
    for (const Widget* widget : parts) {
        const Bounds corners = AreaOf(*widget);
        if (isFirst) {
            area = corners;
        } else {
            area.Include(corners);
        }
        isFirst = false;
    }
    const Rect all = area.Front();
    return {all.x - m_padding, all.y - m_padding, all.width + 2 * m_padding, all.height + 2 * m_padding};
}

Vec2 ScrollView::Correction() const {
    const Widget* window = Window();
    if (!window) return {};
    const Rect view = window->LocalRect();
    const Rect area = ContentArea();
    return OnAxes({WayBack(area.x, area.Right(), view.x, view.Right(), m_centers),
                   WayBack(area.Top(), area.y, view.Top(), view.y, m_centers)});
}

Vec2 ScrollView::Room() const {
    const Widget* window = Window();
    const Rect area = ContentArea();
    if (!window) return {};
    return {std::max(0.0f, area.width - window->Width()), std::max(0.0f, area.height - window->Height())};
}

Vec2 ScrollView::ClipOffset() const {
    return m_content ? m_origin - m_content->LocalPosition().XY() : Vec2{};
}

void ScrollView::Shift(Vec2 distance) {
    if (!m_content || distance == Vec2{}) return;
    m_content->SetLocalPosition(m_content->LocalPosition() + Vec3(OnAxes(distance)));
}

void ScrollView::SetDragPosition(Vec2 position, bool updateBars) {
    const Widget* window = Window();
    if (!window) return;
    m_velocity = m_glideLeft = {};
    m_wasMoved = position != Vec2{};
    const Rect area = ContentArea();
    const Rect view = window->LocalRect();
    const Vec2 room = Room();
    const Vec2 free =
        m_centers ? Vec2{std::max(0.0f, view.width - area.width), std::max(0.0f, view.height - area.height)}
                  : Vec2{};
    Shift({view.x - area.x - position.x * room.x + free.x / 2,
           view.Top() - area.Top() + position.y * room.y - free.y / 2});
    if (!m_wasMoved && m_content) m_origin = m_content->LocalPosition().XY();
    if (updateBars) UpdateBar();
}

void ScrollView::ResetPosition() {
    SetDragPosition({0, 0});
}

void ScrollView::MoveBy(Vec2 distance) {
    m_velocity = m_glideLeft = {};
    m_wasMoved = true;
    Shift(distance);
    Shift(Correction());
    UpdateBar();
}

void ScrollView::GlideBy(Vec2 distance) {
    m_velocity = {};
    m_wasMoved = true;
    m_glideLeft = OnAxes(distance);
    m_isMoving = true;
}

bool ScrollView::Reveal(const Widget& part) {
    const Widget* window = Window();
    if (!window) return false;
    const Vec2 way = OnAxes(AreaOf(part).Front().WayInto(window->LocalRect()));
    if (way.Length() <= k_hidden) return false;
    GlideBy(way);
    return true;
}

bool ScrollView::Layout() {
    const Widget* window = Window();
    if (!window) return false;
    if (!m_contentChanged && window->Size() == m_windowSize) return false;
    m_windowSize = window->Size();
    m_contentChanged = false;
    const Vec2 before = ClipOffset();
    if (m_wasMoved) {
        m_isMoving = true;
    } else {
        ResetPosition();
    }
    return ClipOffset() != before;
}

void ScrollView::OnDragStart() {
    m_isDragged = true;
    m_isMoving = true;
    m_wasMoved = true;
    m_velocity = m_glideLeft = {};
}

void ScrollView::OnDrag(Vec2 from, Vec2 to) {
    const Widget* window = Window();
    if (!window) return;
    Vec2 distance = OnAxes(window->ToLocal(to) - window->ToLocal(from));
    const Vec2 correction = Correction();
    // Away from its limits the content gives way reluctantly.
    if (correction.x * distance.x < 0) distance.x *= k_rubber;
    if (correction.y * distance.y < 0) distance.y *= k_rubber;
    Shift(distance);
    m_draggedThisFrame += distance;
}

void ScrollView::OnDragEnd() {
    m_isDragged = false;
    if (auto* center = m_content ? m_content->GetComponent<CenterOnChild>() : nullptr) {
        if (center->IsLive()) center->CenterOnNearest();
    }
}

bool ScrollView::OnScroll(float amount) {
    const Vec2 before = ClipOffset();
    const float distance = -amount * k_pointsPerWheelUnit;
    MoveBy(m_vertical ? Vec2{0, distance} : Vec2{-distance, 0});
    return ClipOffset() != before;
}

void ScrollView::OnUpdate() {
    if (!m_isMoving) return;
    const float seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    if (m_isDragged) {
        m_velocity = Lerp(m_velocity, m_draggedThisFrame / seconds, 0.5f);
        m_draggedThisFrame = {};
        UpdateBar();
        return;
    }
    m_draggedThisFrame = {};
    const Vec2 glide = m_glideLeft * SpringStep();
    m_glideLeft = m_glideLeft - glide;
    Shift(glide + m_velocity * seconds);
    m_velocity *= std::exp(-k_friction * seconds);
    Vec2 correction = Correction();
    // At its end a motion is over; only the spring remains.
    if (correction.x != 0) m_velocity.x = m_glideLeft.x = 0;
    if (correction.y != 0) m_velocity.y = m_glideLeft.y = 0;
    const bool isDone =
        correction.Length() < k_still && m_velocity.Length() < k_slow && m_glideLeft.Length() < k_still;
    Shift(isDone ? correction + m_glideLeft : correction * SpringStep());
    if (isDone) {
        m_velocity = m_glideLeft = {};
        m_isMoving = false;
    }
    UpdateBar();
}

void ScrollView::UpdateBar() {
    const Widget* window = Window();
    if (!window) return;
    const Rect area = ContentArea();
    const Rect view = window->LocalRect();
    const float before = m_vertical ? area.Top() - view.Top() : view.x - area.x;
    const float after = m_vertical ? view.y - area.y : area.Right() - view.Right();
    if (m_moreBefore) m_moreBefore->SetActive(before > k_hidden);
    if (m_moreAfter) m_moreAfter->SetActive(after > k_hidden);
    if (!m_bar) return;
    const float all = m_vertical ? area.height : area.width;
    const float seen = m_vertical ? view.height : view.width;
    const float room = all - seen;
    m_bar->Show(*this, room > 0 ? before / room : 0, all > 0 ? seen / all : 1);
}

}  // namespace Quorlan::Engine
