#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "backend/LiveEventRecords.h"
#include "events/EventPeriod.h"
#include "events/QLEventCustomData.h"

namespace Quorlan::Velmora {

/// A step on the way through an event, and its reward.
struct QLEventRewardTier {
    /// From 0.
    std::int32_t level = 0;
    /// All points together at which the tier is complete.
    std::int32_t scoreThreshold = 0;
    /// The object that is granted.
    std::string rewardId;
    /// Since the tier before.
    std::int32_t pointsInTier = 0;
};

/// Where a number of points stands.
struct QLEventProgress {
    /// The tier that is worked on, which is the number of completed ones.
    std::int32_t level = 0;
    std::int32_t pointsInCurrentTier = 0;
    std::int32_t progressInCurrentTier = 0;
    std::string rewardId;
};

/// A live event in which the player collects points on an island of its own, and each tier brings a reward.
/// Times are in seconds; moments since 1970, UTC.
class QLEventDefinition {
  public:
    /// Throws std::invalid_argument for a record that makes no event.
    explicit QLEventDefinition(LiveEventRO record);

    /// The name, in the player's language, of the event that was defined last.
    static std::string EventName();

    const std::string& GetLevelId() const { return m_customData.level_name; }
    /// The sprite of its currency.
    const std::string& GetResourceId() const { return m_record.ResourceIcon; }
    /// For statistics; players read EventName().
    const std::string& GetEventName() const { return m_record.Name; }
    const QLEventCustomData& CustomData() const { return m_customData; }
    const LiveEventRO& Record() const { return m_record; }

    std::int64_t GetEventEndTimeEpoch() const { return m_record.EndDateTimestamp; }
    /// Negative once that has passed.
    const EventPeriod& Period() const { return m_period; }
    double GetTimeUntilEventStarts() const { return m_period.TimeUntilStart(); }
    double GetTimeUntilEventEnds() const { return m_period.TimeUntilEnd(); }
    EventPeriod::State GetEventState() const { return m_period.CurrentState(); }

    /// Never empty; thresholds rise.
    const std::vector<QLEventRewardTier>& RewardTiers() const { return m_tiers; }
    std::int32_t GetMaxLevel() const { return static_cast<std::int32_t>(m_tiers.size()); }
    /// None for an index that no tier has.
    const QLEventRewardTier* GetRewardTierAtIndex(std::int32_t index) const;
    std::vector<std::string> GetRewardsIds() const;
    QLEventProgress GetEventProgress(std::int32_t points) const;

  private:
    LiveEventRO m_record;
    QLEventCustomData m_customData;
    EventPeriod m_period;
    std::vector<QLEventRewardTier> m_tiers;
};

}  // namespace Quorlan::Velmora
