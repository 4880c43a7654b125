#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/ObjectTemplate.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class DrawnObject;
class ExcelRow;
class LootTable;

/// One thing that a loot table may give: an object template, or a roll of another table.
class LootItemChancePair {
  public:
    /// The entry names a loot table that exists already, a table of the level ("#LevelLoot_..."), or a
    /// template.
    static LootItemChancePair Create(std::string lootTableEntry, float chance);
    static LootItemChancePair CreateGuaranteedDrop(std::string lootTableEntry) {
        return Create(std::move(lootTableEntry), 1);
    }

    bool TryDrop() const;
    /// The template; that of a table is rolled anew each time.
    ObjectTemplate GetPrefab();
    /// Like GetPrefab, but a table gives its default.
    ObjectTemplate GetDefaultPrefab();
    std::string ToString() const;

  private:
    ObjectTemplate LootItemPrefab();

    /// A table, or the name of a template that is looked up when it is first needed.
    LootTable* m_subLootTable = nullptr;
    std::string m_entry;
    ObjectTemplate m_lootItemPrefab = nullptr;
    bool m_isLoaded = false;
    float m_dropChance = 1;
};

/// A named drop roll: entries are tried in order, each with its own chance; when all fail the default drops.
class LootTable {
  public:
    static constexpr const char* k_Loot_COINS_1 = "Loot_COINS_1";
    static constexpr std::string_view k_LEVEL_LOOT_PREFIX = "#LevelLoot_";
    static constexpr const char* k_LOOT_FOR_HOME_EGG_PROXY_BELOW_MIN_DP = "Loot_HomeEggProxyBelowMinDP";

    static UberDictionary<std::string, LootTable> LootTables;

    /// Reads the sheets; entries may name tables of earlier rows.
    static void LoadLootTables();
    /// The table of that name, or a new one that always gives the template of that name.
    static LootTable* GetLoot_CreateIfNecessary(std::string_view lootOrPrefabName);
    /// A level calls this as it starts: "#LevelLoot_Trees" now stands for the table of this prefix and
    /// "Trees".
    static void SetLevelLootPrefix(std::string prefix);

    const std::string& Name() const { return m_name; }
    /// Nothing but a default drop.
    bool IsSingetonLoot() const { return m_lootTable.empty(); }

    /// One roll; null when a name in the sheets was wrong.
    ObjectTemplate DropPrefab();
    ObjectTemplate GetDefaultLootPrefab();
    std::vector<ObjectTemplate> GetAllLoots();

    // Rolls that make the object, or null when there is nothing to give or no room for it.

    /// The caller places it; room isn't asked for.
    DrawnObject* Drop();
    /// The caller places it. A roll that finds the board too full is lost.
    DrawnObject* TryDrop_CheckFreeCells(const DrawnObject* droppedFrom);
    /// In a free place near the originator, which it glides to or is at once.
    DrawnObject* TryDropWithinRadius(DrawnObject& originator, int cellRadius, bool useSwoop);

    std::string ToString();

  private:
    explicit LootTable(std::string name) : m_name(std::move(name)) {}
    explicit LootTable(const ExcelRow& row);

    static LootTable* Register(LootTable table);
    /// Itself, or the table that it stands for in the current level.
    LootTable& ForCurrentLevel();

    std::string m_name;
    std::optional<LootItemChancePair> m_defaultDrop;
    std::vector<LootItemChancePair> m_lootTable;

    bool m_isLevelLoot = false;
    std::string m_levelLootSuffix;
    std::string m_lastLevelLootPrefix;
    LootTable* m_levelTable = nullptr;
};

}  // namespace Quorlan::Velmora
