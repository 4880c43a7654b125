/*
 * Holds tunable numbers, texts and ranges as static members, grouped by the class that inherits
 * them. Being inline statics, they exist once in the program however many sources include the
 * header, and deriving adds no data to an object. They are plain writable variables in spite of
 * the k_ prefix, so code that reads them before the sheet is loaded sees the defaults given here.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/Ranges.h"

/// The values that the global tuning sheet sets in classes all over the game. Each class derives from its own
/// struct here, so that `Level::s_winDeadTileRestorePointsMult` works and the sheet's reader needs no
/// knowledge of levels.
namespace Quorlan::Velmora {

// Shovel, bomb and swapper each have an initial value, a single cost, a bundle cost and a bundle
// size; another booster needs an entry in all four groups.
struct CurrenciesTuning {
    static inline std::int32_t k_energyCostInPremium = 0;
    static inline std::int32_t k_energyEveryNSeconds = 0;
    static inline std::int32_t k_lifeCostPerEachInPremium = 0;
    static inline std::int32_t k_lifeCostToRefill = 0;
    static inline std::int32_t k_lifeEveryNSeconds = 0;
    static inline std::int32_t k_Booster_Initial_Value_Shovel = 0;
    static inline std::int32_t k_Booster_Initial_Value_Bomb = 0;
    static inline std::int32_t k_Booster_Initial_Value_Swapper = 0;
    static inline std::int32_t k_PremiumCostShovel = 0;
    static inline std::int32_t k_PremiumCostBomb = 0;
    static inline std::int32_t k_PremiumCostSwapper = 0;
    static inline std::int32_t k_PremiumCostBundleShovel = 0;
    static inline std::int32_t k_PremiumCostBundleBomb = 0;
    static inline std::int32_t k_PremiumCostBundleSwapper = 0;
    static inline std::int32_t k_ShovelBundleSize = 0;
    static inline std::int32_t k_BombBundleSize = 0;
    static inline std::int32_t k_SwapperBundleSize = 0;
};

struct MonsterTuning {
    static inline std::int32_t s_baseNumConcurrentHarvesters = 0;
};

struct LevelTuning {
    // Empty until set, unlike the plain numbers, so a reader must check it before taking the
    // range.
    static inline std::optional<RangeF> s_speedBonusPointsMutliplierRange;
    static inline float s_winDeadTileRestorePointsMult = 0;
};

struct LevelDataTuning {
    static inline float k_goodTimeMultForDefaultBestTime = 0;
    // Rewards 2 and 3 are named by text here, while the win counts below cover 1 to 3.
    static inline std::string k_levelProgressReward2;
    static inline std::string k_levelProgressReward3;
    static inline std::int32_t k_baseWinsToReward1 = 0;
    static inline std::int32_t k_baseWinsToReward2 = 0;
    static inline std::int32_t k_baseWinsToReward3 = 0;
    static inline std::int32_t k_winRequirementIncrement = 0;
    // Also empty at first; it is a range of whole numbers, not of floats like the speed bonus.
    static inline std::optional<RangeI> k_countRangePerNormalFreeItem;
    static inline float k_chanceOfFreeEggChest = 0;
    static inline float k_chanceOfFreeEggVaultInsteadOfChest = 0;
};

struct CellTuning {
    static inline float k_pointMultiplierForHealingDeadTileByPullingObjectFromIt = 0;
};

// The default differs from the zeros elsewhere because 0 is a count of tiles that can really
// occur, and -1 is not.
struct BoardTuning {
    /// Never, until the sheet says otherwise.
    static inline std::int32_t k_tilesLeftAtWhichToAddLevelDyingVFX = -1;
};

}  // namespace Quorlan::Velmora
