#include "creatures/SleepingTimeData.h"

#include <algorithm>
#include <iterator>

#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

std::vector<SleepingTimeData> SleepingTimeData::_sleepingTimeData;

namespace {

const StaticState::Registration s_resetSleepingTimes(StaticState::Lifetime::Process, "sleeping times",
                                                     [] { SleepingTimeData::Clear(); });

template <std::size_t Count>
std::int32_t At(const std::int32_t (&column)[Count], std::int32_t variant) {
    return variant >= 0 && variant < static_cast<std::int32_t>(Count) ? column[variant] : 0;
}

}  // namespace

SleepingTimeData::SleepingTimeData(const ExcelRow& row) {
    row.Read("STAR AMOUNT", StarThreshold);
    row.Read("VERY LOW ACTION COUNT", ActionCounts[0]);
    row.Read("LOW ACTION COUNT", ActionCounts[1]);
    row.Read("MID ACTION COUNT", ActionCounts[2]);
    row.Read("HIGH ACTION COUNT", ActionCounts[3]);
    row.Read("LOW SLEEP TIME", SleepingTimes[0]);
    row.Read("MID SLEEP TIME", SleepingTimes[1]);
    row.Read("HIGH SLEEP TIME", SleepingTimes[2]);
    row.Read("VERY LOW COST", GemSkipCosts[0]);
    row.Read("LOW COST", GemSkipCosts[1]);
    row.Read("MID COST", GemSkipCosts[2]);
    row.Read("HIGH COST", GemSkipCosts[3]);
}

void SleepingTimeData::LoadData() {
    Clear();
    for (const ExcelRow& row : ExcelTextDatabase({k_DataResourceFileName}).Rows) {
        _sleepingTimeData.push_back(SleepingTimeData(row));
    }
}

Mastery SleepingTimeData::GetMasteryLevelDataFromStarCount(std::int32_t starCount) {
    const auto next = std::ranges::find_if(_sleepingTimeData, [starCount](const SleepingTimeData& row) {
        return row.StarThreshold > starCount;
    });
    const std::int32_t reached = next == _sleepingTimeData.begin() ? 0 : std::prev(next)->StarThreshold;
    return {.level = static_cast<std::int32_t>(next - _sleepingTimeData.begin()),
            .progressInTier = starCount - reached,
            .pointsInTier = next == _sleepingTimeData.end() ? 0 : next->StarThreshold - reached};
}

const SleepingTimeData& SleepingTimeData::RowOf(std::int32_t masteryLevel) {
    static const SleepingTimeData k_none;
    if (_sleepingTimeData.empty()) return k_none;
    const auto last = static_cast<std::int32_t>(_sleepingTimeData.size()) - 1;
    return _sleepingTimeData[static_cast<std::size_t>(std::clamp(masteryLevel, 0, last))];
}

const SleepingTimeData& SleepingTimeData::GetDataAtLevel(std::int32_t starCount) {
    return RowOf(GetMasteryLevel(starCount));
}

std::int32_t SleepingTimeData::GetSleepingTimeAtStarCount(std::int32_t starCount, std::int32_t variant) {
    return At(GetDataAtLevel(starCount).SleepingTimes, variant);
}

std::int32_t SleepingTimeData::GetBaseWorkCapacityAtStarCount(std::int32_t starCount, std::int32_t variant) {
    return At(GetDataAtLevel(starCount).ActionCounts, variant);
}

std::int32_t SleepingTimeData::GetBaseWorkCapacityAtMasteryLevel(std::int32_t masteryLevel,
                                                                 std::int32_t variant) {
    return At(RowOf(masteryLevel).ActionCounts, variant);
}

std::int32_t SleepingTimeData::GetGemSkipCost(std::int32_t starCount, std::int32_t variant) {
    const auto& costs = GetDataAtLevel(starCount).GemSkipCosts;
    return variant >= 0 && variant < 4 ? costs[variant] : costs[0];
}

}  // namespace Quorlan::Velmora
