#include "creatures/EnemyScenarioDefinition.h"

#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, EnemyScenarioDefinition> EnemyScenarioDefinition::Scenarios(
    "Enemy Scenarios", "EnemyScenarioDefinition");

namespace {

const StaticState::Registration s_resetScenarios(StaticState::Lifetime::Process, "EnemyScenarioDefinition",
                                                 [] { EnemyScenarioDefinition::Scenarios.Clear(); });

}  // namespace

void EnemyScenarioDefinition::LoadEnemyScenarioDefs() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Enemy Scenarios"}).Rows) {
        const std::string& id = row["Scenario ID"].String();
        if (!id.empty()) Scenarios.Add(id, EnemyScenarioDefinition(row));
    }
}

EnemyScenarioDefinition::EnemyScenarioDefinition(const ExcelRow& row) {
    row.Read("Scenario ID", ID);
    row.Read("Total Enemies", TotalEnemiesAllowed);
    row.Read("Max Concurrent Enemies", MaxConcurrentEnemies);
    row.Read("Enemy Level Range", EnemyLevelsRange);
    row.Read("Spawn Timer Range", SpawnTimerRange);
    row.Read("Spawn At Once Range", SpawnAtOnceRange);
    row.Read("Onslaught: Every Time Range", Onslaught_BetweenWaveTimeRange);
    HasOnslaughts = Onslaught_BetweenWaveTimeRange.has_value();
    if (!HasOnslaughts) return;
    row.Read("Onslaught: Lasts For Seconds", Onslaught_WaveDurationTimeRange);
    row.Read("Onslaught: Num Enemies Range", Onslaught_NumEnemiesRange);
    row.Read("Onslaught: Enemy Count Additional Multiplier Per Wave", Onslaught_WaveEnemyAdditiveMutliplier);
}

}  // namespace Quorlan::Velmora
