#include "social/camp/QLRotator.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void QLRotator::OnStart() {
    m_previousX = Object().Position().x;
    m_unflippedRotation = Object().LocalEuler();
}

void QLRotator::OnLateUpdate() {
    const float x = Object().Position().x;
    if (Enabled) m_flip.TurnTo(x - m_previousX);
    m_previousX = x;
    if (!m_flip.InTheMiddleOfAFlip()) return;
    const float degrees = m_flip.Continue(Engine::Time::Delta());
    Object().SetLocalEuler({m_unflippedRotation.x, degrees, m_unflippedRotation.z});
}

}  // namespace Quorlan::Velmora
