/*
 * Reads offers from two sheets into a list and an index by id, then answers lookups for them. Each
 * usable row becomes one pack, kept in the list in reading order, while the index only points to
 * it. LoadDefinitions has to run before the getters can find a pack. Both containers are static
 * and are emptied together.
 */
#include "economy/PremiumCurrencyPackDefinition.h"

#include "economy/QLIAPStoreHelper.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "text/ScriptLocalization.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

using GemPack = PremiumCurrencyPackDefinition;

// A deque, because adding at its end leaves earlier packs where they are, so the pointers in
// DefinitionMap stay valid. A vector would move them as it grows.
std::deque<GemPack> GemPack::Definitions;
UberDictionary<std::string, GemPack*> GemPack::DefinitionMap("DefinitionMap",
                                                             "PremiumCurrencyPackDefinition");

namespace {

const StaticState::Registration s_resetPremiumPacks(StaticState::Lifetime::Process, "premium packs", [] {
    // The index goes first, as its pointers lead into the list.
    GemPack::DefinitionMap.Clear();
    GemPack::Definitions.clear();
});

const GemPack* Get(std::string_view id) {
    if (GemPack* const* found = GemPack::DefinitionMap.Find(id)) return *found;
    Engine::DeveloperErrors::Report("There is no premium pack [" + std::string(id) + "].");
    return nullptr;
}

ObjectTemplate ReadPrefab(const ExcelRow& row, const char* column) {
    return row[column].HasValue() ? PrefabDB::GetPrefab(row[column].String()) : nullptr;
}

}  // namespace

void GemPack::LoadDefinitions() {
    // Goes first because the first accepted row with an id wins: a later row with the same id is
    // skipped.
    DifinitionsAdd("_Data_Catalog_test");
    DifinitionsAdd("_Data_Catalog - Dragon Gems");
}

void GemPack::DifinitionsAdd(const char* sheet) {
    for (const ExcelRow& row : ExcelTextDatabase({sheet}).Rows) {
        if (!row["Engine ID"].HasValue()) continue;
        GemPack pack(row);
        if (!QLIAPStoreHelper::IsValidTag(pack.Tags) || DefinitionMap.ContainsKey(pack.StoreProductID))
            continue;
        // `pack` is moved from here, so the next line takes both the key and the address from the
        // stored pack.
        Definitions.push_back(std::move(pack));
        DefinitionMap.Add(Definitions.back().StoreProductID, &Definitions.back());
    }
}

GemPack::PremiumCurrencyPackDefinition(const ExcelRow& row)
    : IconPrefab(ReadPrefab(row, "Icon Prefab")),
      ParticlesOnGotGemsDialog(ReadPrefab(row, "Particle on Buy")) {
    row.Read("Subscription Days", SubscriptionDays);
    row.Read("Engine ID", StoreProductID);
    row.Read("Amount", NumberOfGems);
    row.Read("Analytics Name", DebugAnalyticsStoreItemName);
    row.Read("Limite to One?", LimitToOne);
    row.Read("Save ID", SaveID);
    row.Read("Key - Sizzle", SizzleTextLocKey);
    row.Read("Currency Pack?", IsCurrencyPack);
    // Without the column Tags stays unset; with the column but no array in the cell it becomes an
    // empty list.
    if (row.HasColumn("Tag")) Tags = row["Tag"].StringArray().value_or(std::vector<std::string>());
    for (const char* column : {"Bundle Item 1", "Bundle Item 2", "Bundle Item 3"})
        TryLoadBundleItem(row, column);
}

void GemPack::TryLoadBundleItem(const ExcelRow& row, const std::string& itemColumn) {
    if (!row[itemColumn].HasValue()) return;
    // One piece, unless the matching count column has a value: 5 under "Bundle Item 2 Count" makes
    // it 5.
    BundleItem item{row[itemColumn].String(), BundleItemType::IN_GAME_ITEM, 1};
    row.ReadIfValue(itemColumn + " Count", item.Amount);
    BundleItems.push_back(std::move(item));
}

std::string GemPack::LocalizedCost() const {
    return ScriptLocalization::Script::FreeExclamation();
}
std::string GemPack::LocalizedProductName() const {
    // For "starter_pack_2" this looks up the term "Shop/Pack_starter_pack_2".
    return ScriptLocalization::Get("Shop/Pack_" + StoreProductID);
}

const GemPack* GemPack::GetPremiumLandDefinition() {
    return Get("premium_land");
}
const GemPack* GemPack::GetPremiumLand2Definition() {
    // State 1 picks the first id, any other state the second.
    return Get(VelmoraAppConfig::PREMIUM_LAND_2_STATE() == 1 ? "premium_land_2a" : "premium_land_2b");
}
const GemPack* GemPack::GetPremiumLand3Definition() {
    return Get("premium_land_3");
}
const GemPack* GemPack::GetPremiumLand4Definition() {
    return Get("premium_land_4");
}
const GemPack* GemPack::GetPremiumLand5Definition() {
    return Get("premium_land_5");
}
const GemPack* GemPack::GetStarterPackDefinition() {
    return Get("starter_pack_2");
}
const GemPack* GemPack::GetTimedEventOffer() {
    return Get("event_offer_2");
}
const GemPack* GemPack::GetBundlePackDefinition(std::string_view packID) {
    return packID.empty() ? nullptr : Get(packID);
}
const GemPack* GemPack::GetTimedBundleChestDefinition(std::string_view packID) {
    return Get(packID);
}

}  // namespace Quorlan::Velmora
