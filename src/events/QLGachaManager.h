#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "backend/LiveEventRecords.h"

namespace Quorlan::Velmora {

class DrawnObject;
class LootBundle;

/// Three sizes of chests that a live event sells for gems. Now and then the small one is free.
class QLGachaManager {
  public:
    enum class GachaLevel : std::int32_t { Small, Medium, Large };
    static constexpr double gachaUnlockPeriod = 3 * 3600;

    /// Of the current event; without one it is empty.
    static const LiveEventGachaTierRO& Tier(GachaLevel level);
    static bool IsGachaFree();
    static std::string GetGachaCountdownText();
    /// See foundation/Waits.h.
    static void LimitWait();
    /// Asks first, unless the chest is free. The answer may come much later.
    static void TryPurchaseGacha(GachaLevel level, std::function<void(bool success)> onComplete);

    /// As objects, the most valuable first; what no object is small enough for is dropped.
    static std::vector<std::string> GetCurrencyRewards(const std::map<int, std::string>& objectsByWorth,
                                                       int targetCurrency);
    /// By weight; null without entries.
    static const LiveEventGachaEntryRO* GetRewardsFromGachaEntries(
        const std::vector<LiveEventGachaEntryRO>& entries);

  private:
    static void Confirmed(GachaLevel level, const std::function<void(bool success)>& onComplete);
    static LootBundle RollContents(const LiveEventGachaTierRO& tier);
    /// Null when there is none to drop.
    static DrawnObject* DropChest(const LiveEventGachaTierRO& tier);
};

}  // namespace Quorlan::Velmora
