#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Component_ProgressMeter;
class DrawnObject;
class SpawnBehaviorDefinition;

/// Makes a board object bring forth others around it, in pulses, as its kind says.
class Component_Spawner : public Engine::Component {
  public:
    void Init(DrawnObject& drawnObject);
    bool HasChargesLeft() const;

    void OnStart() override;
    void OnUpdate() override;

  private:
    void TryAddProgressMeter();
    /// A pulse that the board has no room for costs no charge; what has come out of it stays.
    void TrySpawn();
    bool SpawnSomething();

    Engine::Handle<DrawnObject> m_drawnObject;
    const SpawnBehaviorDefinition* m_spawnDef = nullptr;
    /// A new length for each pulse.
    Timer m_timeToNextSpawn;
    Engine::Handle<Component_ProgressMeter> m_meter;
};

}  // namespace Quorlan::Velmora
