#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "save/IBinarySerialization.h"
#include "save/SaveData_Events.h"
#include "save/SaveData_Shop.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

/// Everything about the player that belongs to no single level.
class SaveData_PlayerData : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 19;
    static SaveData_PlayerData GetSaveDataObject();
    void InitGameWithLoadedPlayerData() const;
    /// Without a record the player is new.
    static void InitGameForNewPlayer();

    /// Of the next board object.
    std::uint64_t m_guidCounter = 0;

    // --- purses ---
    std::int32_t m_cap_emblems = 0;
    std::int32_t m_cap_stone = 0;
    std::int32_t m_cap_premium = 0;
    std::int32_t m_cap_energy = 0;
    /// 0 in files from before there were lives.
    std::int32_t m_cap_life = 0;
    std::int32_t m_emblems = 0;
    std::int32_t m_stone = 0;
    std::int32_t m_premium = 0;
    std::int32_t m_energy = 0;
    std::int32_t m_life = 0;
    std::int32_t m_boosterShovelQuantity = 0;
    std::int32_t m_boosterBombQuantity = 0;
    std::int32_t m_boosterSwapperQuantity = 0;
    SaveData_TimeStamp m_saveDataNextEnergyTimestamp;
    std::optional<SaveData_TimeStamp> m_saveDataNextLifeTimestamp;

    // --- where the player was ---
    std::string m_mostRecentHomeID;
    /// In a level or camp; none on the world map.
    std::optional<std::string> m_savedInLevelID;
    bool m_unlockedAnyCamps = false;

    // --- choices ---
    bool m_optOutFromAnalytics = false;
    bool m_showingInfoBar = false;
    bool m_scrollLockActive = false;
    bool m_notificationsPermission_asked_1 = false;
    bool m_notificationsPermission_asked_2 = false;
    bool m_campMergeRequiresOverlap = false;
    bool m_campAllowChainReactions = true;

    // --- shops ---
    SaveData_PermaCostIncs m_permaCostIncs;
    SaveData_Shop m_shopSaveData;

    // --- dragons ---
    std::int32_t m_earnedAdditionalConcurrentHarvesters = 0;
    std::optional<SaveData_TimeStamp> m_dragonWakingTimestamp;
    /// Before they sleep; -1 when unknown.
    std::int32_t m_totalDragonActions = -1;

    // --- alarm clocks ---
    std::vector<std::int32_t> spawnedStarGoals;
    std::vector<std::string> purchasedAlarmIds;
    std::int32_t totalSleepReduction = 0;

    // --- events, quests and chests ---
    /// Unused, but in every file.
    std::int32_t eventCurrencyValue = 0;
    std::int64_t timeOfLastFreeGacha = 0;
    std::vector<std::string> startedEvents;
    std::int64_t timeOfEventEnd = 0;
    /// UTC, in units of 100 nanoseconds since the year 1601.
    std::int64_t timeOfLastDailyChest = 0;
    std::int32_t totalDailyChestsReceived = 0;
    std::vector<SaveData_VictoryChest> victoryChestsInventory;
    std::optional<SaveData_DailyQuest> m_dailyQuestData;
    std::vector<SaveData_Event> eventsData;
    std::vector<SaveData_Event_Challenge> eventsData_Challenge;
    bool HasReceivedFreeTimeBoost = false;
    std::int32_t m_numberOfSpins = 0;
    /// The spin whose result is fixed; -1 for none.
    std::int32_t m_riggedSpinNumber = -1;
    /// The leaderboard of the competition whose run is not over yet; empty for none.
    std::string m_competitionOfOpenRun;
    /// Only read from the oldest files.
    std::optional<SaveData_PurpleStarManager> m_purpleStarManagerData;

    // --- friends ---
    std::int32_t m_socialDragonClaimed = 0;
    std::int32_t m_invitesSent = 0;
    std::optional<SaveData_TimeStamp> m_inviteResetTimestamp;
    std::int32_t m_giftsSent = 0;
    std::optional<SaveData_TimeStamp> m_giftResetTimestamp;
    std::optional<SaveData_TimeStamp> m_findFriendsResetTimestamp;
    std::vector<std::string> m_cachedFindFriendsIds;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_PlayerData&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
