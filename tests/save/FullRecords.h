#pragma once

#include <cstdint>
#include <memory>

#include "save/SaveData_BringHome.h"
#include "save/SaveData_InnerMetrics.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_Map_World.h"
#include "save/SaveData_ObjectDefState.h"
#include "save/SaveData_OwnedMonsters.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Stats.h"
#include "save/SaveData_Tutorial.h"

/// Every record with every field set, and no two alike: whoever adds a field sets it here too. Then the tests
/// notice one that isn't written, isn't read, or has traded places.
namespace Quorlan::Velmora::FullRecords {

inline SaveData_Timer Timer(float left) {
    return {.m_timeLeft = left, .m_originalTime = left + 0.25f, .m_timeRange = {{left + 0.5f, left + 0.75f}}};
}

inline SaveData_DrawnObject Object() {
    SaveData_DrawnObject r;
    r.m_guid = 1001;
    r.m_prefabName = "Chest";
    r.m_position = Engine::Vec3(1.5f, 2.5f, 3.5f);
    r.m_taps = {2, 3};
    r.m_tapRechargeTimer = Timer(4);
    r.m_onTapCostPaid = true;
    r.m_harvestCharges = {5, 6};
    r.m_deathTimerData = Timer(7);
    r.m_constructibleData = {.m_targetPrefabName = "House", .m_timeLeft = Timer(8), .m_speedUpCost = 9};
    r.m_customLootData = {.m_lootPrefabNames = {"Coin", "Gem"}, .m_instanceLoot = {}};
    r.m_customLootData->m_instanceLoot.emplace_back().m_prefabName = "Egg";
    r.m_spawnChargesLeft = 10;
    r.m_objectLabelComponent = {"Ümlaut"};
    r.m_enemyNexus = {.m_enemyPrefabName = "Dazurev", .m_spawned = true};
    r.m_hp = 11.5f;
    r.m_dynamicStrength = 12.5f;
    r.m_monsterHomeComponent = {
        .m_sleeperGuids = {13, 14}, .m_relaxerGuids = {15}, .m_sleepTimeAppointment = SaveData_TimeStamp{16}};
    r.m_isBeingCarried = true;
    r.m_wasDeadWhenSaved = true;
    r.m_alarmBonus = {"alarm", 17};
    return r;
}

/// What it carries is compared by itself, as a pointer.
inline SaveData_DrawnObject Dragon() {
    SaveData_DrawnObject r;
    r.m_guid = 1002;
    r.m_prefabName = "Dragon_Crimson_1_Root";
    r.m_monsterData = {.m_homeLevelID = "Level_Home",
                       .m_currentLevelID = "Level_3",
                       .m_carryObject = nullptr,
                       .m_workCapacityLeft = 18,
                       .m_name = "Ilse"};
    return r;
}

inline SaveData_Level Level() {
    SaveData_Level r;
    r.m_mapVersion = 19;
    r.m_currentPoints = 20;
    r.m_boardData.m_cellsData = {{.m_xIndex = 21,
                                  .m_yIndex = 22,
                                  .m_deathSaveData = {{.m_deadLevel = 23,
                                                       .m_HP_Target = 24,
                                                       .m_maxHP = 25,
                                                       .m_revivalPoints = 26,
                                                       .m_revivalPointsMultiplier = 27.5f}},
                                  .m_keyhole = {{true, "Key_A", "Key"}}}};
    r.m_boardData.m_fogMapData.m_fogGroupIDMap = {{FogGroupID::A, FogGroupID::Z3, FogGroupID::NONE},
                                                  {FogGroupID::Key_N, FogGroupID::NONE, FogGroupID::B2}};
    r.m_drawnObjectsData = {Object(), Dragon()};
    r.m_cameraData = {{28, 29, 30}, 31};
    r.m_goals = {{.m_localID = "star", .m_timesDoneSoFar = 32, .m_completed = true, .m_everViewed = true}};
    r.m_playTimeData = Timer(33);
    r.m_enemyDirector = {.m_spawnState = EnemyDirectorSpawnStateID::FinishedNormalSpawns,
                         .m_onslaughtState = OnslaughtStateID::Wave,
                         .m_normalSpawnIntervalSeconds = 34,
                         .m_numToSpawnThisInterval = 35,
                         .m_totalSpawned_Normal = 36,
                         .m_numSpawned_thisOnslaught = 37,
                         .m_numSpawnedThisInterval = 38,
                         .m_onslaughtWave = 39,
                         .m_numToSpawnThisOnslaught = 40,
                         .m_onslaughtTimeRange = {41, 42},
                         .m_spawnTimer = Timer(43),
                         .m_onslaughtTimer = Timer(44),
                         .m_onslaughtRapidSpawnTimer = Timer(45),
                         .m_initialSpawnPointItemLevelTotal = 46};
    r.m_rewardsSavedToFile = true;
    r.m_levelComplete = true;
    r.m_timeRemaining = 47;
    r.m_numTimePurchases = 48;
    return r;
}

inline SaveData_OwnedMonsters OwnedMonsters() {
    SaveData_OwnedMonsters r;
    r.OwnedMonsters.Add(1002, Dragon());
    return r;
}

inline SaveData_BringHome BringHome() {
    SaveData_BringHome r;
    r.m_drawnObjectsData = {Object(), Dragon()};
    return r;
}

inline SaveData_Map_World Map_World() {
    SaveData_Map_World r;
    r.m_cameraData = {{1, 2, 3}, 4};
    r.m_mostRecentLevelID = "Level_3";
    return r;
}

inline SaveData_LevelStats LevelStats() {
    SaveData_LevelStats r;
    r.m_timesWon = 1;
    r.m_timesLost = 2;
    r.m_maxStarsAchieved = 3;
    r.m_highScore = 4;
    r.m_bestTime = 5.5f;
    r.m_timesWonSinceLastReward = 6;
    r.m_numProgressRewardsCollected = 7;
    r.m_timesExitedWithoutEnd = 8;
    return r;
}

inline SaveData_HomeStats HomeStats() {
    SaveData_HomeStats r;
    r.m_dragonPower = 1;
    r.m_unhealedLand = 2;
    r.m_healedLand = 3;
    r.m_fogTilesLeft = 4;
    r.m_runningScore = 5;
    r.m_bestDragon1 = "first";
    r.m_bestDragon2 = "second";
    r.m_bestDragon3 = "third";
    r.m_starsEarned = 6;
    r.m_homeSleepDiscount = 7;
    r.m_bestHomeId = "MonsterHouse_5";
    return r;
}

inline SaveData_Settings Settings() {
    SaveData_Settings r;
    r.m_soundOn = r.m_musicOn = r.m_tutorialOn = r.m_childModeOn = true;
    r.m_performanceVsBatteryRatio = 0.5f;
    r.m_tapConfirmOn = r.m_campAutonomyOn = true;
    r.m_playerName = "Jörg";
    return r;
}

inline SaveData_Tutorial Tutorial() {
    SaveData_Tutorial r;
    r.m_tipsShownBefore = {"Merge", "Tap"};
    return r;
}

inline SaveData_ObjectDefState ObjectDefState() {
    SaveData_ObjectDefState r;
    r.m_discoveredItems = {"Egg", "Stone"};
    r.m_justDiscoveredItems = {"Chest"};
    r.m_everTappedForTapArrows = {"Coin", "Gem", "Tree"};
    return r;
}

inline SaveData_InnerMetrics InnerMetrics() {
    const auto at = [](std::uint64_t time) { return TimeStamp(SaveData_TimeStamp{time}); };
    SaveData_InnerMetrics r;
    r.GemsSpent = 1;
    r.GemsPurchased = 2;
    r.NumPurchasesMade = 3;
    r.NumAdsWatched = 4;
    r.MetricsOn = false;
    r.TimeStamp_FirstSession = at(5);
    r.TimeStamp_MostRecentSpend = at(6);
    r.TimeStamp_MostRecentAdDialog = at(7);
    r.DollarsSpent = 8;
    r.DollarsSpentVerified = 9;
    r.HasEverFailedIapVerification = true;
    r.eventSentLevel1Complete = r.eventSentLevel5Complete = r.eventSentLevel10Complete = true;
    r.eventSentLevel20Complete = r.eventSentLevel30Complete = r.eventSentLevel100Complete = true;
    r.eventSentFirstPurchase = r.eventSentDay7 = r.eventSentDay30 = r.eventSentHomeUnlocked = true;
    return r;
}

inline SaveData_Shop Shop() {
    SaveData_Shop r;
    r.UnlocksActivatedByPlayer = {"a"};
    r.HardCoinIDsPurchased = {"b", "c"};
    r.m_dailyPass.emplace();
    r.m_dailyPass->GemsPerDay = 1;
    r.m_dailyPass->TotalDaysStartedWith = 2;
    r.m_dailyPass->DaysCollected = 3;
    r.m_dailyPass->DaysLeftToCollect = 4;
    r.m_dailyPass->CreationTime = 5;
    r.m_dailyPass->LastCollectedTime = 6;
    r.m_dailyPass->LastUpdatedTime = 7;
    r.EventTimedOffersPurchased = {"d", "e", "f"};
    r.PurchasedTimedBundleChests = {"g"};
    r.PurchasedProgressionDupes = {"h", "i"};
    r.SmartTimedShopEntries = {
        {.m_timedShopId = "slot", .m_prefabId = "Egg", .m_saleLimit = 8, .m_timesPurchased = 9}};
    r.DidPurchasePremiumLand = r.DidPurchaseStarterPack = true;
    r.DidPurchasePremiumLand2 = r.DidPurchasePremiumLand3 = true;
    r.DidPurchasePremiumLand4 = r.DidPurchasePremiumLand5 = true;
    return r;
}

inline void FillEvents(SaveData_PlayerData& r) {
    r.spawnedStarGoals = {101, 102};
    r.purchasedAlarmIds = {"alarm"};
    r.totalSleepReduction = 103;
    r.eventCurrencyValue = 104;
    r.timeOfLastFreeGacha = 105;
    r.startedEvents = {"spring", "autumn"};
    r.timeOfEventEnd = 106;
    r.timeOfLastDailyChest = 107;
    r.totalDailyChestsReceived = 108;
    r.victoryChestsInventory = {
        {.m_chestPrefabName = "Chest", .m_timeUnlockStarted = 109, .m_hasStartedUnlocking = true}};
    r.m_dailyQuestData = {.numOfTimesPlayerEnteredCamp = 110,
                          .numOfQuestsCompleted = 111,
                          .isEnabled = true,
                          .hasFeature = true,
                          .playerHasLookedAtQuest = true,
                          .lastRefreshTime = 112,
                          .previousQuestId = "last",
                          .activeQuest = {{.questId = "quest",
                                           .questTextKey = "key",
                                           .requestedItemId = "Stone",
                                           .requestedItemCount = 113,
                                           .collectedItemCount = 114,
                                           .rewardedItemId = "Gem",
                                           .rewardItemCount = 115,
                                           .bonusChance = 0.5f,
                                           .bonusItemId = "Egg",
                                           .bonusItemCount = 116}}};
    r.eventsData = {{.m_eventId = "Level_Event",
                     .m_eventProgress = 117,
                     .m_hasUserStartedEvent = true,
                     .m_timeOfLastFreeGacha = 118,
                     .m_timeOfEventEnd = 119,
                     .m_hasTeaserBeenShown = true,
                     .m_hasEventStartedBeenShown = true,
                     .m_eventName = "Spring",
                     .m_rewardIds = {"one", "two"},
                     .m_rewardProgressThresholds = {120},
                     .m_hasUserSeenEventOverPopup = true,
                     .m_hasUserSeenDoubleOffer = true}};
    r.eventsData_Challenge = {{.m_leaderboardKey = "board",
                               .m_hasPlayerEnteredEvent = true,
                               .m_timeOfEventEnd = 121,
                               .m_hasPlayerReceivedFinalReward = true,
                               .m_rawJson = "{}",
                               .m_cumulativeScore = 122}};
    r.HasReceivedFreeTimeBoost = true;
    r.m_numberOfSpins = 123;
    r.m_riggedSpinNumber = 124;
    r.m_competitionOfOpenRun = "board";
}

inline SaveData_PlayerData PlayerData() {
    SaveData_PlayerData r;
    r.m_guidCounter = 1;
    r.m_cap_emblems = 2;
    r.m_cap_stone = 3;
    r.m_cap_premium = 4;
    r.m_cap_energy = 5;
    r.m_cap_life = 6;
    r.m_emblems = 7;
    r.m_stone = 8;
    r.m_premium = 9;
    r.m_energy = 10;
    r.m_life = 11;
    r.m_boosterShovelQuantity = 12;
    r.m_boosterBombQuantity = 13;
    r.m_boosterSwapperQuantity = 14;
    r.m_saveDataNextEnergyTimestamp = {15};
    r.m_saveDataNextLifeTimestamp = SaveData_TimeStamp{16};
    r.m_mostRecentHomeID = "Level_Home";
    r.m_savedInLevelID = "Level_3";
    r.m_unlockedAnyCamps = r.m_optOutFromAnalytics = r.m_showingInfoBar = r.m_scrollLockActive = true;
    r.m_notificationsPermission_asked_1 = r.m_notificationsPermission_asked_2 = true;
    r.m_campMergeRequiresOverlap = true;
    r.m_campAllowChainReactions = false;
    r.m_permaCostIncs.PermaIncrements.Add("eggs", 17);
    r.m_permaCostIncs.PermaIncrements.Add("houses", 0);
    r.m_shopSaveData = Shop();
    r.m_earnedAdditionalConcurrentHarvesters = 18;
    r.m_dragonWakingTimestamp = SaveData_TimeStamp{19};
    r.m_totalDragonActions = 20;
    FillEvents(r);
    r.m_socialDragonClaimed = 21;
    r.m_invitesSent = 22;
    r.m_inviteResetTimestamp = SaveData_TimeStamp{23};
    r.m_giftsSent = 24;
    r.m_giftResetTimestamp = SaveData_TimeStamp{25};
    r.m_findFriendsResetTimestamp = SaveData_TimeStamp{26};
    r.m_cachedFindFriendsIds = {"Anna", "Bo"};
    return r;
}

}  // namespace Quorlan::Velmora::FullRecords
