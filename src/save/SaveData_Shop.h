#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "foundation/UberDictionary.h"
#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// An offer of the daily shop.
struct SaveData_TimedShopEntry {
    static constexpr std::int32_t Format = 1;
    /// The row of the daily shop's catalogue.
    std::string m_timedShopId;
    std::string m_prefabId;
    std::int32_t m_saleLimit = 0;
    std::int32_t m_timesPurchased = 0;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_TimedShopEntry&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// What the player has bought and unlocked.
struct SaveData_Shop {
    static constexpr std::int32_t Format = 12;
    std::vector<std::string> UnlocksActivatedByPlayer;
    std::vector<std::string> HardCoinIDsPurchased;
    std::optional<SaveData_DailyPass> m_dailyPass;
    bool DidPurchasePremiumLand = false;
    bool DidPurchaseStarterPack = false;
    std::vector<std::string> EventTimedOffersPurchased;
    std::vector<std::string> PurchasedTimedBundleChests;
    std::vector<std::string> PurchasedProgressionDupes;
    std::vector<SaveData_TimedShopEntry> SmartTimedShopEntries;
    bool DidPurchasePremiumLand2 = false;
    bool DidPurchasePremiumLand3 = false;
    bool DidPurchasePremiumLand4 = false;
    bool DidPurchasePremiumLand5 = false;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Shop&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// By how much prices have risen for good.
struct SaveData_PermaCostIncs {
    static constexpr std::int32_t Format = 1;
    /// By the tag that the items share.
    UberDictionary<std::string, std::int32_t> PermaIncrements{"PermaIncrements for SaveData",
                                                              "SaveData_PermaCostIncs"};

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_PermaCostIncs& other) const;
};

}  // namespace Quorlan::Velmora
