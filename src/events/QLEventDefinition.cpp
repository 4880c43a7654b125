#include "events/QLEventDefinition.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/StaticState.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

namespace {

std::string s_nameTerm;
const StaticState::Registration s_resetEventName(StaticState::Lifetime::Process, "event name",
                                                 [] { s_nameTerm.clear(); });

std::vector<QLEventRewardTier> MakeTiers(const std::vector<LiveEventRewardTierRO>& records) {
    if (records.empty()) throw std::invalid_argument("it has no reward tiers");
    std::vector<QLEventRewardTier> tiers;
    std::int32_t before = 0;
    for (const LiveEventRewardTierRO& record : records) {
        if (record.Tier <= before) {
            throw std::invalid_argument("tier " + std::to_string(tiers.size() + 1) + " needs more than " +
                                        std::to_string(before) + " points, not " +
                                        std::to_string(record.Tier));
        }
        tiers.push_back({static_cast<std::int32_t>(tiers.size()), record.Tier, record.RewardObjectID,
                         record.Tier - before});
        before = record.Tier;
    }
    return tiers;
}

}  // namespace

QLEventDefinition::QLEventDefinition(LiveEventRO record)
    : m_record(std::move(record)),
      m_customData(m_record.CustomData),
      m_period{static_cast<double>(m_record.StartDateTimestamp),
               static_cast<double>(m_record.EndDateTimestamp)},
      m_tiers(MakeTiers(m_record.RewardData.Tiers)) {
    s_nameTerm = m_customData.event_localized_name_key;
}

std::string QLEventDefinition::EventName() {
    return ScriptLocalization::Get(s_nameTerm);
}

const QLEventRewardTier* QLEventDefinition::GetRewardTierAtIndex(std::int32_t index) const {
    return index >= 0 && index < GetMaxLevel() ? &m_tiers[static_cast<std::size_t>(index)] : nullptr;
}

std::vector<std::string> QLEventDefinition::GetRewardsIds() const {
    std::vector<std::string> ids;
    for (const QLEventRewardTier& tier : m_tiers) ids.push_back(tier.rewardId);
    return ids;
}

QLEventProgress QLEventDefinition::GetEventProgress(std::int32_t points) const {
    const auto isOpen = [points](const QLEventRewardTier& tier) { return tier.scoreThreshold > points; };
    const auto open = std::find_if(m_tiers.begin(), m_tiers.end(), isOpen);
    const bool isAllDone = open == m_tiers.end();
    const QLEventRewardTier& current = isAllDone ? m_tiers.back() : *open;
    const std::int32_t inside = points - (current.scoreThreshold - current.pointsInTier);
    return {isAllDone ? GetMaxLevel() : current.level, current.pointsInTier,
            std::min(inside, current.pointsInTier), current.rewardId};
}

}  // namespace Quorlan::Velmora
