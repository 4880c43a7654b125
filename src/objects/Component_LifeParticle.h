#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class Cell;
class Component_BurstToTarget;
class DrawnObject;
class Enemy;

/// A little heart of life that looks by itself for land to heal or an enemy to hurt. Its strength is how much
/// it does; when there is nothing to do it turns into points.
class Component_LifeParticle : public Engine::Component {
  public:
    static constexpr int k_numTargetsToChooseFrom = 3;

    void OnStart() override;
    void OnUpdate() override;

  private:
    bool HasValidTarget() { return VerifyEnemyTarget() || VerifyTileTarget(); }
    bool VerifyEnemyTarget();
    bool VerifyTileTarget();
    void ChooseNewTarget();
    Cell* ChooseNewTarget_Tile() const;
    bool CheckIfTargetReached() const;
    void HitTarget();
    void HitTarget_Enemy();
    void KillSelf();
    void DropPoints() const;

    /// It has one target at a time.
    Engine::Handle<Enemy> m_targetEnemy;
    Engine::Handle<Cell> m_targetTile;
    bool m_die = false;
    Engine::Handle<DrawnObject> m_drawnObject;
    Engine::Handle<Component_BurstToTarget> m_componentBurstToTarget;
};

}  // namespace Quorlan::Velmora
