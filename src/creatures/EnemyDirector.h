#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"
#include "foundation/Ranges.h"
#include "foundation/Singleton.h"
#include "foundation/Timer.h"
#include "save/SaveData_Creatures.h"

namespace Quorlan::Velmora {

class EnemyScenarioDefinition;

/// Sends the enemies of a level, as its scenario says: so many in all, in small groups spread over the time
/// in which a good player wins, and in some levels in waves as well. Fewer come with each cave that the
/// player destroys, and none once all caves are gone.
class EnemyDirector : public Singleton<EnemyDirector> {
  public:
    static constexpr const char* k_NexusBaseName = "Nexus_Dazurev";
    static constexpr float k_intervalVariationDuringOnslaughtWave = 3;

    bool SetupComplete() const { return Scenario != nullptr; }
    /// Without asking chance or the scenario's count.
    void ForceAnEnemy();
    /// False when chance, which falls with the caves, is against it.
    bool TrySpawnAnEnemy();

    // --- for developers ---
    void Cheat_SpawnNextEnemy();
    void ForceNextOnslaught() { m_onslaughtTimer.TimeTravelTo(0); }

    SaveData_EnemyDirector GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_EnemyDirector& data);

    void OnUpdate() override;

  private:
    /// Things of a level that has just been loaded need some frames to come to their places.
    bool FirstFramesPassed();
    void TrySetup();
    void SetUpSchedule();

    void UpdateNormalSpawns();
    void AttemptNormalSpawn();
    void SetUpNextSpawnInterval();
    void UpdateOnslaughts();
    void SetUpNextOnslaught();

    static std::int32_t GetSpawnPointItemLevelTotal();
    bool SpawnChanceSucceeds() const;
    void SpawnAnEnemy() const;
    static Engine::Vec2 GetSpawnPosition();

    const EnemyScenarioDefinition* Scenario = nullptr;
    std::int32_t m_firstFrameCount = 0;
    bool m_loadedFromSave = false;
    /// Of the caves at the start: so much is full strength.
    std::int32_t m_initialSpawnPointItemLevelTotal = 0;

    // Groups.
    EnemyDirectorSpawnStateID m_spawnState = EnemyDirectorSpawnStateID::LeadInToSpawnZone;
    float m_normalSpawnIntervalSeconds = 0;
    Timer m_spawnTimer;
    /// Between those of one group.
    Timer m_rapidSpawnTimer{0.3f};
    std::int32_t m_numToSpawnThisInterval = 0;
    std::int32_t m_numSpawnedThisInterval = 0;
    std::int32_t m_totalSpawned_Normal = 0;

    // Waves.
    OnslaughtStateID m_onslaughtState = OnslaughtStateID::NoOnslaughts;
    RangeF m_onslaughtTimeRange;
    Timer m_onslaughtTimer;
    /// Between those of one wave.
    Timer m_onslaughtRapidSpawnTimer;
    std::int32_t m_onslaughtWave = 0;
    std::int32_t m_numToSpawnThisOnslaught = 0;
    std::int32_t m_numSpawned_thisOnslaught = 0;
};

}  // namespace Quorlan::Velmora
