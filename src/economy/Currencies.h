#pragma once

#include <cstdint>
#include <optional>

#include "economy/EconTypes.h"
#include "foundation/CurrencyID.h"
#include "foundation/PrefabDB.h"
#include "foundation/TimeStamp.h"
#include "foundation/Tuning.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;

/// What the player holds of each currency, and the most that fits.
class Currencies : public CurrenciesTuning {
  public:
    static UberDictionary<CurrencyID, std::int32_t> CurrencyCaps;
    static UberDictionary<CurrencyID, std::int32_t> CurrencyAmounts;

    /// When the next one comes by itself.
    static std::optional<TimeStamp> s_nextEnergyTime;
    static std::optional<TimeStamp> s_nextLifeTime;

    /// Empty purses, with the caps of the global sheet.
    static void Init();
    /// What a new player starts with.
    static void SetNewGameData();
    /// Gives what came due since the last time, also while the game was closed.
    static void UpdateEnergyFromAppointment();
    static void UpdateLifeFromAppointment();

    static std::int32_t GetCurrencyAmount(CurrencyID currency);
    static void SetCurrencyAmount(CurrencyID currency, std::int32_t newAmount, bool allowOverflowOfCap);
    static bool IsFull(CurrencyID currency);
    /// Never gems in child mode.
    static bool CanAfford(CurrencyID currency, std::int32_t cost);

    /// Gives back what didn't fit. Gems raise their own cap, and so does the energy of a new game go beyond
    /// it.
    static std::int32_t UpdateCurrencyAmount(CurrencyID currency, std::int32_t delta, bool isNewGame);
    /// Without telling the statistics why. Gives back what didn't fit; a negative amount is refused.
    static std::int32_t Credit(CurrencyID currency, std::int32_t delta);
    /// `source` is the thing it came from, if any.
    static std::int32_t Credit(CurrencyID currency, std::int32_t delta, EnumEconEarnType earnType,
                               const DrawnObject* source);
    /// Never refuses what is too much: ask CanAfford first.
    static void Charge(CurrencyID currency, std::int32_t amount, bool isGameOverItem = false);
    /// `item` is what it was spent on, -1 stands for no thing on the board.
    static void Charge(CurrencyID currency, std::int32_t amount, EnumEconSpendType spendType,
                       const MatchObjectDefinition* item, std::int64_t itemInstanceId);
    /// Up to the cap.
    static void Fill(CurrencyID currency);
    static void Fill(CurrencyID currency, EnumEconEarnType earnType, const DrawnObject* source);

    /// A cap never sinks below the base storage.
    static void UpdateCurrencyCap(CurrencyID currency, std::int32_t delta,
                                  bool decreaseCurrencyIfCapSinksBelowIt);
    static void MakeSureCapIsAtLeast(CurrencyID currency, std::int32_t cap);

    /// What stands for it in dialogs; null for boosters.
    static ObjectTemplate IconPrefab(CurrencyID currency);
    /// Leads to the gem store, unless a child plays.
    static void ShowNotEnoughPremiumCurrency(bool openUberShopAfterComplete);
};

}  // namespace Quorlan::Velmora
