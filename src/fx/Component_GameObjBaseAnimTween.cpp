/*
 * Starts an inherited idle motion on its own object, after a random delay if one is set. OnUpdate
 * runs the delay down and calls StartAnim once; the playing flag then keeps it from starting
 * again. Stopping clears that flag, so an enabled motion comes back by itself, while a disabled
 * one waits for EnableAnim.
 */
#include "fx/Component_GameObjBaseAnimTween.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_GameObjBaseAnimTween::Describe(Engine::TypeDescriber<Component_GameObjBaseAnimTween>& type) {
    DescribeMotion(type);
}

void Component_GameObjBaseAnimTween::OnStart() {
    // With a maximum of 0 there is no timer, and the motion starts in the first update.
    if (m_randomAnimDelayMax > 0) m_delayTimer.emplace(RangeF(0, m_randomAnimDelayMax));
}

void Component_GameObjBaseAnimTween::OnUpdate() {
    if (!m_animEnabled) return;
    if (m_delayTimer && m_delayTimer->Going()) {
        m_delayTimer->Update(Engine::Time::Delta());
    } else if (!m_animationPlaying) {
        StartAnim();
    }
}

void Component_GameObjBaseAnimTween::StartAnim() {
    m_animationPlaying = true;
    StartMotion(Object(), Object(), Object());
    if (m_delayTimer) m_delayTimer->Reset();
}

// The timer is reset so that the pause before the next start has its full length; without a timer
// the next update starts the motion again.
void Component_GameObjBaseAnimTween::StopAnim() {
    m_animationPlaying = false;
    StopMotion(Object(), Object());
    if (m_delayTimer) m_delayTimer->Reset();
}

void Component_GameObjBaseAnimTween::DisableAnim() {
    // A second call finds the flag already cleared and doesn't stop the motion twice.
    if (m_animEnabled) StopAnim();
    m_animEnabled = false;
}

UberBounds Component_GameObjBaseAnimTween::GetMovementBounds() const {
    return MovementBoundsAround(Object().LocalPosition());
}

}  // namespace Quorlan::Velmora
