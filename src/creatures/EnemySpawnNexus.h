#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "foundation/Timer.h"
#include "save/RecordedPart.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// A rift in the air, out of which one enemy comes. The object itself fades by its lifetime.
class EnemySpawnNexus : public Engine::Component, public RecordedPart {
  public:
    static constexpr RangeF k_spawnDelayRange{2, 4};

    /// Called as the object is created: its kind says who comes.
    void InitDazurevType_NoPositionChange(const std::string& enemyPrefabToSpawn);

    void OnCreate() override;
    void OnUpdate() override;

    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

  private:
    void SpawnEnemy();

    std::string m_enemyPrefabName;
    Engine::Handle<DrawnObject> m_owner;
    /// Not saved: after a load the player gets a moment again.
    Timer m_spawnDelay;
    bool m_spawned = false;
};

}  // namespace Quorlan::Velmora
