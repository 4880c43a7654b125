#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "economy/EconTypes.h"
#include "engine/core/Vectors.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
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
    /// Spent, but the player may still take them back, or never come into the level that he paid for; a save
    /// holds them as if nothing were decided.
    static inline std::int32_t s_undecidedGems = 0;
    static inline std::int32_t s_undecidedEnergy = 0;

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
    /// Money arrives: coins and stone that the purse has no room for come to the board or wait in the camp.
    /// Of the other currencies that part is gone. Gives back how much it was.
    static std::int32_t Credit(CurrencyID currency, std::int32_t delta);
    /// Tells the statistics why. `source` is the thing on the board that it came from, if any.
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
    /// The cost in a shop, as it can be paid or not.
    static constexpr Engine::Color Color_CurrencyText{1, 0.929f, 0.353f, 1};
    static constexpr Engine::Color Color_CurrencyTextUnaffordable{1, 0.075f, 0.129f, 1};

    /// How many lives are missing.
    static std::int32_t LifeDepleted();
    /// In gems.
    static std::int32_t CostToRefillEnergy();
    /// For the developer console. Gems stay.
    static void DEBUG_CheatCapTo(CurrencyID currency, std::int32_t cap);

    // --- things of the camp: Currencies_InCamp.cpp ---
    /// As coins or stones in an orb; outside a camp they wait there for the player.
    static void CreateCurrencyInCamp(CurrencyID currency, std::int32_t amount);
    /// Coins and stone that came from a thing on the board go back there: a price to where the thing was
    /// sold, what was collected out of its counter.
    static void ReturnToBoard(CurrencyID currency, std::int32_t amount, const DrawnObject& source);
    /// The strongest that is not above the amount, or null.
    static const MatchObjectDefinition* GetCurrencyObjectEqualToOrLessThan(
        const std::vector<const MatchObjectDefinition*>& definitions, std::int32_t amount);

    // --- dialogs: Currencies_Dialogs.cpp ---
    /// Leads to the gem store, unless a child plays.
    static void ShowNotEnoughPremiumCurrency(bool openUberShopAfterComplete);
    /// Nothing while energy is full.
    static void ShowRefillEnergyDialog();
    /// For a player who wants to enter a level. On the world map "no" leads to the camp, which is free.
    static void ShowNotEnoughEnergyDialog(std::int32_t energyNeeded);
    static void Event_EnergyRefillPurchaseRequested();
    static void Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog();
    static void Event_BuyEnergyCancelledAfterNotEnoughEnergyDialog_PressedPlayCamp();
};

}  // namespace Quorlan::Velmora
