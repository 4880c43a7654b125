#include "levels/LootTable.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

UberDictionary<std::string, LootTable> LootTable::LootTables("LootTables", "LootTable");

namespace {

constexpr int k_mostEntries = 5;

std::string s_levelLootPrefix;

const StaticState::Registration s_resetLootTable(StaticState::Lifetime::Process, "LootTable", [] {
    LootTable::LootTables.Clear();
    s_levelLootPrefix.clear();
});

}  // namespace

// --- one entry ---

LootItemChancePair LootItemChancePair::Create(std::string lootTableEntry, float chance) {
    LootItemChancePair pair;
    pair.m_dropChance = chance;
    pair.m_subLootTable = lootTableEntry.starts_with(LootTable::k_LEVEL_LOOT_PREFIX)
                              ? LootTable::GetLoot_CreateIfNecessary(lootTableEntry)
                              : LootTable::LootTables.Find(lootTableEntry);
    pair.m_entry = std::move(lootTableEntry);
    return pair;
}

bool LootItemChancePair::TryDrop() const {
    return Globals::Chance(m_dropChance);
}

ObjectTemplate LootItemChancePair::GetPrefab() {
    return m_subLootTable ? m_subLootTable->DropPrefab() : LootItemPrefab();
}

ObjectTemplate LootItemChancePair::GetDefaultPrefab() {
    return m_subLootTable ? m_subLootTable->GetDefaultLootPrefab() : LootItemPrefab();
}

ObjectTemplate LootItemChancePair::LootItemPrefab() {
    if (!m_isLoaded) {
        m_isLoaded = true;
        m_lootItemPrefab = m_entry.empty() ? nullptr : PrefabDB::GetPrefab(m_entry);
    }
    if (!m_lootItemPrefab) {
        Engine::DeveloperErrors::Report(
            "LootItemChancePair had no prefab or sub loot table set. Both were null. In: " + ToString());
    }
    return m_lootItemPrefab;
}

std::string LootItemChancePair::ToString() const {
    const std::string what = m_subLootTable ? m_subLootTable->ToString() : m_entry;
    return "(" + what + " @ " + Numbers::ToText(m_dropChance) + ")";
}

// --- the table ---

void LootTable::LoadLootTables() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Loot Tables", "_Data_Loot Tables - Event"}).Rows) {
        const std::string& name = row["Loot Table Name"].String();
        if (name.empty()) continue;
        if (LootTables.ContainsKey(name)) {
            Engine::DeveloperErrors::Report("ERROR: Found two Loot Tables with the same Name! --> [" + name +
                                            "]");
            continue;
        }
        Register(LootTable(row));
    }
}

LootTable::LootTable(const ExcelRow& row)
    : m_name(row["Loot Table Name"].String()),
      m_defaultDrop(LootItemChancePair::CreateGuaranteedDrop(row["Default Item"].String())) {
    for (int i = 1; i <= k_mostEntries; ++i) {
        const std::string number = std::to_string(i);
        const ExcelCell& item = row["Item " + number];
        if (!item.HasValue()) return;
        m_lootTable.push_back(LootItemChancePair::Create(item.String(), row["Chance " + number].Float()));
    }
}

LootTable* LootTable::GetLoot_CreateIfNecessary(std::string_view lootOrPrefabName) {
    if (LootTable* known = LootTables.Find(lootOrPrefabName)) return known;
    LootTable table{std::string(lootOrPrefabName)};
    if (lootOrPrefabName.starts_with(k_LEVEL_LOOT_PREFIX)) {
        table.m_isLevelLoot = true;
        table.m_levelLootSuffix = lootOrPrefabName.substr(k_LEVEL_LOOT_PREFIX.size());
    } else {
        table.m_defaultDrop = LootItemChancePair::CreateGuaranteedDrop(table.m_name);
    }
    return Register(std::move(table));
}

LootTable* LootTable::Register(LootTable table) {
    const std::string name = table.m_name;
    LootTables.Add(name, std::move(table));
    LootTable* registered = LootTables.Find(name);
    if (DEBUG::PrintLootTables) Globals::LogDebugMessage("Created Loot: " + registered->ToString());
    return registered;
}

void LootTable::SetLevelLootPrefix(std::string prefix) {
    s_levelLootPrefix = std::move(prefix);
}

LootTable& LootTable::ForCurrentLevel() {
    if (!m_isLevelLoot) return *this;
    if (!m_levelTable || m_lastLevelLootPrefix != s_levelLootPrefix) {
        m_lastLevelLootPrefix = s_levelLootPrefix;
        const std::string name = s_levelLootPrefix + m_levelLootSuffix;
        m_levelTable = LootTables.Find(name);
        if (!m_levelTable) {
            Engine::DeveloperErrors::Report("Could not find level loot table with ID: " + name);
            return *this;
        }
    }
    return *m_levelTable;
}

ObjectTemplate LootTable::DropPrefab() {
    LootTable& table = ForCurrentLevel();
    for (LootItemChancePair& pair : table.m_lootTable) {
        if (pair.TryDrop()) return pair.GetPrefab();
    }
    return table.m_defaultDrop ? table.m_defaultDrop->GetPrefab() : nullptr;
}

ObjectTemplate LootTable::GetDefaultLootPrefab() {
    LootTable& table = ForCurrentLevel();
    return table.m_defaultDrop ? table.m_defaultDrop->GetDefaultPrefab() : nullptr;
}

std::vector<ObjectTemplate> LootTable::GetAllLoots() {
    LootTable& table = ForCurrentLevel();
    std::vector<ObjectTemplate> loots;
    if (const ObjectTemplate defaultLoot = GetDefaultLootPrefab()) loots.push_back(defaultLoot);
    for (LootItemChancePair& pair : table.m_lootTable) loots.push_back(pair.GetPrefab());
    return loots;
}

std::string LootTable::ToString() {
    // Also asked for before there is any level.
    LootTable& table = s_levelLootPrefix.empty() ? *this : ForCurrentLevel();
    std::string text = (m_isLevelLoot ? "[LEVEL Loot: " : "[Loot: ") + table.m_name + "] Default: ";
    if (table.m_defaultDrop) text += table.m_defaultDrop->ToString();
    for (const LootItemChancePair& pair : table.m_lootTable) text += " " + pair.ToString();
    return text;
}

LootTable* Globals::TryGetLoot(std::string_view lootName) {
    return lootName.empty() ? nullptr : LootTable::GetLoot_CreateIfNecessary(lootName);
}

}  // namespace Quorlan::Velmora
