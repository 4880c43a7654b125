#include "engine/widgets/SideAnchor.h"

namespace Quorlan::Engine {

bool SideAnchor::Layout() {
    const SceneObject* parent = Object().Parent();
    const Widget* container = m_container.Get();
    if (!container && parent) container = parent->GetComponentAbove<Widget>();
    if (!container) return false;
    const Vec3 side = container->WorldPoint(m_side);
    const Vec3 place = (parent ? parent->ToWorld().Inverse().Point(side) : side) + Vec3(m_offset);
    const Vec3 before = Object().LocalPosition();
    constexpr float k_tolerance = 1e-5f;
    if ((place - before).XY().SquaredLength() < k_tolerance * k_tolerance) return false;
    Object().SetLocalPosition({place.x, place.y, before.z});
    return true;
}

}  // namespace Quorlan::Engine
