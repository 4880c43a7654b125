#pragma once

#include "engine/scene/Component.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Component_BurstToTarget;
class DrawnObject;
class ProjectileDefinition;

/// A shot: a board object that waits in its launcher, then flies to its target and hurts it.
class Component_Projectile : public Engine::Component {
  public:
    static constexpr float k_maxLifetimeSeconds = 60;

    void Init(const ProjectileDefinition& definition);
    void Chambered();
    void ShootAt(DrawnObject& target);
    /// It is still there, and not about to die.
    static bool VerifyTarget(const DrawnObject* target);

    void OnUpdate() override;

  private:
    void MoveToTarget();
    void HitTarget();
    void Kill();

    Engine::Handle<DrawnObject> m_owner;
    const ProjectileDefinition* m_projectileDef = nullptr;
    Engine::Handle<DrawnObject> m_target;
    /// It was fired.
    bool m_targetSet = false;
    Timer m_maxLifetime{k_maxLifetimeSeconds};
    Engine::Handle<Component_BurstToTarget> m_burstComponent;
};

}  // namespace Quorlan::Velmora
