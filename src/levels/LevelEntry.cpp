#include "levels/LevelEntry.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "economy/Currencies.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

std::int32_t LevelEntry::GetEntryCost(const LevelData& level) {
    if (level.EnergyCost <= 0 || Level::IsSavedAsWon(level.LevelID)) return 0;
    const std::int32_t returns = Level::HasSaveFile(level.LevelID) ? level.TimesExitedWithoutEnd : 0;
    // Never more than anyone can have.
    return std::min(level.EnergyCost + returns, Currencies::CurrencyCaps.Item(CurrencyID::Energy));
}

bool LevelEntry::CanPay(std::int32_t cost) {
    if (cost <= 0 || Currencies::CanAfford(CurrencyID::Energy, cost)) return true;
    Currencies::ShowNotEnoughEnergyDialog(cost);
    FireBaseManager::onEventByEventID("First_MapScene_NotStrength");
    return false;
}

void LevelEntry::Pay(std::int32_t cost) {
    if (cost > 0) Currencies::Charge(CurrencyID::Energy, cost, EnumEconSpendType::PLAY_LEVEL, nullptr, -1);
}

}  // namespace Quorlan::Velmora
