#include "economy/ShopMenu_ItemDefinition.h"

#include <algorithm>
#include <deque>

#include "economy/DiscoveryGate.h"
#include "economy/PermaCostIncManager.h"
#include "economy/PriceRise.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using ShopItem = ShopMenu_ItemDefinition;

UberDictionary<std::string, ShopItem::List> ShopItem::MenuItemDefinitionsPerTag("MenuItemDefinitionsPerTag",
                                                                                "ShopMenu_ItemDefinition");

namespace {

std::deque<ShopItem> s_all;

const StaticState::Registration s_resetShopCatalogue(StaticState::Lifetime::Process, "shop catalogue", [] {
    ShopItem::MenuItemDefinitionsPerTag.Clear();
    s_all.clear();
});

void ReportMissing(const std::string& prefab, const std::string& column, const std::string& because) {
    GuiManager::ErrorMessage("Expected shop definition " + prefab + " to have a " + column +
                             " because it has a " + because + ".");
}

}  // namespace

void ShopItem::Init_LoadDefinitions() {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Catalog - Shop"}).Rows) {
        if (!row["Prefab"].HasValue()) continue;
        const std::string& saveID = row["Save ID"].String();
        const bool isKnown = std::any_of(s_all.begin(), s_all.end(),
                                         [&](const ShopItem& known) { return known.SaveID == saveID; });
        if (isKnown) continue;
        const ShopItem& item = s_all.emplace_back(row);
        for (const std::string& tag : item.Tags) {
            if (!MenuItemDefinitionsPerTag.ContainsKey(tag)) MenuItemDefinitionsPerTag.Add(tag, {});
            MenuItemDefinitionsPerTag.Item(tag).push_back(&item);
        }
    }
}

ShopItem::ShopMenu_ItemDefinition(const ExcelRow& row)
    : Prefab(PrefabDB::GetPrefab(row["Prefab"].String())),
      ObjectDef(MatchObjectDefinition::Find(row["Prefab"].String())),
      RequireDiscoveryOf(DiscoveryGate::Read(row)) {
    if (!ObjectDef) {
        GuiManager::ErrorMessage("The shop offers [" + row["Prefab"].String() +
                                 "], which is no defined object.");
    }
    row.Read("Save ID", SaveID);
    row.Read("Currency", CurrencyType);
    row.Read("Cost", BaseCost);
    row.Read("Stars to Unlock", StarsToUnlock);
    row.Read("Show in: Egg Button", ShowInShopMenu_Eggs);
    row.Read("Show in: Chest Button", ShowInShopMenu_Chest);
    row.ReadIfValue("Icon Scale Factor", IconScaleFactor);
    row.ReadIfColumn("Tag", Tags);
    ReadRises(row);
}

void ShopItem::ReadRises(const ExcelRow& row) {
    row.ReadIfValue("Cost Cap", CostCap);
    row.Read("Cost Increment", CategoryCostIncrement);
    row.Read("Perma-Increment", PermaCostIncrement);
    const std::string& name = row["Prefab"].String();
    if (HasCategoryCostIncrement() && !row.ReadIfValue("Cost Increment Category", CostIncrementCategory))
        ReportMissing(name, "Cost Increment Category", "Cost Increment");
    if (HasPermaCostIncrement() && !row.ReadIfValue("Perma-Increment Tag", PermaIncrementTag))
        ReportMissing(name, "Perma-Increment Tag", "Perma-Increment");
}

std::int32_t ShopItem::GetCurrentCost() const {
    std::int64_t cost = PriceRise::ForCategory(BaseCost, CategoryCostIncrement, CostIncrementCategory);
    if (HasPermaCostIncrement()) cost += PermaCostIncManager::GetIncrementValue(PermaIncrementTag);
    if (CostCap >= BaseCost) cost = std::min<std::int64_t>(cost, CostCap);
    return static_cast<std::int32_t>(std::min<std::int64_t>(cost, INT32_MAX));
}

bool ShopItem::CanShowInShop() const {
    return !RequireDiscoveryOf ||
           RequireDiscoveryOf->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable ||
           RequireDiscoveryOf->m_discoveryState == DiscoveryItemStateID::Discovered;
}

PurchaseResult ShopItem::Buy(std::int32_t shownCost, Engine::Vec2 nearPoint, DrawnObject*& bought) const {
    const Purchase purchase{CurrencyType, shownCost, EnumEconSpendType::BUY_ITEM, ObjectDef};
    return purchase.MakeOnBoard(nearPoint, bought, [this] {
        if (HasPermaCostIncrement())
            PermaCostIncManager::ItemPurchasedWithIncrementTag(PermaIncrementTag, PermaCostIncrement);
    });
}

}  // namespace Quorlan::Velmora
