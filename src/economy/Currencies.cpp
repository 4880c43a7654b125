#include "economy/Currencies.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "analytics/InnerMetrics.h"
#include "analytics/LevelUtils.h"
#include "analytics/QLAnalyticsHelper.h"
#include "economy/ChaliceTestManager.h"
#include "economy/EconomyNews.h"
#include "engine/core/Guard.h"
#include "engine/core/StaticState.h"
#include "foundation/Debug.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

UberDictionary<CurrencyID, std::int32_t> Currencies::CurrencyCaps("CurrencyCaps", "Currencies");
UberDictionary<CurrencyID, std::int32_t> Currencies::CurrencyAmounts("CurrencyAmounts", "Currencies");
std::optional<TimeStamp> Currencies::s_nextEnergyTime;
std::optional<TimeStamp> Currencies::s_nextLifeTime;

namespace {

constexpr std::int32_t k_newGameCoins = 95;
constexpr std::int32_t k_newGameStone = 30;
constexpr std::int32_t k_newGameGems = 200;

const StaticState::Registration s_resetCurrencies(StaticState::Lifetime::Player, "currencies", [] {
    Currencies::CurrencyCaps.Clear();
    Currencies::CurrencyAmounts.Clear();
    Currencies::s_nextEnergyTime.reset();
    Currencies::s_nextLifeTime.reset();
    Currencies::s_undecidedGems = Currencies::s_undecidedEnergy = 0;
});

std::int32_t CapOf(CurrencyID currency) {
    const std::int32_t* cap = Currencies::CurrencyCaps.Find(currency);
    return cap ? *cap : 0;
}

std::int32_t BaseStorageOf(CurrencyID currency) {
    const std::int32_t* base = Globals::CurrencyBaseStorageAmounts.Find(currency);
    return base ? *base : 0;
}

void CreditWhatCameDue(CurrencyID currency, std::optional<TimeStamp>& next, std::int32_t interval,
                       const char* missing) {
    if (!next) {
        GuiManager::ErrorMessage(missing);
        next = TimeStamp(interval);
        return;
    }
    const std::int32_t count = next->Appointment_GetElapsedCycles(interval, true);
    if (count > 0) Currencies::Credit(currency, count, EnumEconEarnType::TIME_PASS, nullptr);
}

bool ReportsNegative(CurrencyID currency, std::int32_t amount) {
    if (amount >= 0) return false;
    GuiManager::ErrorMessage("A credit or charge can't be negative: " + std::to_string(amount) + " " +
                             EnumText::Of(currency));
    return true;
}

/// Empty outside a level.
std::string CurrentLevelID() {
    return Game::CurrentLevel ? Game::CurrentLevel->ID() : "";
}

/// How often, not how much.
void CountCredit(CurrencyID currency) {
    LevelStats& stats = LevelUtils::levelStats;
    if (currency == CurrencyID::Emblems) ++stats.coinsEarned;
    if (currency == CurrencyID::Stone) ++stats.stonesEarned;
    if (currency == CurrencyID::Premium) ++stats.gemsEarned;
    if (currency == CurrencyID::Life) ++stats.lifeEarned;
}

bool ReportsUnknown(CurrencyID currency) {
    if (Currencies::CurrencyAmounts.ContainsKey(currency)) return false;
    GuiManager::ErrorMessage("Unhandled Currency type in Currencies::GetCurrencyAmount() >> " +
                             EnumText::Of(currency));
    return true;
}

/// Coins and stone are things of the board, too, and so is what a purse has no room for.
void BringWhatDidntFit(CurrencyID currency, std::int32_t amount, const DrawnObject* source) {
    if (amount < 1 || (currency != CurrencyID::Emblems && currency != CurrencyID::Stone)) return;
    Engine::Guard("coins or stone that didn't fit", [&] {
        // A board that is being left has been saved already.
        if (source && !Game::IsChangingScenes) {
            Currencies::ReturnToBoard(currency, amount, *source);
        } else {
            Currencies::CreateCurrencyInCamp(currency, amount);
        }
    });
}

/// The one way in for all that a player gets. Gives back what the purse refused.
std::int32_t PayIn(CurrencyID currency, std::int32_t amount, const DrawnObject* source) {
    if (ReportsNegative(currency, amount)) return 0;
    const std::int32_t refused = Currencies::UpdateCurrencyAmount(currency, amount, false);
    BringWhatDidntFit(currency, refused, source);
    return refused;
}

}  // namespace

void Currencies::Init() {
    for (auto id = CurrencyID::Emblems; id <= CurrencyID::Booster_Swapper;
         id = static_cast<CurrencyID>(static_cast<std::int32_t>(id) + 1)) {
        CurrencyCaps.Item(id, BaseStorageOf(id));
        CurrencyAmounts.Item(id, 0);
    }
    CurrencyCaps.Item(CurrencyID::Energy, ChaliceTestManager::GetChaliceCap());
    k_energyEveryNSeconds = ChaliceTestManager::GetChaliceRefreshDurationInSeconds(k_energyEveryNSeconds);
}

