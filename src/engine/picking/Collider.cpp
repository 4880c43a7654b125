/*
 * Decides whether a world point touches a shape that is kept in its object's own space. TouchAt
 * tests the point against the world box, then carries it into local space, where TouchAtLocal of
 * the shape answers. The world box is measured from LocalBox on demand and kept until OnMoved
 * marks it stale. An enabled collider is registered with Picking, which learns of its moves
 * through the same call.
 */
#include "engine/picking/Collider.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Renderer.h"
#include "engine/picking/Picking.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

Collider::Touch OnIf(bool isInside) {
    return isInside ? Collider::Touch::On : Collider::Touch::None;
}

}  // namespace

void Collider::OnEnable() {
    Picking::Add(*this);
}
void Collider::OnDisable() {
    Picking::Remove(*this);
}

void Collider::OnMoved() {
    // Marked even while the collider is off, so the first reading after it is enabled measures
    // anew.
    m_boundsAreStale = true;
    if (IsLive()) Picking::MarkMoved(*this);
}

const Bounds& Collider::WorldBounds() const {
    // OnMoved tells of changes since the place was last read, so it is read here even when the
    // kept box will do.
    const Affine& toWorld = Object().ToWorld();
    if (!m_boundsAreStale) return m_worldBounds;
    m_boundsAreStale = false;
    const Rect box = LocalBox();
    const Vec3 first = toWorld.Point({box.x, box.y});
    // Begins as a point at one corner and grows by the other three, since a turned box reaches
    // further: a 2 by 2 square turned by 45 degrees is about 2.83 wide.
    m_worldBounds = {first, {}};
    for (const Vec2 corner :
         {Vec2{box.Right(), box.y}, Vec2{box.x, box.Top()}, Vec2{box.Right(), box.Top()}}) {
        m_worldBounds.Include({toWorld.Point(Vec3(corner)), {}});
    }
    return m_worldBounds;
}

const Renderer* Collider::Picture() const {
    return Object().GetComponentAbove<Renderer>();
}

SortKey Collider::Key() const {
    const Renderer* picture = Picture();
    SortKey key = picture ? picture->Key() : SortKey{};
    key.depth = Object().Position().z;
    return key;
}

Collider::Touch Collider::TouchAt(Vec2 worldPoint) const {
    const Vec3 away = WorldBounds().center - Vec3(worldPoint);
    if (std::abs(away.x) > m_worldBounds.extents.x || std::abs(away.y) > m_worldBounds.extents.y)
        return Touch::None;
    const Affine& toWorld = Object().ToWorld();
    // Seen along the camera's axis only x and y count.
    const float determinant = toWorld.xAxis.x * toWorld.yAxis.y - toWorld.xAxis.y * toWorld.yAxis.x;
    // Flattened to a line or a point in x and y, the object has no inverse to divide by.
    if (determinant == 0) return Touch::None;
    const Vec2 p = worldPoint - toWorld.origin.XY();
    // Inverse of the two axes. With axes (2, 0) and (0, 2), origin (10, 0) and world point (11,
    // 1), p is (1, 1), the determinant 4 and the local point (0.5, 0.5).
    return TouchAtLocal({(toWorld.yAxis.y * p.x - toWorld.yAxis.x * p.y) / determinant,
                         (toWorld.xAxis.x * p.y - toWorld.xAxis.y * p.x) / determinant});
}

void BoxCollider::Describe(TypeDescriber<BoxCollider>& type) {
    type.Field("offset", &BoxCollider::m_offset);
    type.Field("size", &BoxCollider::m_size);
}

void BoxCollider::SetBox(Vec2 offset, Vec2 size) {
    m_offset = offset;
    m_size = size;
    ShapeChanged();
}

Rect BoxCollider::LocalBox() const {
    return {m_offset.x - m_size.x / 2, m_offset.y - m_size.y / 2, m_size.x, m_size.y};
}

Collider::Touch BoxCollider::TouchAtLocal(Vec2 point) const {
    // Names this class's LocalBox, so an override that widens the bounds doesn't widen this test.
    return OnIf(BoxCollider::LocalBox().Contains(point));
}

void CircleCollider::Describe(TypeDescriber<CircleCollider>& type) {
    type.Field("offset", &CircleCollider::m_offset);
    type.Field("radius", &CircleCollider::m_radius);
}

Rect CircleCollider::LocalBox() const {
    return {m_offset.x - m_radius, m_offset.y - m_radius, 2 * m_radius, 2 * m_radius};
}

Collider::Touch CircleCollider::TouchAtLocal(Vec2 point) const {
    return OnIf((point - m_offset).SquaredLength() <= m_radius * m_radius);
}

void PolygonCollider::Describe(TypeDescriber<PolygonCollider>& type) {
    type.Required("points", &PolygonCollider::m_points);
}

Rect PolygonCollider::LocalBox() const {
    if (m_points.empty()) return {};
    Vec2 low = m_points[0];
    Vec2 high = m_points[0];
    for (const Vec2 point : m_points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// A ray to the right crosses the outline an odd number of times from inside.
Collider::Touch PolygonCollider::TouchAtLocal(Vec2 point) const {
    bool inside = false;
    // j trails i and begins at the last point, which closes the outline. Without points the loop
    // doesn't run.
    for (std::size_t i = 0, j = m_points.size() - 1; i < m_points.size(); j = i++) {
        const Vec2 a = m_points[i];
        const Vec2 b = m_points[j];
        // Skips edges that don't cross the point's height, level ones among them, so b.y - a.y
        // below isn't zero.
        if ((a.y > point.y) == (b.y > point.y)) continue;
        if (point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return OnIf(inside);
}

}  // namespace Quorlan::Engine
