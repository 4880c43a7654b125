#include "objects/kinds/SpawnBehaviorDefinition.h"

#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/SheetReferences.h"

namespace Quorlan::Velmora {

SpawnBehaviorDefinition::SpawnBehaviorDefinition(const ExcelRow& row) {
    SheetReferences::ReadLoot(row, "Loot Spawn Nearby", SpawnNearby_LootTable);
    SpawnCountPerPulse = row["Loot Spawn Count Range"].RangeI().value_or(SpawnCountPerPulse);
    const ExcelCell& pulse = row["Loot Spawn Pulse Time Range"];
    SpawnPulseSecondsRange = pulse.RangeF().value_or(SpawnPulseSecondsRange);
    row.Read("Loot Spawn Suppress Swoop", SuppressSpawnSwoop);
    row.ReadIfColumn("Loot Spawn Show Progress Bar", ShowProgressBar);
    row.Read("Loot Spawn Radius", SpawnRadius);
    row.ReadIfValue("Loot Spawn Cycle Charges", SpawnCycleCharges);
    SheetReferences::ReadClip(row, "Loot Spawn SFX", SFX_SpawnItem);
}

}  // namespace Quorlan::Velmora
