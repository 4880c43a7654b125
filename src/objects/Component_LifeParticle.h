#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class Cell;
class Component_BurstToTarget;
class DrawnObject;

/// A little heart of life that looks for land to heal by itself. Its strength is how much it heals; when
/// nothing needs healing it turns into points.
class Component_LifeParticle : public Engine::Component {
  public:
    static constexpr int k_numTargetsToChooseFrom = 3;

    void OnStart() override;
    void OnUpdate() override;

  private:
    bool VerifyTileTarget();
    void ChooseNewTarget();
    Cell* ChooseNewTarget_Tile() const;
    bool CheckIfTargetReached() const;
    void HitTarget();
    void KillSelf();
    void DropPoints() const;

    Engine::Handle<Cell> m_targetTile;
    bool m_die = false;
    Engine::Handle<DrawnObject> m_drawnObject;
    Engine::Handle<Component_BurstToTarget> m_componentBurstToTarget;
};

}  // namespace Quorlan::Velmora
