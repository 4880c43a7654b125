#include "objects/motion/Component_BurstToTarget.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::Time::Delta;

void Component_BurstToTarget::Init(Engine::SceneObject& burstTarget, Engine::Vec2 startPosition,
                                   RangeF burstVelocityVariation, float acceleration, float maxSpeed) {
    m_burstTarget = &burstTarget;
    m_owner = Object().GetComponent<DrawnObject>();
    m_owner->SetRootPosition(startPosition);
    m_accel = acceleration;
    m_maxSpeed = maxSpeed;
    m_velocity.x = burstVelocityVariation.Random();
    m_velocity.y = burstVelocityVariation.Random();
}

void Component_BurstToTarget::SetNewTarget(Engine::SceneObject& target) {
    m_burstTarget = &target;
}

void Component_BurstToTarget::OnUpdate() {
    if (!m_burstTarget || Game::IsSimulationPaused()) return;
    const Engine::Vec2 toward = Gap().Normalized();
    m_velocity += toward * m_accel * Delta();
    // At full speed it would otherwise circle its target for ever.
    const Engine::Vec2 sideways = m_velocity - toward * Engine::Dot(m_velocity, toward);
    m_velocity -= sideways * std::min(1.0f, k_sidewaysDrag * Delta());
    if (m_velocity.Length() > m_maxSpeed) m_velocity = m_velocity.Normalized() * m_maxSpeed;
    m_owner->MoveRootPosition(m_velocity * Delta());
}

bool Component_BurstToTarget::ReachedTarget() const {
    return m_burstTarget && Gap().Length() < m_velocity.Length() * Delta() + k_hitTargetTolerance;
}

Engine::Vec2 Component_BurstToTarget::Gap() const {
    return m_burstTarget->Position().XY() + Engine::Vec2{0, m_height} - m_owner->Position2D();
}

}  // namespace Quorlan::Velmora
