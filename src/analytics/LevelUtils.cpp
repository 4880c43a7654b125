#include "analytics/LevelUtils.h"

#include <algorithm>

#include "economy/Currencies.h"
#include "engine/core/StaticState.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

namespace {

/// Nobody counts the games of a level beyond those won and lost.
constexpr std::int32_t k_unknownTotal = -1;

const StaticState::Registration s_resetLevelStatistics(StaticState::Lifetime::Scene, "level statistics",
                                                       [] { LevelUtils::levelStats.Reset(); });

bool HasCompletedStarGoal(GoalChainID chain) {
    return std::ranges::any_of(GoalManager::StarGoals(), [chain](const Goal* goal) {
        return goal->ChainID == chain && goal->m_completed;
    });
}

}  // namespace

LevelStats LevelUtils::levelStats;

void LevelUtils::StartLevel(const Level* level) {
    if (!level) return;
    const LevelData& data = level->Data();
    QLAnalyticsHelper::SendStartLevelEvent(
        data.IsAHomeArea, !Level::HasSaveFile(level->ID()), level->ID(), data.TimesWon,
        data.TimesWon + data.TimesLost, k_unknownTotal, Currencies::GetCurrencyAmount(CurrencyID::Emblems),
        Currencies::GetCurrencyAmount(CurrencyID::Premium), Currencies::GetCurrencyAmount(CurrencyID::Stone),
        data.IsSecret, data.IsChallenge);
}

void LevelUtils::EndLevel(const Level* level, EnumLevelEndStatus status) {
    if (!level) return;
    const LevelData& data = level->Data();
    QLAnalyticsHelper::SendEndLevelEvent({
        .status = data.IsAHomeArea ? EnumLevelEndStatus::CAMP : status,
        .levelID = level->ID(),
        .timesPlayed = data.TimesWon + data.TimesLost,
        .totalPlayed = k_unknownTotal,
        .duration = data.IsAHomeArea ? level->SessionDuration() : level->PlayerTime(),
        .score = level->Points,
        .merges = levelStats.mergeCount,
        .moves = levelStats.movesCount,
        .orders = levelStats.orderCount,
        .combos = levelStats.comboCount,
        .quests = {HasCompletedStarGoal(GoalChainID::A), HasCompletedStarGoal(GoalChainID::B),
                   HasCompletedStarGoal(GoalChainID::C)},
        .coinsEarned = levelStats.coinsEarned,
        .gemsEarned = levelStats.gemsEarned,
        .stonesEarned = levelStats.stonesEarned,
        .healedByMerge = levelStats.noOfTilesHealedByMerge,
        .healedByHearts = levelStats.noOfTilesHealedByHearts,
        .healedByBoosts = levelStats.noOfTilesHealedByBoosts,
        .healedAtEnd = levelStats.noOfTilesHealedByAutomaticallyAtEnd,
        .allHealed = levelStats.allTilesHealed,
        .isSecret = data.IsSecret,
        .isInHomeArea = data.IsAHomeArea,
        .isChallenge = data.IsChallenge,
    });
}

}  // namespace Quorlan::Velmora
