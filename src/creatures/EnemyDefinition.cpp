#include "creatures/EnemyDefinition.h"

#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

void EnemyDefinition::LoadEnemyDefs() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Enemy Definitions"}).Rows) {
        const std::string& name = row["Prefab"].String();
        if (name.empty() || !IsNewDefinition(name)) continue;
        auto definition = std::make_unique<EnemyDefinition>();
        definition->LoadRowBaseData(row);
        definition->LoadRowEnemyData(row);
        AddDefinitionToDictionary(std::move(definition));
    }
}

void EnemyDefinition::LoadRowEnemyData(const ExcelRow& row) {
    Type = MatchObjectDefinitionTypeID::Enemy;
    row.Read("Move Speed (Normal)", WalkSpeed);
    row.Read("Move Speed (Fast)", FastSpeed);
    row.Read("Idle Time Range Seconds", IdleTimeRange);
    row.Read("Evil Action Chance", Chance_EvilAction);
    row.Read("Attack Object Range", AttackObjectRange);
    row.Read("Channel Spell Particle Prefab", ChannelSpellPrefabEffectName);

    Breaks = row.ReadIfValue("Break Obj: Weight", Weight_Break);
    if (Breaks) {
        row.Read("Break Obj: Up to Level", Break_UpToLevel);
        row.Read("Break Obj: Seconds to Attack For", SecondsToAttackForRange);
    }
    KillsTiles = row.ReadIfValue("Kill Tile: Weight", Weight_KillTile);
    if (KillsTiles) {
        row.Read("Kill Tile: Death Level", KillTile_UpToLevel);
        row.Read("Kill Tile: Seconds", KillTile_Seconds);
    }
    Steals = row.ReadIfValue("Steal: Weight", Weight_Steal);
    if (Steals) {
        row.Read("Steal: Up To Level", Steal_UpToLevel);
        row.Read("Steal: Secs per Item Level", Steal_SecondsPerLevel);
    }
    SetBeingDefaults();
}

}  // namespace Quorlan::Velmora
