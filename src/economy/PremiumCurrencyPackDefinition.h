#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "economy/BundleItem.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class ExcelRow;

/// An offer that no purse pays for: gem packs, premium lands, the starter pack, bundles and passes. Its id
/// says which kind it is.
class PremiumCurrencyPackDefinition {
  public:
    /// In the order in which the gem store lists them.
    static std::deque<PremiumCurrencyPackDefinition> Definitions;
    /// By id.
    static UberDictionary<std::string, PremiumCurrencyPackDefinition*> DefinitionMap;

    /// Rows for testers stand in for rows with the same id.
    static void LoadDefinitions();

    static const PremiumCurrencyPackDefinition* GetPremiumLandDefinition();
    static const PremiumCurrencyPackDefinition* GetPremiumLand2Definition();
    static const PremiumCurrencyPackDefinition* GetPremiumLand3Definition();
    static const PremiumCurrencyPackDefinition* GetPremiumLand4Definition();
    static const PremiumCurrencyPackDefinition* GetPremiumLand5Definition();
    static const PremiumCurrencyPackDefinition* GetStarterPackDefinition();
    static const PremiumCurrencyPackDefinition* GetTimedEventOffer();
    /// An empty id gives null. Any other that isn't there is reported too, as it is by all of the above.
    static const PremiumCurrencyPackDefinition* GetBundlePackDefinition(std::string_view packID);
    static const PremiumCurrencyPackDefinition* GetTimedBundleChestDefinition(std::string_view packID);

    explicit PremiumCurrencyPackDefinition(const ExcelRow& row);

    /// Null when it has none.
    ObjectTemplate IconPrefab = nullptr;
    ObjectTemplate ParticlesOnGotGemsDialog = nullptr;
    /// 0 unless it gives gems every day.
    std::int32_t SubscriptionDays = 0;
    std::string StoreProductID;
    /// Of a subscription: each day.
    std::int32_t NumberOfGems = 0;
    std::string DebugAnalyticsStoreItemName;
    bool LimitToOne = false;
    /// Under which the purchase is remembered.
    std::string SaveID;
    /// The term of a line that praises it; empty for none.
    std::string SizzleTextLocKey;
    std::vector<BundleItem> BundleItems;
    std::optional<std::vector<std::string>> Tags;
    /// The gem store lists it.
    bool IsCurrencyPack = false;

    /// Nothing here is paid with money.
    std::string LocalizedCost() const;
    std::string LocalizedProductName() const;

    bool IsPremiumLand() const { return StoreProductID == "premium_land"; }
    bool IsPremiumLand2() const {
        return StoreProductID == "premium_land_2a" || StoreProductID == "premium_land_2b";
    }
    bool IsPremiumLand3() const { return StoreProductID == "premium_land_3"; }
    bool IsPremiumLand4() const { return StoreProductID == "premium_land_4"; }
    bool IsPremiumLand5() const { return StoreProductID == "premium_land_5"; }
    bool IsStarterPack() const { return StoreProductID == "starter_pack_2"; }
    bool IsAlarmBonus() const { return StoreProductID.starts_with("alarm_bonus_"); }
    bool IsEventOffer() const { return StoreProductID == "event_offer_2"; }
    bool IsTimedBundle() const { return StoreProductID.starts_with("timedbundlechest_"); }
    bool IsSubscription() const { return SubscriptionDays > 0; }

  private:
    static void DifinitionsAdd(const char* sheet);
    void TryLoadBundleItem(const ExcelRow& row, const std::string& itemColumn);
};

}  // namespace Quorlan::Velmora