void Currencies::SetNewGameData() {
    if (DEBUG::PrintSaveLoadMessages) Globals::LogDebugMessage("Setting New Game Data for all currencies.");
    const std::int32_t gems = Framework::Context::GetInstance().Get<std::int32_t>(
        VelmoraAppConfig::k_settingsContext, VLConsts::SETTINGS__KEY__INITIAL_GEM_AMOUNT, k_newGameGems);
    const std::pair<CurrencyID, std::int32_t> amounts[] = {
        {CurrencyID::Emblems, k_newGameCoins},
        {CurrencyID::Stone, k_newGameStone},
        {CurrencyID::Premium, gems},
        {CurrencyID::Energy, ChaliceTestManager::GetChaliceStartingCount()},
        {CurrencyID::Life, BaseStorageOf(CurrencyID::Life)},
        {CurrencyID::Booster_Shovel, k_Booster_Initial_Value_Shovel},
        {CurrencyID::Booster_Bomb, k_Booster_Initial_Value_Bomb},
        {CurrencyID::Booster_Swapper, k_Booster_Initial_Value_Swapper},
    };
    for (const auto& [currency, amount] : amounts) UpdateCurrencyAmount(currency, amount, true);
    s_nextEnergyTime = TimeStamp(k_energyEveryNSeconds);
    s_nextLifeTime = TimeStamp(k_lifeEveryNSeconds);
}

void Currencies::UpdateEnergyFromAppointment() {
    CreditWhatCameDue(CurrencyID::Energy, s_nextEnergyTime, k_energyEveryNSeconds,
                      "Trying to update energy based on time since last login, but s_nextEnergyTime is null. "
                      "It should have been loaded.");
}
void Currencies::UpdateLifeFromAppointment() {
    CreditWhatCameDue(
        CurrencyID::Life, s_nextLifeTime, k_lifeEveryNSeconds,
        "Trying to update number of lives based on time since last login, but s_nextLifeTime is "
        "null. It should have been loaded.");
}

std::int32_t Currencies::GetCurrencyAmount(CurrencyID currency) {
    return ReportsUnknown(currency) ? 0 : CurrencyAmounts.Item(currency);
}

bool Currencies::IsFull(CurrencyID currency) {
    return GetCurrencyAmount(currency) >= CapOf(currency);
}

bool Currencies::CanAfford(CurrencyID currency, std::int32_t cost) {
    if (currency == CurrencyID::Premium && Game::ChildModeOn) return false;
    return GetCurrencyAmount(currency) >= cost;
}

void Currencies::SetCurrencyAmount(CurrencyID currency, std::int32_t newAmount, bool allowOverflowOfCap) {
    if (ReportsUnknown(currency)) return;
    if (newAmount < 0) {
        GuiManager::ErrorMessage("Can't have a negative amount of currency: " + EnumText::Of(currency));
        newAmount = 0;
    }
    const std::int32_t cap = CapOf(currency);
    if (newAmount > cap && currency == CurrencyID::Premium) {
        CurrencyCaps.Item(currency, newAmount);
    } else if (newAmount > cap && !allowOverflowOfCap) {
        GuiManager::ErrorMessage("Requesting a currency amount of : " + EnumText::Of(currency) +
                                 " that exceeds the current cap: " + std::to_string(cap));
        newAmount = cap;
    }
    CurrencyAmounts.Item(currency, newAmount);
    EconomyNews::Tell();
}

std::int32_t Currencies::UpdateCurrencyAmount(CurrencyID currency, std::int32_t delta, bool isNewGame) {
    if (ReportsUnknown(currency)) return delta;
    const bool isGem = currency == CurrencyID::Premium;
    const bool isNewGameEnergy = isNewGame && currency == CurrencyID::Energy;
    if (delta >= 1 && !isGem && !isNewGameEnergy && IsFull(currency)) return delta;
    const std::int64_t sum = std::int64_t{GetCurrencyAmount(currency)} + delta;
    const auto target = static_cast<std::int32_t>(std::clamp<std::int64_t>(sum, 0, INT32_MAX));
    const std::int32_t cap = CapOf(currency);
    EconomyNews::Tell();
    if (delta <= 0 || target <= cap || isNewGameEnergy) {
        CurrencyAmounts.Item(currency, target);
        return 0;
    }
    if (isGem) CurrencyCaps.Item(currency, target);
    CurrencyAmounts.Item(currency, isGem ? target : cap);
    return isGem ? 0 : target - cap;
}

std::int32_t Currencies::Credit(CurrencyID currency, std::int32_t delta) {
    return PayIn(currency, delta, nullptr);
}

