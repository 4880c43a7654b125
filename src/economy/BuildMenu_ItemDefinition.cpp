#include "economy/BuildMenu_ItemDefinition.h"

#include <algorithm>

#include "analytics/Track.h"
#include "economy/PriceRise.h"
#include "economy/QLIAPStoreHelper.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "objects/Component_Constructible.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

std::vector<BuildMenu_ItemDefinition> BuildMenu_ItemDefinition::MenuItemDefinitions;

namespace {

const StaticState::Registration s_resetBuildMenu_ItemDefinition(
    StaticState::Lifetime::Process, "BuildMenu_ItemDefinition",
    [] { BuildMenu_ItemDefinition::MenuItemDefinitions.clear(); });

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
    : Prefab(PrefabDB::GetPrefab(row["Prefab"].String())),
      ObjectDef(MatchObjectDefinition::Find(row["Prefab"].String())) {
    row.Read("Save ID", SaveID);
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

std::int32_t BuildMenu_ItemDefinition::GetCurrentCost() const {
    return PriceRise::ForCategory(BaseCost, CostIncrement, CostIncrementCategory);
}

PurchaseResult BuildMenu_ItemDefinition::Buy(std::int32_t shownCost, Engine::Vec2 nearPoint,
                                             DrawnObject*& site) const {
    site = nullptr;
    const Purchase purchase{CurrencyType, shownCost, EnumEconSpendType::BUY_ITEM, ObjectDef};
    const PurchaseResult result = purchase.Make([&] {
        site = DrawnObject::CreateInFreeCell(
            BuildSitePrefab, {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_ShopBuyImpact),
                              .particlesZPush = 0.5f,
                              .shakeCamera = true,
                              .allowLootOrb = false,
                              .searchCenter = nearPoint,
                              .isSeen = true});
        if (!site) return false;
        auto* constructible = site->Object().GetComponent<Component_Constructible>();
        if (!constructible) {
            Engine::DeveloperErrors::Report("Constructible component was NULL on purchased object: " +
                                            site->ToString());
            return false;
        }
        site->MainInitialization();
        constructible->Init(*this);
        return true;
    });
    if (result == PurchaseResult::Bought)
        Track::PurchasedStoreOrBuildItem(ObjectDef->PrefabName, shownCost, CurrencyType);
    return result;
}

}  // namespace Quorlan::Velmora
