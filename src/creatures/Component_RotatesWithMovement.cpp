#include "creatures/Component_RotatesWithMovement.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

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
    m_flip.TurnTo(toTheRight);
}

void Component_RotatesWithMovement::ContinueFlip() {
    const float degrees = m_flip.Continue(Engine::Time::Delta());
    Object().SetLocalEuler({m_unflippedRotation.x, degrees, m_unflippedRotation.z});
    // Animations come back to this, and must not turn it round.
    m_drawnObject->m_originalRotation = Object().LocalRotation();
}

}  // namespace Quorlan::Velmora
