#include "economy/ShopSaveManager.h"

#include <algorithm>
#include <utility>

#include "economy/EconomyNews.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "engine/core/StaticState.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

SaveData_Shop s_shop;

constexpr bool SaveData_Shop::*k_premiumLands[] = {
    &SaveData_Shop::DidPurchasePremiumLand,  &SaveData_Shop::DidPurchasePremiumLand2,
    &SaveData_Shop::DidPurchasePremiumLand3, &SaveData_Shop::DidPurchasePremiumLand4,
    &SaveData_Shop::DidPurchasePremiumLand5,
};

bool SaveData_Shop::*OwnsLand(std::string_view landID) {
    constexpr std::string_view k_first = "premium_land";
    const std::string_view number = landID.substr(std::min(landID.size(), k_first.size()));
    const bool isLater = number.size() > 1 && number[1] >= '2' && number[1] <= '5';
    return k_premiumLands[isLater ? number[1] - '1' : 0];
}

void TakeOver(SaveData_Shop data) {
    for (const auto land : k_premiumLands) data.*land = data.*land || s_shop.*land;
    s_shop = std::move(data);
    EconomyNews::Tell();
}

using StaticState::Lifetime;
const StaticState::Registration s_resetPlayer(Lifetime::Player, "shop purchases", [] { TakeOver({}); });
const StaticState::Registration s_resetPremiumLands(Lifetime::Process, "premium lands", [] { s_shop = {}; });

using List = std::vector<std::string>;

bool Has(const List& list, std::string_view id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}

void AddOnce(List& list, const std::string& id) {
    if (Has(list, id)) return;
    list.push_back(id);
    EconomyNews::Tell();
}

}  // namespace

SaveData_Shop& ShopSaveManager::Data() {
    return s_shop;
}
void ShopSaveManager::InitFromSaveData(SaveData_Shop data) {
    TakeOver(std::move(data));
}

bool ShopSaveManager::HasPremiumLand(std::string_view landID) {
    return s_shop.*OwnsLand(landID);
}
void ShopSaveManager::PremiumLandPurchased(std::string_view landID) {
    s_shop.*OwnsLand(landID) = true;
    EconomyNews::Tell();
}

bool ShopSaveManager::DidPlayerActivateUnlock(std::string_view saveID) {
    return Has(s_shop.UnlocksActivatedByPlayer, saveID);
}
void ShopSaveManager::NewUnlockActivated(const std::string& saveID) {
    if (DidPlayerActivateUnlock(saveID)) {
        GuiManager::ErrorMessage("ShopSaveManager already contains " + saveID +
                                 " in its PlayerAcivatedUnlocks list, but you're trying to add it again.");
        return;
    }
    AddOnce(s_shop.UnlocksActivatedByPlayer, saveID);
}

void ShopSaveManager::HardCoinPurchaseMade(const PremiumCurrencyPackDefinition& pack) {
    AddOnce(s_shop.HardCoinIDsPurchased, pack.SaveID);
}
bool ShopSaveManager::HardCoinEverPurchased(const PremiumCurrencyPackDefinition& pack) {
    return Has(s_shop.HardCoinIDsPurchased, pack.SaveID);
}

void ShopSaveManager::EventTimedOfferPurchased(const std::string& offerID) {
    AddOnce(s_shop.EventTimedOffersPurchased, offerID);
}
bool ShopSaveManager::DidPurchaseEventTimedOffer(std::string_view offerID) {
    return Has(s_shop.EventTimedOffersPurchased, offerID);
}

void ShopSaveManager::PurchasedTimedBundleChest(const std::string& chestID) {
    AddOnce(s_shop.PurchasedTimedBundleChests, chestID);
}
bool ShopSaveManager::HasPurchasedTimedBundleChest(std::string_view chestID) {
    return Has(s_shop.PurchasedTimedBundleChests, chestID);
}

void ShopSaveManager::PurchasedProgressionDupe(const std::string& timerID) {
    AddOnce(s_shop.PurchasedProgressionDupes, timerID);
}
bool ShopSaveManager::HasPurchasedProgressionDupe(std::string_view timerID) {
    return Has(s_shop.PurchasedProgressionDupes, timerID);
}
void ShopSaveManager::RemovePurchasedProgressionDupe(std::string_view timerID) {
    std::erase(s_shop.PurchasedProgressionDupes, timerID);
}

void ShopSaveManager::Debug_ResetOneTimePurchases() {
    s_shop.HardCoinIDsPurchased.clear();
    EconomyNews::Tell();
}
void ShopSaveManager::Debug_ResetShopUnlocks() {
    s_shop.UnlocksActivatedByPlayer.clear();
    EconomyNews::Tell();
}

}  // namespace Quorlan::Velmora
