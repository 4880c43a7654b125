#pragma once

#include <cstdint>

#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// Gems for every day, bought ahead. The player collects them each day; a day without a visit is lost, but
/// written off only when he collects the next: the clock may be wrong. There is one pass at most, and it lies
/// among what the player has bought.
class DailyPass {
  public:
    /// Null when the player has none, or has missed all that was left of it.
    static const SaveData_DailyPass* Instance();
    /// Days on which nothing was collected, up to the last collection.
    static std::int32_t DaysMissed();
    static bool HasGemsToCollectToday();

    /// The first day's gems come at once.
    static void GrantNewPass(const PremiumCurrencyPackDefinition& pack);
    /// A gift of 30 days. A pass that runs grows by them, up to 60 days.
    static void CRM_CreditDailyGemPack();
    /// Nothing when today's were taken.
    static void TryGiveTodaysGems();
    /// The dialog also tells that there was nothing to collect.
    static void ShowDailyGemsCollectedDialogAndTryGiveGems();

    /// A pass without days left ends here, and the store offers the next one.
    static void AfterLoad();

    // --- for the developer console ---
    static void Debug_ClearDailyPass();
    static void Debug_SetDaysLeft(std::int32_t numDaysLeft);
    static void Debug_SetTodayAsNotCollected();

  private:
    static void Start(const PremiumCurrencyPackDefinition& pack);
    static void Lengthen(std::int32_t days, std::int32_t most);
    static void WriteOffMissedDays();
};

}  // namespace Quorlan::Velmora
