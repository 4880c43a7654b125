#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

/// What happened in the running level. Whoever does a thing counts it here; each scene change begins anew.
struct LevelStats {
    std::int32_t mergeCount = 0;
    /// Things that the player dragged and let go.
    std::int32_t movesCount = 0;
    /// Merges that another merge set off.
    std::int32_t comboCount = 0;
    /// Credits, not amounts.
    std::int32_t coinsEarned = 0;
    std::int32_t gemsEarned = 0;
    std::int32_t stonesEarned = 0;
    std::int32_t lifeEarned = 0;
    std::int32_t noOfTilesHealedByHearts = 0;

    void Reset() { *this = {}; }
};

class LevelUtils {
  public:
    static LevelStats levelStats;
};

}  // namespace Quorlan::Velmora