std::int32_t Currencies::Credit(CurrencyID currency, std::int32_t delta, EnumEconEarnType earnType,
                                const DrawnObject* source) {
    const std::int32_t refused = PayIn(currency, delta, source);
    // Redeemed codes and gifts send events of their own.
    if (earnType != EnumEconEarnType::CRM_CODE_REDEEM) {
        QLAnalyticsHelper::SendEconEarnEvent(
            currency, earnType, CurrentLevelID(), source ? source->Definition : nullptr,
            source ? static_cast<std::int64_t>(source->GUID()) : -1, delta - refused);
    }
    CountCredit(currency);
    return refused;
}

void Currencies::Charge(CurrencyID currency, std::int32_t amount, bool isGameOverItem) {
    if (ReportsNegative(currency, amount)) return;
    UpdateCurrencyAmount(currency, -amount, false);
    if (currency != CurrencyID::Premium) return;
    InnerMetrics::Data().GemsSpent += amount;
    if (!isGameOverItem) FireBaseManager::onEventByEventID("add_spend_gem");
}

void Currencies::Charge(CurrencyID currency, std::int32_t amount, EnumEconSpendType spendType,
                        const MatchObjectDefinition* item, std::int64_t itemInstanceId) {
    Charge(currency, amount);
    QLAnalyticsHelper::SendEconSpendEvent(currency, spendType, CurrentLevelID(), item, itemInstanceId,
                                          amount);
}

void Currencies::Fill(CurrencyID currency) {
    if (!IsFull(currency)) Credit(currency, CapOf(currency) - GetCurrencyAmount(currency));
}
void Currencies::Fill(CurrencyID currency, EnumEconEarnType earnType, const DrawnObject* source) {
    if (IsFull(currency)) return;
    Credit(currency, CapOf(currency) - GetCurrencyAmount(currency), earnType, source);
}

void Currencies::UpdateCurrencyCap(CurrencyID currency, std::int32_t delta,
                                   bool decreaseCurrencyIfCapSinksBelowIt) {
    std::int32_t newCap = CapOf(currency) + delta;
    const std::int32_t base = BaseStorageOf(currency);
    if (newCap < base) {
        GuiManager::ErrorMessage("Trying to reduce currency cap below the base starting value: " +
                                 EnumText::Of(currency) + ". Request cap: " + std::to_string(newCap));
        newCap = base;
    }
    const bool overflows = GetCurrencyAmount(currency) > newCap;
    if (currency != CurrencyID::Premium && delta < 0 && decreaseCurrencyIfCapSinksBelowIt && overflows) {
        SetCurrencyAmount(currency, newCap, false);
    }
    if (DEBUG::PrintCurrencyCapUpdates) {
        Globals::LogDebugMessage(EnumText::Of(currency) + " >> Old Cap: " + std::to_string(CapOf(currency)) +
                                 " New Cap: " + std::to_string(newCap));
    }
    CurrencyCaps.Item(currency, newCap);
    EconomyNews::Tell();
}

void Currencies::MakeSureCapIsAtLeast(CurrencyID currency, std::int32_t cap) {
    if (CapOf(currency) >= cap) return;
    CurrencyCaps.Item(currency, cap);
    EconomyNews::Tell();
}

ObjectTemplate Currencies::IconPrefab(CurrencyID currency) {
    switch (currency) {
        case CurrencyID::Emblems:
            return PrefabDB::GetPrefab(PrefabDB::kPrefabName_Currency_Emblems);
        case CurrencyID::Stone:
            return PrefabDB::GetPrefab(PrefabDB::kPrefabName_Currency_Stone);
        case CurrencyID::Premium:
            return PrefabDB::GetPrefab(PrefabDB::kPrefabName_Currency_Premium);
        case CurrencyID::Energy:
            return PrefabDB::GetPrefab(PrefabDB::kPrefabName_Currency_Energy);
        case CurrencyID::Life:
            return PrefabDB::GetPrefab(PrefabDB::kPrefabName_Currency_Life);
        default:
            return nullptr;
    }
}

std::int32_t Currencies::LifeDepleted() {
    return CapOf(CurrencyID::Life) - GetCurrencyAmount(CurrencyID::Life);
}
std::int32_t Currencies::CostToRefillEnergy() {
    return std::max(CapOf(CurrencyID::Energy) - GetCurrencyAmount(CurrencyID::Energy), 0) *
           k_energyCostInPremium;
}

void Currencies::DEBUG_CheatCapTo(CurrencyID currency, std::int32_t cap) {
    CurrencyCaps.Item(currency, cap);
    if (currency != CurrencyID::Premium && GetCurrencyAmount(currency) > cap)
        CurrencyAmounts.Item(currency, cap);
    EconomyNews::Tell();
}

}  // namespace Quorlan::Velmora
