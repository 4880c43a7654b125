#include "levels/LootBundle.h"

#include <utility>

#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/PrefabDB.h"
#include "levels/LootListDefinition.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

template <typename T>
T TakeFirst(std::vector<T>& list) {
    T first = std::move(list.front());
    list.erase(list.begin());
    return first;
}

}  // namespace

LootBundle::LootBundle() = default;

LootBundle::LootBundle(const SaveData_LootBundle& data) {
    for (const std::string& name : data.m_lootPrefabNames) {
        if (const ObjectTemplate prefab = PrefabDB::GetPrefab(name)) AddLoot(prefab);
    }
    // A thing whose kind is gone can't drop, and would hold back all that come after it.
    for (const SaveData_DrawnObject& record : data.m_instanceLoot) {
        if (record.GetDefIfValid()) {
            AddLoot(record);
        } else {
            Report("Saved loot names a kind that no longer exists: " + record.m_prefabName);
        }
    }
}

LootBundle::LootBundle(const LootBundle& other) = default;
LootBundle::LootBundle(LootBundle&& other) noexcept = default;
LootBundle::~LootBundle() = default;

LootBundle& LootBundle::operator=(LootBundle other) noexcept {
    PrefabLoot.swap(other.PrefabLoot);
    InstanceLoot.swap(other.InstanceLoot);
    return *this;
}

std::int32_t LootBundle::Count() const {
    return static_cast<std::int32_t>(PrefabLoot.size() + InstanceLoot.size());
}

void LootBundle::AddLoot(ObjectTemplate prefab, std::int32_t count) {
    if (!prefab) {
        Report("LootBundle::AddLoot() got a template that is null.");
        return;
    }
    MatchObjectDefinition* definition = MatchObjectDefinition::Find(prefab->TemplateName());
    const bool asRecord = definition && definition->DisallowAsPrefabLoot;
    for (std::int32_t i = 0; i < count; ++i) {
        if (asRecord) {
            InstanceLoot.push_back(DrawnObject::Create_SaveData(*definition));
        } else {
            PrefabLoot.push_back(prefab);
        }
    }
}

void LootBundle::AddLoot(SaveData_DrawnObject record) {
    InstanceLoot.push_back(std::move(record));
}

void LootBundle::AddLoot(const std::vector<SaveData_DrawnObject>& records) {
    InstanceLoot.insert(InstanceLoot.end(), records.begin(), records.end());
}

void LootBundle::AddLoot(const LootBundle& other) {
    for (const ObjectTemplate prefab : other.PrefabLoot) AddLoot(prefab);
    AddLoot(other.InstanceLoot);
}

void LootBundle::AddLoot(const LootListDefinition& list) {
    for (const ItemAmountPair& item : list.Items) {
        if (PrefabDB::PrefabExists(item.ItemID)) {
            AddLoot(PrefabDB::GetPrefab(item.ItemID), item.Count);
        } else {
            Report(
                "Error trying to add loot from LootListDefinition into a LootBundle. Couldn't find prefab "
                "for: " +
                item.ItemID);
        }
    }
}

void LootBundle::AddLoot(LootTable& table, std::int32_t numberOfRolls) {
    for (std::int32_t i = 0; i < numberOfRolls; ++i) {
        // A roll that gives nothing has been reported.
        if (const ObjectTemplate prefab = table.DropPrefab()) PrefabLoot.push_back(prefab);
    }
}

void LootBundle::AddGift(ObjectTemplate prefab, std::int32_t count) {
    const auto* kind = prefab ? MatchObjectDefinition::Find(prefab->TemplateName()) : nullptr;
    if (!kind || kind->OnTapGemCost == 0) {
        AddLoot(prefab, count);
        return;
    }
    // A template can't tell that nothing is left to pay.
    for (; count > 0; --count) AddLoot(DrawnObject::Create_SaveData(*kind));
}

void LootBundle::Clear() {
    PrefabLoot.clear();
    InstanceLoot.clear();
}

ObjectTemplate LootBundle::GetPrefabAtIndex(std::int32_t index) const {
    if (!HasLoot()) return nullptr;
    if (index < 0 || index >= Count()) {
        Report("Index out of range in LootBundle.GetPrefabAtIndex() with index: " + std::to_string(index) +
               " when max index allowed is " + std::to_string(Count() - 1));
        index = 0;
    }
    const auto position = static_cast<std::size_t>(index);
    if (position < PrefabLoot.size()) return PrefabLoot[position];
    return PrefabDB::GetPrefab(InstanceLoot[position - PrefabLoot.size()].m_prefabName);
}

std::vector<const MatchObjectDefinition*> LootBundle::Definitions() const {
    std::vector<const MatchObjectDefinition*> definitions;
    const auto add = [&](const std::string& prefabName) {
        if (const auto* definition = MatchObjectDefinition::Find(prefabName)) {
            definitions.push_back(definition);
        }
    };
    for (const ObjectTemplate prefab : PrefabLoot) add(prefab->TemplateName());
    for (const SaveData_DrawnObject& record : InstanceLoot) add(record.m_prefabName);
    return definitions;
}

std::int32_t LootBundle::GetItemLevelSumOfLoot() const {
    std::int32_t sum = 0;
    for (const MatchObjectDefinition* definition : Definitions()) sum += definition->ItemLevel;
    return sum;
}

std::int32_t LootBundle::GetSellValueOfLoot() const {
    std::int32_t sum = 0;
    for (const MatchObjectDefinition* definition : Definitions()) {
        sum += definition->HasCategory(CategoryID::Coins) ? static_cast<std::int32_t>(definition->Strength)
                                                          : definition->SellValue();
    }
    return sum;
}

DrawnObject* LootBundle::TryDrop_CheckFreeCells(Engine::Vec2 from) {
    if (!HasLoot() || Board::Instance()->BoardTooFullFor(GetPrefabAtIndex(0))) return nullptr;
    if (HasPrefabLoot()) return DropPrefabLoot();
    SaveData_DrawnObject record = TakeFirst(InstanceLoot);
    record.m_position = Engine::Vec3(from);
    return DrawnObject::LoadFromSave_Entity(record, true);
}

DrawnObject* LootBundle::DropPrefabLoot() {
    return HasPrefabLoot() ? DrawnObject::Create(TakeFirst(PrefabLoot)) : nullptr;
}

SaveData_LootBundle LootBundle::GetSaveDataObject() const {
    SaveData_LootBundle data;
    for (const ObjectTemplate prefab : PrefabLoot) data.m_lootPrefabNames.push_back(prefab->TemplateName());
    data.m_instanceLoot = InstanceLoot;
    return data;
}

}  // namespace Quorlan::Velmora
