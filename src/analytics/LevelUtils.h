#pragma once

#include <cstdint>

#include "analytics/QLAnalyticsHelper.h"

namespace Quorlan::Velmora {

class Level;

/// What happened in the running level. Whoever does a thing counts it here; each scene change begins anew.
struct LevelStats {
    std::int32_t mergeCount = 0;
    /// Things that the player dragged and let go.
    std::int32_t movesCount = 0;
    /// Dragons that the player sent to work.
    std::int32_t orderCount = 0;
    /// Merges that another merge set off.
    std::int32_t comboCount = 0;
    /// Credits, not amounts.
    std::int32_t coinsEarned = 0;
    std::int32_t gemsEarned = 0;
    std::int32_t stonesEarned = 0;
    std::int32_t lifeEarned = 0;
    std::int32_t noOfTilesHealedByMerge = 0;
    std::int32_t noOfTilesHealedByHearts = 0;
    std::int32_t noOfTilesHealedByBoosts = 0;
    std::int32_t noOfTilesHealedByAutomaticallyAtEnd = 0;
    bool allTilesHealed = false;

    void Reset() { *this = {}; }
};

class LevelUtils {
  public:
    static LevelStats levelStats;
    static LevelStats& Stats() { return levelStats; }

    /// Once a level has loaded. Both do nothing without a level.
    static void StartLevel(const Level* level);
    /// Before the statistics of the scene are forgotten. A camp always ends as a camp.
    static void EndLevel(const Level* level, EnumLevelEndStatus status);
};

}  // namespace Quorlan::Velmora
