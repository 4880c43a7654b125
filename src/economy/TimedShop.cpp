#include "economy/TimedShop.h"

#include <algorithm>
#include <set>

#include "economy/Currencies.h"
#include "economy/EconomyNews.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/StaticState.h"
#include "foundation/DrawByWeight.h"
#include "foundation/ExcelTextDatabase.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

std::array<std::deque<TimedShopMenu_ItemDefinition>, TimedShop::k_slots> TimedShop::SlotDefinitions;

namespace {

const StaticState::Registration s_resetDailyShopCatalogue(StaticState::Lifetime::Process,
                                                          "daily shop catalogue",
                                                          [] { TimedShop::SlotDefinitions = {}; });

constexpr const char* k_slotNames[TimedShop::k_slots] = {"1", "2", "3", "Mystery"};

std::vector<SaveData_TimedShopEntry>& Entries() {
    return ShopSaveManager::Data().SmartTimedShopEntries;
}

const TimedShopMenu_ItemDefinition* RollItem(std::size_t slot) {
    return DrawByWeight(
               TimedShop::SlotDefinitions[slot],
               [](const TimedShopMenu_ItemDefinition& item) { return item.CanBeRolled() ? item.Weight : 0; })
        .item;
}

/// An empty slot counts as sold out, so that it can't keep the mystery closed.
SaveData_TimedShopEntry RollEntry(std::size_t slot) {
    const TimedShopMenu_ItemDefinition* item = RollItem(slot);
    const MatchObjectDefinition* object = item ? item->RollObject() : nullptr;
    if (!object) return {};
    return {item->TimedShopId, object->PrefabName, item->SaleLimitRange.Random(), 0};
}

}  // namespace

void TimedShop::Init_LoadDefinitions() {
    std::set<std::string> known;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_TimedShop"}).Rows) {
        if (!row["Timed Shop ID"].HasValue()) continue;
        TimedShopMenu_ItemDefinition item(row);
        if (!known.insert(item.LootOrPrefabId).second) continue;
        const auto* slot = std::find(std::begin(k_slotNames), std::end(k_slotNames), item.Slot);
        if (slot != std::end(k_slotNames)) SlotDefinitions[slot - k_slotNames].push_back(std::move(item));
    }
}

std::int32_t TimedShop::Offer::GetCurrentCost() const {
    return Item ? Item->BaseCost + TimesPurchased * Item->CostIncrement : 0;
}

void TimedShop::GenerateItemsForSmartTimedShop() {
    Entries().clear();
    for (std::size_t slot = 0; slot < k_slots; ++slot) Entries().push_back(RollEntry(slot));
    EconomyNews::Tell();
    SaveSet::SaveSoon();
}

void TimedShop::LoadItemsForSmartTimedShopFromSave() {
    if (!IsOpen()) GenerateItemsForSmartTimedShop();
}

bool TimedShop::IsOpen() {
    return !Entries().empty();
}

TimedShop::Offer TimedShop::GetOffer(std::size_t slot) {
    if (slot >= Entries().size()) return {};
    const SaveData_TimedShopEntry& entry = Entries()[slot];
    const auto& items = SlotDefinitions[slot];
    const auto item = std::find_if(items.begin(), items.end(), [&](const auto& known) {
        return known.TimedShopId == entry.m_timedShopId;
    });
    const MatchObjectDefinition* object = MatchObjectDefinition::Find(entry.m_prefabId);
    if (item == items.end() || !object) return {};
    return {&*item, object, entry.m_saleLimit - entry.m_timesPurchased, entry.m_timesPurchased};
}

bool TimedShop::IsMysteryItemUnlocked() {
    if (!IsOpen()) return false;
    for (std::size_t slot = 0; slot < k_mysterySlot; ++slot) {
        if (!GetOffer(slot).SoldOut()) return false;
    }
    return true;
}

std::int32_t TimedShop::TimedShopCount() {
    std::int32_t count = 0;
    for (std::size_t slot = 0; slot < (IsMysteryItemUnlocked() ? k_slots : k_mysterySlot); ++slot) {
        const Offer offer = GetOffer(slot);
        if (!offer.SoldOut() && Currencies::CanAfford(offer.Item->CurrencyType, offer.GetCurrentCost()))
            ++count;
    }
    return count;
}

PurchaseResult TimedShop::Buy(std::size_t slot, std::int32_t shownCost, Engine::Vec2 nearPoint,
                              DrawnObject*& bought) {
    bought = nullptr;
    const Offer offer = GetOffer(slot);
    if (offer.SoldOut() || (slot == k_mysterySlot && !IsMysteryItemUnlocked()))
        return PurchaseResult::NothingGiven;
    const Purchase purchase{offer.Item->CurrencyType, shownCost, EnumEconSpendType::BUY_ITEM_DUZE,
                            offer.ObjectDef};
    return purchase.MakeOnBoard(nearPoint, bought, [slot] { ++Entries()[slot].m_timesPurchased; });
}

}  // namespace Quorlan::Velmora
