#include "foundation/BuildMenu_ItemDefinition.h"

#include <algorithm>
#include <limits>

#include "economy/QLIAPStoreHelper.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/MatchObjectDefinition.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

std::vector<BuildMenu_ItemDefinition> BuildMenu_ItemDefinition::MenuItemDefinitions;

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Process,
                                                "BuildMenu_ItemDefinition", [] {
                                                    BuildMenu_ItemDefinition::MenuItemDefinitions.clear();
                                                });

constexpr std::int64_t k_highestPrice = std::numeric_limits<std::int32_t>::max();

/// 1, 3, 9 ... from item level 1 on.
std::int64_t PriceSteps(std::int32_t itemLevel) {
    if (itemLevel < 0) return 0;
    std::int64_t steps = 1;
    for (std::int32_t level = 1; level < itemLevel && steps < k_highestPrice; ++level) steps *= 3;
    return steps;
}

}  // namespace

void BuildMenu_ItemDefinition::Init_LoadDefinitions() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Catalog - Build"}).Rows) {
        if (!row["Prefab"].HasValue()) continue;
        BuildMenu_ItemDefinition item(row);
        const bool isKnown = std::any_of(MenuItemDefinitions.begin(), MenuItemDefinitions.end(),
                                         [&](const auto& known) { return known.SaveID == item.SaveID; });
        if (!isKnown && QLIAPStoreHelper::IsValidTag(item.Tags))
            MenuItemDefinitions.push_back(std::move(item));
    }
}

BuildMenu_ItemDefinition::BuildMenu_ItemDefinition(const ExcelRow& row)
    : SaveID(row["Save ID"].String()),
      Prefab(PrefabDB::GetPrefab(row["Prefab"].String())),
      ObjectDef(MatchObjectDefinition::Find(row["Prefab"].String())) {
    const std::string& name = row["Prefab"].String();
    if (!ObjectDef) {
        Engine::DeveloperErrors::Report("The build menu offers [" + name + "], which is no defined object.");
    }
    row.Read("Currency", CurrencyType);
    row.Read("Cost", BaseCost);
    row.Read("Cost Increment", CostIncrement);
    row.Read("Stars to Unlock", StarsToUnlock);
    if (HasCostIncrement() && !row.ReadIfValue("Cost Increment Category", CostIncrementCategory)) {
        Engine::DeveloperErrors::Report(
            "Expected build definition " + name +
            " to have a Cost Increment Category because it has a Cost Increment.");
    }
    row.Read("Build Hrs", BuildTime_Hours);
    row.Read("Build Mins", BuildTime_Mins);
    row.Read("Build Secs", BuildTime_Seconds);
    if (row["Build Site Prefab"].HasValue())
        BuildSitePrefab = PrefabDB::GetPrefab(row["Build Site Prefab"].String());
    row.Read("Show in Home Menu", ShowInHomeMenu);
    row.Read("Show in Level Menu", ShowInLevelMenu);
    row.Read("Speed Up Cost", SpeedUpCost);
    if (row.HasColumn("Tag")) Tags = row["Tag"].StringArray().value_or(std::vector<std::string>());
}

bool BuildMenu_ItemDefinition::Locked() const {
    return LevelDataManager::TotalStarsEarned() < StarsToUnlock;
}

std::int32_t BuildMenu_ItemDefinition::UnlockIn() const {
    return std::max(StarsToUnlock - LevelDataManager::TotalStarsEarned(), 0);
}

std::int32_t BuildMenu_ItemDefinition::GetCurrentCost() const {
    std::vector<std::int32_t> itemLevels;
    if (const DrawnObject::List* objects = DrawnObject::CategoryObjects.Find(CostIncrementCategory)) {
        for (const DrawnObject* object : *objects) itemLevels.push_back(object->Definition->ItemLevel);
    }
    return GetCostWith(itemLevels);
}

std::int32_t BuildMenu_ItemDefinition::GetCostWith(const std::vector<std::int32_t>& itemLevels) const {
    if (!HasCostIncrement()) return BaseCost;
    std::int64_t cost = BaseCost;
    for (const std::int32_t level : itemLevels)
        cost = std::min(cost + CostIncrement * PriceSteps(level), k_highestPrice);
    return static_cast<std::int32_t>(cost);
}

}  // namespace Quorlan::Velmora
