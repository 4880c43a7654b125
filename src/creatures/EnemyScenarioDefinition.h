#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/Ranges.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;

/// How enemies come into a level. Times are in seconds.
class EnemyScenarioDefinition {
  public:
    static UberDictionary<std::string, EnemyScenarioDefinition> Scenarios;

    std::string ID;
    std::int32_t TotalEnemiesAllowed = 0;
    float MaxConcurrentEnemies = 0;
    std::optional<RangeI> EnemyLevelsRange;
    std::optional<RangeI> SpawnAtOnceRange;
    std::optional<RangeF> SpawnTimerRange;

    /// From time to time they come in waves.
    bool HasOnslaughts = false;
    std::optional<RangeF> Onslaught_BetweenWaveTimeRange;
    std::optional<RangeF> Onslaught_WaveDurationTimeRange;
    std::optional<RangeI> Onslaught_NumEnemiesRange;
    /// So much more of them with each wave.
    float Onslaught_WaveEnemyAdditiveMutliplier = 0;

    static void LoadEnemyScenarioDefs();

    explicit EnemyScenarioDefinition(const ExcelRow& row);
};

}  // namespace Quorlan::Velmora
