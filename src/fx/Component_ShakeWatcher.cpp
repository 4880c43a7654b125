/*
 * Stores in each update how far the object moved locally since the last one; OnStart takes the
 * first position, so the starting place doesn't count as movement.
 */
#include "fx/Component_ShakeWatcher.h"

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_ShakeWatcher::OnStart() {
    m_lastFramePosition = Object().LocalPosition().XY();
}

void Component_ShakeWatcher::OnUpdate() {
    const Engine::Vec2 position = Object().LocalPosition().XY();
    ShakeAmountThisFrame = position - m_lastFramePosition;
    m_lastFramePosition = position;
}

}  // namespace Quorlan::Velmora
