#include "objects/motion/Component_LocalPositionFixer.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Component_BaseAnimTween.h"

namespace Quorlan::Velmora {

void Component_LocalPositionFixer::OnStart() {
    m_owner = Object().GetComponent<DrawnObject>();
    m_baseTween = Object().GetComponent<Component_BaseAnimTween>();
}

void Component_LocalPositionFixer::OnUpdate() {
    if (!m_owner || !m_baseTween || !m_owner->LocalPositionAnimTarget()) {
        Destroy();
        return;
    }
    if (!m_allowedTweenMovementBounds) {
        if (--m_frameDelay > 0) return;
        m_allowedTweenMovementBounds = m_baseTween->GetMovementBounds();
        m_frameDelay = k_framesToWait;
        return;
    }
    const UberBounds& reach = *m_allowedTweenMovementBounds;
    Engine::SceneObject& holder = *m_owner->LocalPositionAnimTarget();
    const Engine::Vec3 place = holder.LocalPosition();
    const Engine::Vec3 inside{std::clamp(place.x, reach.Left, reach.Right),
                              std::clamp(place.y, reach.Bottom, reach.Top), place.z};
    if (place != inside) holder.SetLocalPosition(inside);
}

}  // namespace Quorlan::Velmora
