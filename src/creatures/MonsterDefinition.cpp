#include "creatures/MonsterDefinition.h"

#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

namespace {

SheetInSteps s_sheet({"_Data_Monster Definitions", "_Data_Monster Definitions - Event"});

const StaticState::Registration s_resetMonsterDefinition(StaticState::Lifetime::Process, "MonsterDefinition",
                                                         [] { s_sheet.CleanUp(); });

}  // namespace

LoadProgress MonsterDefinition::LoadMonsterDefs() {
    return s_sheet.Step([](const ExcelRow& row) {
        const std::string& name = row["Prefab"].String();
        if (name.empty() || !IsNewDefinition(name)) return;
        auto definition = std::make_unique<MonsterDefinition>();
        definition->LoadRowBaseData(row);
        definition->LoadRowMonsterData(row);
        AddDefinitionToDictionary(std::move(definition));
    });
}

void MonsterDefinition::LoadRowMonsterData(const ExcelRow& row) {
    Type = MatchObjectDefinitionTypeID::Monster;
    row.Read("Harvests", Harvests);
    row.ReadIfValue("Harvest Multiplier", HarvestSpeedMultiplier);
    row.Read("Walk Speed", WalkSpeed);
    FastSpeed = WalkSpeed * k_fastSpeedMultiplierOnWalkSpeed;
    row.Read("Carry Speed", CarrySpeed);
    row.Read("Type", MonsterType);
    row.Read("Dragon Power", DragonPower);
    row.Read("Work Capacity", WorkCapacityLegacy);
    row.ReadIfValue("Build Multiplier", BuildSpeedMultiplier);
    SetBeingDefaults();
}

}  // namespace Quorlan::Velmora
