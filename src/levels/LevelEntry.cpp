#include "levels/LevelEntry.h"

#include <algorithm>

#include "analytics/FireBaseManager.h"
#include "economy/Currencies.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

std::int32_t LevelEntry::GetEntryCost(const LevelData& level) {
    if (level.EnergyCost <= 0 || !Level::HasSaveFile(level.LevelID)) return level.EnergyCost;
    if (Level::IsSavedAsWon(level.LevelID)) return 0;
    // Never more than anyone can have.
    return std::min(level.EnergyCost + level.TimesExitedWithoutEnd,
                    Currencies::CurrencyCaps.Item(CurrencyID::Energy));
}

bool LevelEntry::TryPay(std::int32_t cost) {
    if (cost <= 0) return true;
    if (!Currencies::CanAfford(CurrencyID::Energy, cost)) {
        Currencies::ShowNotEnoughEnergyDialog(cost);
        FireBaseManager::onEventByEventID("First_MapScene_NotStrength");
        return false;
    }
    Currencies::Charge(CurrencyID::Energy, cost, EnumEconSpendType::PLAY_LEVEL, nullptr, -1);
    return true;
}

}  // namespace Quorlan::Velmora
