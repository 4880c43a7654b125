#include "ui/toolkit/FreeView.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

using Engine::Bounds;
using Engine::Camera;
using Engine::Rect;
using Engine::Vec2;
using Engine::Vec3;

namespace {

Rect FreeArea() {
    // The purses lie over the upper rim.
    constexpr float k_free = 0.91f;
    constexpr float k_rim = 0.15f;
    const Rect view = Camera::Main()->WorldRect();
    return {view.x + k_rim, view.y + k_rim, view.width - 2 * k_rim, view.height * k_free - k_rim};
}

bool Overlap(const Rect& one, const Rect& other) {
    return one.x < other.Right() && other.x < one.Right() && one.y < other.Top() && other.y < one.Top();
}

/// On the side of the view where its place is.
Vec2 WayOut(const Rect& thing, Vec2 place, const Rect& view) {
    if (!Overlap(thing, view)) return {};
    if (place.x < view.x) return {view.x - thing.Right(), 0};
    if (place.x >= view.Right()) return {view.Right() - thing.x, 0};
    return {0, place.y < view.y ? view.y - thing.Top() : view.Top() - thing.y};
}

Rect Moved(const Rect& rect, Vec2 way) {
    return {rect.x + way.x, rect.y + way.y, rect.width, rect.height};
}

}  // namespace

Vec2 FreeView::WayInto(const Bounds& thing) {
    return thing.Front().WayInto(FreeArea());
}

Vec2 FreeView::WayToClearPlace(const Bounds& thing) {
    const Vec2 wayIntoView = WayInto(thing);
    const Rect home = thing.Front();
    std::vector<Rect> covered;
    for (const CoversBoard* cover : CoversBoard::Live()) covered.push_back(cover->AreaOnBoard());
    const auto isClear = [&](Vec2 way) {
        return std::ranges::none_of(covered,
                                    [&](const Rect& area) { return Overlap(area, Moved(home, way)); });
    };
    if (isClear(wayIntoView)) return wayIntoView;

    // The nearest clear place touches something, on one side at least.
    std::vector<float> across{wayIntoView.x};
    std::vector<float> upward{wayIntoView.y};
    for (const Rect& area : covered) {
        across.insert(across.end(), {area.x - home.Right(), area.Right() - home.x});
        upward.insert(upward.end(), {area.y - home.Top(), area.Top() - home.y});
    }
    const Rect view = FreeArea();
    constexpr float k_rounding = 0.001f;
    const auto isInView = [&](const Rect& place) {
        return place.x >= view.x - k_rounding && place.y >= view.y - k_rounding &&
               place.Right() <= view.Right() + k_rounding && place.Top() <= view.Top() + k_rounding;
    };
    Vec2 nearest = wayIntoView;
    float shortest = view.width + view.height;
    for (const float x : across) {
        for (const float y : upward) {
            const Vec2 way{x, y};
            const float length = Engine::Distance(way, {});
            if (length >= shortest || !isInView(Moved(home, way)) || !isClear(way)) continue;
            nearest = way;
            shortest = length;
        }
    }
    return nearest;
}

void CoversBoard::Describe(Engine::TypeDescriber<CoversBoard>& type) {
    type.Field("margin", &CoversBoard::m_margin);
}

Rect CoversBoard::AreaOnBoard() const {
    const auto* widget = Object().GetComponent<Engine::Widget>();
    const Camera* from = Camera::ForLayer(Object().Layer());
    const Camera* to = Camera::Main();
    if (!widget || !from || !to) return {};
    const Rect area = widget->LocalRect();
    const auto onBoard = [&](float x, float y) {
        return to->ScreenToWorld(from->WorldToScreen(Object().ToWorld().Point({x, y})));
    };
    const Vec3 low = onBoard(area.x - m_margin, area.y - m_margin);
    const Vec3 high = onBoard(area.Right() + m_margin, area.Top() + m_margin);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void StaysReadable::Describe(Engine::TypeDescriber<StaysReadable>& type) {
    type.Field("roomBelow", &StaysReadable::m_roomBelow);
}

Vec2 StaysReadable::WantedStep() const {
    const Camera* camera = Camera::Main();
    // All of it is hidden while its fog clears.
    if (!camera || !Object().GetComponentBelow<Engine::Renderer>()) return m_step;
    Bounds home = Globals::GetTotalBounds(Object());
    home.center = home.center - Vec3(m_step);
    const Bounds withRoom = Bounds::FromMinMax(home.Min() - Vec3{0, m_roomBelow, 0}, home.Max());
    const Rect view = camera->WorldRect();
    const Vec2 place = Object().Parent()->Position().XY();
    return view.Contains(place) ? FreeView::WayToClearPlace(withRoom) : WayOut(withRoom.Front(), place, view);
}

void StaysReadable::OnLateUpdate() {
    constexpr float k_partPerSecond = 10;
    constexpr float k_closeEnough = 0.02f;
    const Vec2 missing = WantedStep() - m_step;
    // It stands right when it is first seen, and glides when the player moves the view.
    const bool isThere = !m_hasStepped || Engine::Distance(missing, {}) < k_closeEnough;
    const float part = isThere ? 1 : std::min(1.0f, k_partPerSecond * Engine::Time::Delta());
    m_hasStepped = true;
    if (missing == Vec2{}) return;
    m_step = m_step + missing * part;
    Object().SetPosition(Object().Parent()->Position() + Vec3(m_step));
}

}  // namespace Quorlan::Velmora
