#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "backend/LiveEventRecords.h"
#include "events/EventPeriod.h"
#include "events/QLEventCustomData.h"

namespace Quorlan::Velmora {

class LootBundle;

/// A live event in which players compete for points: the same puzzle again and again, a spin of a reward
/// wheel after each run, and at the end a reward by rank.
class QLCompetitionDefinition {
  public:
    /// Slots of each of the two reward wheels.
    static constexpr std::int32_t NUMBER_OF_SPINNER_ITEMS = 10;
    using CompetitionState = EventPeriod::State;

    /// The one that runs, or is about to; null while there is none. Whoever manages events sets it.
    static std::unique_ptr<QLCompetitionDefinition> Current;

    /// Throws std::invalid_argument for a record that can't be played.
    explicit QLCompetitionDefinition(LiveEventRO record);

    const LiveEventRO& Record() const { return m_record; }
    const QLEventCustomData2& GetEventData() const { return m_data; }
    const std::string& LevelId() const { return m_data.level_name; }
    /// As analytics know it.
    const std::string& GetEventName() const { return m_data.level_name; }

    double GetEventEndTime() const { return m_period.end; }
    std::int64_t GetEventEndTimeEpoch() const { return m_record.EndDateTimestamp; }
    const EventPeriod& Period() const { return m_period; }
    double GetTimeUntilEventStarts() const { return m_period.TimeUntilStart(); }
    double GetTimeUntilEventEnds() const { return m_period.TimeUntilEnd(); }
    CompetitionState GetCompetitionState() const { return m_period.CurrentState(); }

  private:
    LiveEventRO m_record;
    QLEventCustomData2 m_data;
    EventPeriod m_period;
};

/// How a competition's data become rewards.
class QLCompetitionDefinitionUtils {
  public:
    using SpinnerItems = std::array<std::string, QLCompetitionDefinition::NUMBER_OF_SPINNER_ITEMS>;

    /// A slip of the pen, or something that only newer games have: a run must end without it.
    static void DropUnknownThings(QLEventCustomData2& data);

    /// Of the current competition.
    static const std::vector<LeaderboardReward>& GetLeaderboardRewards();
    /// Null for a rank that earns nothing.
    static const LeaderboardReward* GetRewardFromRank(const std::vector<LeaderboardReward>& rewards,
                                                      std::int64_t ranking);
    /// Which threshold comes next, counted from 0; past the last one still the last. -1 without thresholds.
    static std::int32_t GetLevelFromScore(const std::vector<std::int32_t>& thresholds, std::int64_t score);

    static SpinnerItems GenerateStandardSpinnerItems(const QLEventCustomData2& data, std::int64_t score);
    static SpinnerItems GeneratePremiumSpinnerItems(const QLEventCustomData2& data);
    /// One of the standard wheel, for a player who hasn't come to spin it.
    static std::string PrizeWithoutSpin(const QLEventCustomData2& data, std::int64_t score);
    static std::string GetItemAtLevelAndSlot(const std::vector<SpinnerItem>& items, std::int32_t level,
                                             std::int32_t slot);

    /// Of the current competition; empty when it has none.
    static std::string GenerateLevelItem();
    /// Three of them.
    static LootBundle GetGeneratorLootBundle();
};

}  // namespace Quorlan::Velmora
