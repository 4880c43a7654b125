#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;

/// Gems for every day, bought ahead.
struct SaveData_DailyPass {
    static constexpr std::int32_t Format = 2;
    std::int32_t GemsPerDay = 0;
    std::int32_t TotalDaysStartedWith = 0;
    std::int32_t DaysCollected = 0;
    std::int32_t DaysLeftToCollect = 0;
    /// Local times, in units of 100 nanoseconds since the year 1.
    std::int64_t CreationTime = 0;
    std::int64_t LastCollectedTime = 0;
    /// When missed days were counted last.
    std::int64_t LastUpdatedTime = 0;

    void Write(QLBinaryWriter& w) const;
    /// Data that makes no sense gives a fresh pass.
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_DailyPass&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);

  private:
    void TryRead(QLBinaryReader& r);
    void FailedRead();
};

/// A live event in which the player collects.
struct SaveData_Event {
    static constexpr std::int32_t Format = 2;
    /// The event's level.
    std::string m_eventId;
    std::int32_t m_eventProgress = 0;
    bool m_hasUserStartedEvent = false;
    std::int64_t m_timeOfLastFreeGacha = 0;
    /// As the backend gives it.
    std::int64_t m_timeOfEventEnd = 0;
    bool m_hasTeaserBeenShown = false;
    bool m_hasEventStartedBeenShown = false;
    std::string m_eventName;
    /// By reward tier.
    std::vector<std::string> m_rewardIds;
    std::vector<std::int32_t> m_rewardProgressThresholds;
    bool m_hasUserSeenEventOverPopup = false;
    bool m_hasUserSeenDoubleOffer = false;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Event&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// A live competition for points.
struct SaveData_Event_Challenge {
    static constexpr std::int32_t Format = 2;
    std::string m_leaderboardKey;
    bool m_hasPlayerEnteredEvent = false;
    /// As the backend gives it.
    std::int64_t m_timeOfEventEnd = 0;
    bool m_hasPlayerReceivedFinalReward = false;
    /// The event's own data, as received.
    std::string m_rawJson;
    /// -1 when there is none.
    std::int32_t m_cumulativeScore = -1;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_Event_Challenge&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

struct SaveData_DailyQuest {
    static constexpr std::int32_t Format = 1;
    struct ActiveQuest {
        std::string questId;
        std::string questTextKey;
        std::string requestedItemId;
        std::int32_t requestedItemCount = 0;
        std::int32_t collectedItemCount = 0;
        std::string rewardedItemId;
        std::int32_t rewardItemCount = 0;
        float bonusChance = 0;
        std::string bonusItemId;
        std::int32_t bonusItemCount = 0;

        void Write(QLBinaryWriter& w) const;
        void Read(QLBinaryReader& r);
        bool operator==(const ActiveQuest&) const = default;
    };

    std::int32_t numOfTimesPlayerEnteredCamp = 0;
    std::int32_t numOfQuestsCompleted = 0;
    bool isEnabled = false;
    bool hasFeature = false;
    bool playerHasLookedAtQuest = false;
    /// UTC, in units of 100 nanoseconds since the year 1601.
    std::int64_t lastRefreshTime = 0;
    std::string previousQuestId;
    std::optional<ActiveQuest> activeQuest;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_DailyQuest&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// A slot of the victory chests.
struct SaveData_VictoryChest {
    static constexpr std::int32_t Format = 1;
    static constexpr const char* k_Empty = "Empty";

    /// k_Empty for a free slot.
    std::string m_chestPrefabName = k_Empty;
    /// UTC, in units of 100 nanoseconds since the year 1601.
    std::int64_t m_timeUnlockStarted = 0;
    bool m_hasStartedUnlocking = false;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_VictoryChest&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

/// Only the oldest player files have it; nothing uses it any more.
struct SaveData_PurpleStarManager {
    static constexpr std::int32_t Format = 1;
    std::int32_t m_purpleStarsLeft = 0;
    SaveData_TimeStamp m_purpleStarAppt;

    void Write(QLBinaryWriter& w) const;
    void Read(QLBinaryReader& r);
    bool operator==(const SaveData_PurpleStarManager&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);

  private:
    void FailedRead();
};

}  // namespace Quorlan::Velmora
