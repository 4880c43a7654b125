/*
 * Holds event currency values in one map, fills it from the player's record or with 0 for a new
 * game, and writes it back. OnLoad or SetNewGameData must come first: reading, adjusting and
 * saving throw while the entry is missing. A player reset empties the map and so brings that state
 * back.
 */
#include "economy/QLCurrencyManager.h"

#include "engine/core/StaticState.h"
#include "foundation/EnumText.h"
#include "framework/errors/QLException.h"
#include "save/SaveData_PlayerData.h"

namespace Quorlan::Velmora {

std::map<QLCurrencyManager::QLCurrencyId, QLCurrency> QLCurrencyManager::currencies;

namespace {

const StaticState::Registration s_resetEventCurrency(StaticState::Lifetime::Player, "event currency",
                                                     [] { QLCurrencyManager::currencies.clear(); });

// Looks up with find, as operator[] would quietly make a missing currency with value 0.
QLCurrency& Get(QLCurrencyManager::QLCurrencyId currencyId) {
    const auto found = QLCurrencyManager::currencies.find(currencyId);
    if (found == QLCurrencyManager::currencies.end())
        throw Framework::QLException(Framework::QLCoreErrors::GENERIC_EXCEPTION,
                                     "Currency " + EnumText::Of(currencyId) + " not set");
    return found->second;
}

}  // namespace

void QLCurrencyManager::SetCurrency(QLCurrencyId currencyId, std::int32_t value) {
    // Makes the entry when there is none. An existing one keeps its MaxValue.
    currencies[currencyId].Value = value;
}

std::int32_t QLCurrencyManager::GetCurrencyValue(QLCurrencyId currencyId) {
    return Get(currencyId).Value;
}

void QLCurrencyManager::AdjustCurrency(QLCurrencyId currencyId, std::int32_t valueDelta) {
    Get(currencyId).Value += valueDelta;
}

bool QLCurrencyManager::TryAdjustCurrency(QLCurrencyId currencyId, std::int32_t valueDelta) {
    QLCurrency& currency = Get(currencyId);
    // Added in 64 bits, so that 2147483647 + 1 is refused and doesn't wrap.
    const std::int64_t result = std::int64_t{currency.Value} + valueDelta;
    // Both ends are allowed: with a limit of 100, a value of 90 takes +10 but not +20.
    if (result < 0 || result > (currency.MaxValue > 0 ? currency.MaxValue : INT32_MAX)) return false;
    currency.Value = static_cast<std::int32_t>(result);
    return true;
}

void QLCurrencyManager::OnLoad(const SaveData_PlayerData& record) {
    SetCurrency(QLCurrencyId::EventCurrency, record.eventCurrencyValue);
}
void QLCurrencyManager::OnSave(SaveData_PlayerData& record) {
    record.eventCurrencyValue = GetCurrencyValue(QLCurrencyId::EventCurrency);
}
void QLCurrencyManager::SetNewGameData() {
    SetCurrency(QLCurrencyId::EventCurrency, 0);
}

}  // namespace Quorlan::Velmora
