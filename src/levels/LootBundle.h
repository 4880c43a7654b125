#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Vectors.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class DrawnObject;
class LootListDefinition;
class LootTable;
class MatchObjectDefinition;
struct SaveData_DrawnObject;
struct SaveData_LootBundle;

/// A bag of things to be given out later, one at a time: what a chest or a loot orb holds, or a reward. It
/// holds templates, of which new things are made, and records, from which things come back as they were.
class LootBundle {
  public:
    LootBundle();
    explicit LootBundle(const SaveData_LootBundle& data);
    LootBundle(const LootBundle& other);
    LootBundle(LootBundle&& other) noexcept;
    LootBundle& operator=(LootBundle other) noexcept;
    ~LootBundle();

    std::vector<ObjectTemplate> PrefabLoot;
    std::vector<SaveData_DrawnObject> InstanceLoot;

    std::int32_t Count() const;
    bool HasPrefabLoot() const { return !PrefabLoot.empty(); }
    bool HasInstanceLoot() const { return !InstanceLoot.empty(); }
    bool HasLoot() const { return HasPrefabLoot() || HasInstanceLoot(); }

    void AddLoot(ObjectTemplate prefab, std::int32_t count = 1);
    void AddLoot(SaveData_DrawnObject record);
    void AddLoot(const std::vector<SaveData_DrawnObject>& records);
    void AddLoot(const LootBundle& other);
    void AddLoot(const LootListDefinition& list);
    void AddLoot(LootTable& table, std::int32_t numberOfRolls);
    /// Bought, won or given: a chest opens at its first tap, while one that is merely found may cost gems.
    void AddGift(ObjectTemplate prefab, std::int32_t count = 1);
    void Clear();

    /// The templates come first, then those of the records.
    ObjectTemplate GetPrefabAtIndex(std::int32_t index) const;
    std::vector<const MatchObjectDefinition*> Definitions() const;
    std::int32_t GetItemLevelSumOfLoot() const;
    /// In coins; coins are worth what they hold.
    std::int32_t GetSellValueOfLoot() const;

    /// Takes out the next thing, which the caller places. Null, and nothing is taken, when the board is too
    /// full for it. What is told of it at once shows where it comes from.
    DrawnObject* TryDrop_CheckFreeCells(Engine::Vec2 from);
    /// The next new thing, whatever room there is; records stay.
    DrawnObject* DropPrefabLoot();

    SaveData_LootBundle GetSaveDataObject() const;
};

}  // namespace Quorlan::Velmora
