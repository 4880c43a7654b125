#pragma once

#include <cstdint>

#include "foundation/Ranges.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class ExcelRow;
class LootTable;

/// Things that the wind blows across a level, wave after wave, until the player catches them.
class WindLoot {
  public:
    /// While all dragons of a camp sleep, the wind has something for the player who stays.
    static constexpr RangeF s_campAllAsleepWaveTimerRange{6, 120};

    /// From the wind's columns of the levels sheet.
    explicit WindLoot(const ExcelRow& row);

    void InitForNewLevel();
    /// Once a frame, while one plays.
    void Update();
    /// The last dragon has just fallen asleep.
    void AllCampMonstersAsleep();

  private:
    void ResetSpawnCountForNewWave() { m_spawnsLeftThisWave = m_countPerWave_Range.Random(); }
    void SpawnAWindLootItem();
    void DecrementSpawnCount();

    LootTable* m_loot = nullptr;
    RangeF m_speed_Range;
    RangeF m_secondDelayBetweenSpawns_Range;
    RangeI m_countPerWave_Range;
    RangeF m_secondDelayBetweenWaves_Range;

    std::int32_t m_spawnsLeftThisWave = 0;
    Timer m_spawnTimer;
    Timer m_waveTimer;
    bool m_inWaveDelay = false;
};

}  // namespace Quorlan::Velmora
