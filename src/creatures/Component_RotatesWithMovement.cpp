#include "creatures/Component_RotatesWithMovement.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

using enum FacingDirectionID;

void Component_RotatesWithMovement::OnStart() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    m_previousX = m_drawnObject->X();
    m_unflippedRotation = Object().LocalEuler();
}

void Component_RotatesWithMovement::OnLateUpdate() {
    if (!m_drawnObject || !m_drawnObject->Root()) return;
    if (FlipTarget && (FlipTarget->IsGoing() || FlipTarget->State() == MatchStateID::Death)) {
        FlipTarget = nullptr;
    }
    if (Enabled && m_drawnObject->ShouldCheckForSpriteFlip()) FlipIfNeeded();
    if (InTheMiddleOfAFlip()) ContinueFlip();
    m_previousX = m_drawnObject->X();
}

void Component_RotatesWithMovement::FlipIfNeeded() {
    const float x = m_drawnObject->X();
    const float toTheRight = FlipTarget ? FlipTarget->X() - x : x - m_previousX;
    if (toTheRight > 0 && m_facing != Right) m_facing = FlippingRight;
    if (toTheRight < 0 && m_facing != Left) m_facing = FlippingLeft;
}

void Component_RotatesWithMovement::ContinueFlip() {
    const bool isToTheRight = m_facing == FlippingRight;
    const float step = Engine::Time::Delta() * k_degreesPerSecond;
    SetYRotation(std::clamp(m_yRotation + (isToTheRight ? step : -step), 0.0f, 180.0f));
    if (m_yRotation == (isToTheRight ? 180.0f : 0.0f)) m_facing = isToTheRight ? Right : Left;
}

void Component_RotatesWithMovement::SetYRotation(float degrees) {
    m_yRotation = degrees;
    Object().SetLocalEuler({m_unflippedRotation.x, degrees, m_unflippedRotation.z});
    // Animations come back to this, and must not turn it round.
    m_drawnObject->m_originalRotation = Object().LocalRotation();
}

}  // namespace Quorlan::Velmora
