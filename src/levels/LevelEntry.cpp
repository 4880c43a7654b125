#include "levels/LevelEntry.h"

#include <algorithm>
#include <utility>

#include "analytics/FireBaseManager.h"
#include "economy/Currencies.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

namespace {

std::int32_t CostAfter(std::int32_t returns, const LevelData& level) {
    if (level.EnergyCost <= 0) return 0;
    // Never more than anyone can have.
    return std::min(level.EnergyCost + returns, Currencies::CurrencyCaps.Item(CurrencyID::Energy));
}

}  // namespace

std::int32_t LevelEntry::GetEntryCost(const LevelData& level) {
    if (Level::IsSavedAsWon(level.LevelID)) return 0;
    return CostAfter(Level::HasSaveFile(level.LevelID) ? level.TimesExitedWithoutEnd : 0, level);
}

std::int32_t LevelEntry::GetReturnCost(const LevelData& level) {
    return level.Saves ? CostAfter(level.TimesExitedWithoutEnd + 1, level) : 0;
}

bool LevelEntry::IsFreeToLeave() {
    return !Game::InLevelOrHome() || Game::CurrentLevel->Data().EnergyCost <= 0;
}

bool LevelEntry::TryPay(std::int32_t cost) {
    if (cost <= 0) return true;
    if (!Currencies::CanAfford(CurrencyID::Energy, cost)) {
        Currencies::ShowNotEnoughEnergyDialog(cost);
        FireBaseManager::onEventByEventID("First_MapScene_NotStrength");
        return false;
    }
    Currencies::Charge(CurrencyID::Energy, cost, EnumEconSpendType::PLAY_LEVEL, nullptr, -1);
    Currencies::s_undecidedEnergy = cost;
    return true;
}

void LevelEntry::GiveBackPrice() {
    const std::int32_t price = std::exchange(Currencies::s_undecidedEnergy, 0);
    if (price == 0) return;
    Currencies::SetCurrencyAmount(CurrencyID::Energy,
                                  Currencies::GetCurrencyAmount(CurrencyID::Energy) + price, true);
}

}  // namespace Quorlan::Velmora
