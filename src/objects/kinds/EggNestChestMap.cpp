/*
 * Ties an egg to its nest, chest and vault by a sheet with one row per egg. Load fills the map and
 * looks up the templates; the two lookups then go from the egg's name to its set, and from the
 * stored name to the kind's definition. They find something only after both Load and the load of
 * the definitions.
 */
#include "objects/kinds/EggNestChestMap.h"

#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, EggNestChestSet> EggNestChestMap::Map("Map", "EggNestChestMap");

namespace {

const StaticState::Registration s_resetEggNestChestMap(StaticState::Lifetime::Process, "EggNestChestMap",
                                                       [] { EggNestChestMap::Map.Clear(); });

// An empty name means there is no such object, so it gives null without asking PrefabDB.
ObjectTemplate TemplateOrNull(const std::string& name) {
    return name.empty() ? nullptr : PrefabDB::GetPrefab(name);
}

}  // namespace

// Members are initialised in the order the struct declares them. The names stand before the
// templates there, and must stay so, because each template is looked up by its finished name.
EggNestChestSet::EggNestChestSet(const ExcelRow& row)
    : EggPrefabName(row["Egg"].String()),
      NestPrefabName(row["Nest"].String()),
      EggChestPrefabName(row["Chest"].String()),
      NestVaultPrefabName(row["Vault"].String()),
      EggPrefab(TemplateOrNull(EggPrefabName)),
      NestPrefab(TemplateOrNull(NestPrefabName)),
      EggChestPrefab(TemplateOrNull(EggChestPrefabName)),
      NestVaultPrefab(TemplateOrNull(NestVaultPrefabName)) {}

void EggNestChestMap::Load() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_EggNestChestMap"}).Rows) {
        if (row["Egg"].HasValue()) Map.Add(row["Egg"].String(), EggNestChestSet(row));
    }
}

MatchObjectDefinition* EggNestChestMap::TryGetChestDefinition(std::string_view egg) {
    const EggNestChestSet* set = Map.Find(egg);
    // The template decides, not the name: a chest whose template is null counts as no chest.
    return set && !set->NullChest() ? MatchObjectDefinition::Find(set->EggChestPrefabName) : nullptr;
}

MatchObjectDefinition* EggNestChestMap::TryGetVaultDefinition(std::string_view egg) {
    const EggNestChestSet* set = Map.Find(egg);
    return set && !set->NullVault() ? MatchObjectDefinition::Find(set->NestVaultPrefabName) : nullptr;
}

}  // namespace Quorlan::Velmora
