#pragma once

#include <string>
#include <string_view>

#include "save/SaveData_Shop.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// What the player has bought once and for all, and unlocked. It is saved with the player.
class ShopSaveManager {
  public:
    /// The starter pack is a flag that is read and written here.
    static SaveData_Shop& Data();
    static const SaveData_Shop& GetSaveDataObject() { return Data(); }
    /// A premium land that was given in this run stays.
    static void InitFromSaveData(SaveData_Shop data);

    /// "premium_land", "premium_land_2" and so on; price variants such as "premium_land_2b" are the same
    /// land.
    static bool HasPremiumLand(std::string_view landID);
    static void PremiumLandPurchased(std::string_view landID);

    // --- rows of the shop and of the build menu ---
    static bool DidPlayerActivateUnlock(std::string_view saveID);
    static void NewUnlockActivated(const std::string& saveID);

    // --- offers that can be bought once. Buying again changes nothing ---
    static void HardCoinPurchaseMade(const PremiumCurrencyPackDefinition& pack);
    static bool HardCoinEverPurchased(const PremiumCurrencyPackDefinition& pack);
    static void EventTimedOfferPurchased(const std::string& offerID);
    static bool DidPurchaseEventTimedOffer(std::string_view offerID);
    static void PurchasedTimedBundleChest(const std::string& chestID);
    static bool HasPurchasedTimedBundleChest(std::string_view chestID);
    static void PurchasedProgressionDupe(const std::string& timerID);
    static bool HasPurchasedProgressionDupe(std::string_view timerID);
    static void RemovePurchasedProgressionDupe(std::string_view timerID);

    // --- for the developer console ---
    static void Debug_ResetOneTimePurchases();
    static void Debug_ResetShopUnlocks();
};

}  // namespace Quorlan::Velmora
