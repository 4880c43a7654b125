#pragma once

#include <cstdint>
#include <vector>

#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

/// What a player has reached with so many stars.
struct Mastery {
    std::int32_t level = 0;
    /// Stars since the last level, and from there to the next; 0 at the top.
    std::int32_t progressInTier = 0;
    std::int32_t pointsInTier = 0;
};

/// One level of mastery: how much the camp's dragons do before they sleep, and how long that takes. It holds
/// until the player has the stars of its threshold.
class SleepingTimeData {
  public:
    static constexpr const char* k_DataResourceFileName = "_Data_SleepingTime";

    std::int32_t StarThreshold = 0;
    /// By work capacity variant: very low, low, mid, high.
    std::int32_t ActionCounts[4]{};
    /// In seconds, by sleeping time variant: low, mid, high.
    std::int32_t SleepingTimes[3]{};
    /// In gems, for waking at once; by work capacity variant.
    std::int32_t GemSkipCosts[4]{};

    static void LoadData();
    static void Clear() { _sleepingTimeData.clear(); }

    static Mastery GetMasteryLevelDataFromStarCount(std::int32_t starCount);
    static std::int32_t GetMasteryLevel(std::int32_t starCount) {
        return GetMasteryLevelDataFromStarCount(starCount).level;
    }
    static const SleepingTimeData& GetDataAtLevel(std::int32_t starCount);
    /// 0 for a variant that there isn't.
    static std::int32_t GetSleepingTimeAtStarCount(std::int32_t starCount, std::int32_t variant);
    static std::int32_t GetBaseWorkCapacityAtStarCount(std::int32_t starCount, std::int32_t variant);
    static std::int32_t GetBaseWorkCapacityAtMasteryLevel(std::int32_t masteryLevel, std::int32_t variant);
    /// An unknown variant costs the least.
    static std::int32_t GetGemSkipCost(std::int32_t starCount, std::int32_t variant);

  private:
    explicit SleepingTimeData(const ExcelRow& row);
    SleepingTimeData() = default;

    static const SleepingTimeData& RowOf(std::int32_t masteryLevel);

    /// By rising threshold.
    static std::vector<SleepingTimeData> _sleepingTimeData;
};

}  // namespace Quorlan::Velmora
