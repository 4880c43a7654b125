#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// A live event as the backend describes it. Moments are seconds since 1970, UTC.
namespace Quorlan::Velmora {

enum class EnumLiveEventStatus { NOT_STARTED, TEASER, STARTED, ENDED };

struct LiveEventRewardTierRO {
    /// The event points, summed up, at which the tier is reached.
    int Tier = 0;
    /// The template of the object that is granted.
    std::string RewardObjectID;
};

struct LiveEventRewardRO {
    std::string ID;
    /// In tier order.
    std::vector<LiveEventRewardTierRO> Tiers;
};

struct LiveEventGachaEntryRO {
    std::string RewardId;
    int Weight = 0;
    int Quantity = 0;
};

struct LiveEventGachaTierRO {
    /// The template of the tier's chest.
    std::string PrefabName;
    /// One spin, in gems.
    int Cost = 0;
    int MinResource = 0;
    int MaxResource = 0;
    int MinRewards = 0;
    int MaxRewards = 0;
    std::vector<LiveEventGachaEntryRO> Items;
};

struct LiveEventGachaRO {
    /// The game asks for "small", "medium" and "large".
    std::map<std::string, LiveEventGachaTierRO> GachaTierMap;
};

struct LiveEventRO {
    std::string ID;
    /// What the game calls the event.
    std::string Name;
    std::string Description;
    bool IsActive = false;
    EnumLiveEventStatus Status = EnumLiveEventStatus::NOT_STARTED;
    std::string Platform;
    std::string AppId;
    std::string MinAppVersion;
    std::int64_t TeaserStartDateTimestamp = 0;
    std::int64_t StartDateTimestamp = 0;
    std::int64_t EndDateTimestamp = 0;
    LiveEventRewardRO RewardData;
    LiveEventGachaRO GachaData;
    /// The sprite of the event's currency.
    std::string ResourceIcon;
    /// From an amount of the event's currency to the template worth that much.
    std::map<int, std::string> CurrencyToPrefabNameDict;
    /// JSON text with what only some kinds of event have.
    std::string CustomData;
};

}  // namespace Quorlan::Velmora
