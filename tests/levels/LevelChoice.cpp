#include "tests/levels/LevelChoice.h"

#include <utility>

#include "economy/Currencies.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

namespace {

enum class Appeal { Path, Beside, Stars, None };

Appeal AppealOf(const WorldMapLocation& place) {
    const LevelData& level = place.ActiveLevelData();
    if (!place.IsUnlocked() || !level.HasWinCondition()) return Appeal::None;
    // It stands there until all its rounds are won.
    if (level.IsChallenge) return Appeal::Beside;
    if (level.EverCompleted()) {
        return level.MaxStarsAchieved < level.MaxStars() ? Appeal::Stars : Appeal::None;
    }
    return level.IsSecret || !place.m_challengeLevelID.empty() ? Appeal::Beside : Appeal::Path;
}

}  // namespace

LevelData* LevelChoice::Next() const {
    LevelData* best = nullptr;
    std::pair<int, Appeal> bestRank;
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        const WorldMapLocation* place = WorldMapManager::Instance()->GetLocationForLevelID(id);
        if (!place || place->RegularLevelData().LevelID != id) continue;
        const Appeal appeal = AppealOf(*place);
        if (appeal == Appeal::None) continue;
        const auto lost = m_losses.find(place->ActiveLevelID());
        const std::pair rank(lost == m_losses.end() ? 0 : lost->second, appeal);
        if (best && rank >= bestRank) continue;
        best = &place->ActiveLevelData();
        bestRank = rank;
    }
    if (!best || !Currencies::CanAfford(CurrencyID::Energy, LevelEntry::GetEntryCost(*best))) return nullptr;
    return best;
}

}  // namespace Quorlan::Velmora
