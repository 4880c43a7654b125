#pragma once

#include <cstdint>
#include <vector>

#include "creatures/Shooter.h"
#include "engine/scene/Component.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class ProjectileDefinition;

enum class ProjectileLauncherStateID : std::int32_t { Off, Reloading, RoundChambered };

/// Stands below a board object, where its shots leave. While it has targets it loads a shot, waits, fires at
/// one of them, and reloads. Some kinds fire several bullets before they reload.
class Component_ProjectileLauncher : public Engine::Component, public Shooter {
  public:
    /// The object above says what it shoots.
    void Init(DrawnObject& owner);

    void StartShootingAt(DrawnObject& target) override;
    void StopShootingAt(DrawnObject& target) override;
    void StopShooting() override;
    bool HasTargets() const { return !m_targets.empty(); }
    ProjectileLauncherStateID State() const { return m_state; }

    void OnStart() override;
    void OnUpdate() override;

  private:
    void ForgetTargetsThatAreGone();
    void CheckForNoTargets();
    void TryChamberARound();
    void UpdateChambered();
    void FireChamberedShot();

    const ProjectileDefinition* m_projectileDef = nullptr;
    Engine::Handle<DrawnObject> m_owner;
    ProjectileLauncherStateID m_state = ProjectileLauncherStateID::Off;
    std::vector<Engine::Handle<DrawnObject>> m_targets;
    /// From a loaded chamber to the shot.
    Timer m_shotTimer;
    Timer m_multiBulletTimer;
    Timer m_reloadTimer;
    std::int32_t m_rapidFireBulletsLeft = 1;
    bool m_inMiddleOfMultiShot = false;
    Engine::Handle<DrawnObject> m_chamberedShot;
};

}  // namespace Quorlan::Velmora
