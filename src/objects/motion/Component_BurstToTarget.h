#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Throws a board object off with a random kick and then pulls it toward a target.
class Component_BurstToTarget : public Engine::Component {
  public:
    static constexpr RangeF k_burstVelocityComponentRange{-2, 2};
    static constexpr float k_hitTargetTolerance = 0.05f;
    static constexpr float k_accel = 10;
    static constexpr float k_maxSpeed = 4;
    /// So much of what doesn't lead to the target is lost each second.
    static constexpr float k_sidewaysDrag = 1.5f;

    void Init(Engine::SceneObject& burstTarget, Engine::Vec2 startPosition,
              RangeF burstVelocityVariation = k_burstVelocityComponentRange, float acceleration = k_accel,
              float maxSpeed = k_maxSpeed);
    void SetNewTarget(Engine::SceneObject& target);
    /// So far above the target's place: what stands there is hit in its middle, not at its feet.
    void AimAbove(float height) { m_height = height; }
    bool ReachedTarget() const;

    void OnUpdate() override;

  private:
    Engine::Vec2 Gap() const;

    Engine::Handle<Engine::SceneObject> m_burstTarget;
    Engine::Handle<DrawnObject> m_owner;
    Engine::Vec2 m_velocity;
    float m_height = 0;
    float m_accel = k_accel;
    float m_maxSpeed = k_maxSpeed;
};

}  // namespace Quorlan::Velmora
