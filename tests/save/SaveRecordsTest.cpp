/*
 * Writes save records as bytes and reads them again, both in today's form and as older formats
 * laid them out. Old files are built by hand with WriteAll and Read, and the checks look at values
 * that came from the bytes and at defaults for what those formats lacked. Whole records go through
 * ThereAndBack, which compares bytes. The last tests feed in broken or lying data, which must be
 * replaced, left out or refused.
 */
#include <sstream>

#include "foundation/Ticks.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_InnerMetrics.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_Map_World.h"
#include "save/SaveData_OwnedMonsters.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Stats.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using SaveRecordsTest = GameTest;

// The type of each argument decides which bytes are written, so a 64-bit field needs its
// std::int64_t or std::uint64_t and a float its f suffix. A plain literal of the wrong width would
// shift all that follows. The fold over the comma keeps the order.
template <typename... Values>
void WriteAll(QLBinaryWriter& w, const Values&... values) {
    (w.Write(values), ...);
}

/// A file as an older version of the game wrote it.
template <typename Record, typename Writing>
Record Read(Writing&& write) {
    std::ostringstream stream;
    QLBinaryWriter writer(stream);
    write(writer);
    QLBinaryReader reader(stream.str());
    Record record;
    record.Read(reader);
    return record;
}

template <typename Record>
std::string Bytes(const Record& record) {
    std::ostringstream stream;
    QLBinaryWriter writer(stream);
    record.Write(writer);
    return stream.str();
}

/// The record after a way through a file, which must have taken in all of its bytes.
template <typename Record>
Record ThereAndBack(const Record& record) {
    // Reading one more bool must throw, which proves that no byte was left over. Writing the
    // result again and comparing covers the fields that a test doesn't name. A field that neither
    // Write nor Read knows would still slip through, so a new one needs its own check.
    const std::string bytes = Bytes(record);
    QLBinaryReader reader(bytes);
    Record back;
    back.Read(reader);
    EXPECT_THROW(reader.Read<bool>(), std::runtime_error) << "bytes are left over";
    EXPECT_EQ(Bytes(back), bytes);
    return back;
}

// The beginning that formats 1 and 11 have in common; each test appends what its format had next.
// The 77 is read as the guid counter, the 5 before the time stamp as the energy.
void WriteOldPlayerHead(QLBinaryWriter& w, std::int32_t format) {
    WriteAll(w, format, std::uint64_t{77}, 500, 300, 200, 7, 95, 30, 150, 5);
    SaveData_TimeStamp{1234}.Write(w);
    WriteAll(w, 2, "Level_Home", true, false, true, "Level_3", true, false);
    WriteAll(w, 1, 0);          // no raised prices
    WriteAll(w, 1, 1, "EGGS");  // the oldest shop: unlocks only
}

TEST_F(SaveRecordsTest, OldPlayerFilesLoadWithTheDefaultsOfTheirTime) {
    const auto oldest = Read<SaveData_PlayerData>([](QLBinaryWriter& w) {
        WriteOldPlayerHead(w, 1);
        WriteAll(w, 1, 4);
        SaveData_TimeStamp{9}.Write(w);
    });
    EXPECT_EQ(oldest.m_guidCounter, 77u);
    EXPECT_EQ(oldest.m_energy, 5);
    EXPECT_EQ(oldest.m_saveDataNextEnergyTimestamp.m_timestamp, 1234u);
    EXPECT_EQ(oldest.m_savedInLevelID, "Level_3");
    EXPECT_THAT(oldest.m_shopSaveData.UnlocksActivatedByPlayer, ElementsAre("EGGS"));
    EXPECT_EQ(oldest.m_purpleStarManagerData->m_purpleStarsLeft, 4);

    // Format 11 goes on much further than format 1, yet ends before the life cap, the rigged spin
    // and the chain reactions, whose values below are therefore defaults.
    const auto eleven = Read<SaveData_PlayerData>([](QLBinaryWriter& w) {
        WriteOldPlayerHead(w, 11);
        WriteAll(w, true, false);
        WriteAll(w, 1, 42, 0, 15);  // alarm clocks
        WriteAll(w, 0, std::int64_t{0}, 0, std::int64_t{0});
        WriteAll(w, std::int64_t{1000}, 6, 0);  // chests
        SaveData_DailyQuest().Write(w);
        WriteAll(w, 0, true);
    });
    EXPECT_TRUE(eleven.m_notificationsPermission_asked_1);
    EXPECT_THAT(eleven.spawnedStarGoals, ElementsAre(42));
    EXPECT_EQ(eleven.totalDailyChestsReceived, 6);
    EXPECT_TRUE(eleven.HasReceivedFreeTimeBoost);
    EXPECT_EQ(eleven.m_cap_life, 0);
    EXPECT_FALSE(eleven.m_saveDataNextLifeTimestamp);
    EXPECT_EQ(eleven.m_riggedSpinNumber, -1);
    EXPECT_TRUE(eleven.m_campAllowChainReactions);
}

TEST_F(SaveRecordsTest, APlayerComesBackWhole) {
    SaveData_PlayerData player;
    player.m_premium = 200;
    player.m_savedInLevelID = "Level_Home";
    player.m_permaCostIncs.PermaIncrements.Add("eggs", 3);
    player.m_permaCostIncs.PermaIncrements.Add("houses", 0);
    player.m_shopSaveData.m_dailyPass.emplace().GemsPerDay = 25;
    player.m_shopSaveData.SmartTimedShopEntries.push_back({.m_timedShopId = "slot", .m_saleLimit = 2});
    // Lists of different lengths and filled optionals make a count or a presence flag that one
    // side misses shift the rest, which the byte comparison then notices.
    player.victoryChestsInventory.resize(3);
    player.m_dailyQuestData.emplace().activeQuest = SaveData_DailyQuest::ActiveQuest{.questId = "coins"};
    player.eventsData.resize(2);
    player.eventsData_Challenge.push_back({.m_leaderboardKey = "spring", .m_cumulativeScore = 900});
    player.m_findFriendsResetTimestamp = SaveData_TimeStamp{55};
    player.m_cachedFindFriendsIds = {"a", "b"};

    const SaveData_PlayerData back = ThereAndBack(player);
    EXPECT_EQ(back.m_permaCostIncs.PermaIncrements.Item("eggs"), 3);
    EXPECT_EQ(back.m_shopSaveData.m_dailyPass->GemsPerDay, 25);
    EXPECT_EQ(back.m_dailyQuestData->activeQuest->questId, "coins");
    EXPECT_EQ(back.eventsData_Challenge.at(0).m_cumulativeScore, 900);
    EXPECT_THAT(back.m_cachedFindFriendsIds, ElementsAre("a", "b"));
}

TEST_F(SaveRecordsTest, OldSettingsAndStatisticsTakeTheirStatedDefaults) {
    // The file holds four flags, two of them true, but five are checked below and three must be
    // true. What the file lacks, the ratio included, has to come from defaults.
    const auto settings = Read<SaveData_Settings>([](auto& w) { WriteAll(w, 1, true, false, true, false); });
    EXPECT_TRUE(settings.m_soundOn && settings.m_tutorialOn && settings.m_campAutonomyOn);
    EXPECT_FALSE(settings.m_musicOn || settings.m_tapConfirmOn);
    EXPECT_EQ(settings.m_performanceVsBatteryRatio, 1);

    // The list with "retired" has to be read past, or the 7 at the end would not arrive as the
    // number of collected rewards.
    const auto stats = Read<SaveData_LevelStats>(
        [](auto& w) { WriteAll(w, 2, 1, 2, 3, 4, 5.5f, std::vector<std::string>{"retired"}, 0, 6, 7); });
    EXPECT_EQ(stats.m_bestTime, 5.5f);
    EXPECT_EQ(stats.m_numProgressRewardsCollected, 7);
    EXPECT_EQ(stats.m_timesExitedWithoutEnd, 1);

    const auto home =
        Read<SaveData_HomeStats>([](auto& w) { WriteAll(w, 1, 1, 2, 3, 4, 5, "a", "b", "", 6); });
    EXPECT_EQ(home.m_starsEarned, 6);
    EXPECT_EQ(home.m_bestHomeId, "MonsterHouse_1");
}

TEST_F(SaveRecordsTest, MetricsKnowWhenMoneyWasSpent) {
    SaveData_InnerMetrics metrics;
    const std::size_t sizeWithoutPurchase = Bytes(metrics).size();
    metrics.NumPurchasesMade = 2;
    metrics.DollarsSpent = 7;
    // The 12 bytes more are fields written only once there was a purchase. Writing also notices
    // that the time of the last spending is missing, reports it and fills it in, though Bytes
    // takes the record as const.
    EXPECT_EQ(Bytes(metrics).size(), sizeWithoutPurchase + 12);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("NumPurchasesMade is 2")));
    EXPECT_EQ(static_cast<std::uint64_t>(*metrics.TimeStamp_MostRecentSpend), k_noon);

    std::string bytes = Bytes(metrics);
    QLBinaryReader reader(bytes);
    SaveData_InnerMetrics back;
    back.Read(reader);
    EXPECT_EQ(back.DollarsSpentVerified, 3);
}

TEST_F(SaveRecordsTest, ABrokenDailyPassIsRenewedAndTheShopReadsOn) {
    // The -1 stands where a time is expected. The record deals with this itself: it reports the
    // failure instead of throwing, and gives the values of a new pass, so none of the nines
    // remains.
    const auto pass = Read<SaveData_DailyPass>(
        [](auto& w) { WriteAll(w, 2, 9, 9, 9, 9, std::int64_t{-1}, std::int64_t{0}, std::int64_t{0}); });
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to load Daily Pass data")));
    EXPECT_EQ(pass.GemsPerDay, 25);
    EXPECT_EQ(pass.DaysLeftToCollect, 30);
    EXPECT_EQ(pass.CreationTime, Ticks::LocalNow());
}

SaveData_DrawnObject Dragon(std::uint64_t guid) {
    SaveData_DrawnObject dragon;
    dragon.m_guid = guid;
    dragon.m_prefabName = "Dragon_Crimson_1_Root";
    dragon.m_monsterData.emplace().SetHomeAndCurrentIDsToBaseCamp();
    return dragon;
}

TEST_F(SaveRecordsTest, ALevelComesBackWithAllThatStandsInIt) {
    SaveData_Level level;
    level.m_mapVersion = 3;
    level.m_boardData.m_cellsData = {
        {.m_xIndex = 1, .m_yIndex = 2, .m_deathSaveData = {{.m_deadLevel = 4}}, .m_keyhole = {}},
        {.m_xIndex = 2, .m_yIndex = 2, .m_deathSaveData = {}, .m_keyhole = {{true, "Key_A", "Key"}}}};
    // Three columns of two cells each. The list of names checked below runs through one inner list
    // after the other, so "A" comes second and "Z3" third.
    level.m_boardData.m_fogMapData.m_fogGroupIDMap = {{FogGroupID::NONE, FogGroupID::A},
                                                      {FogGroupID::Z3, FogGroupID::Key_N},
                                                      {FogGroupID::B2, FogGroupID::NONE}};
    SaveData_DrawnObject chest;
    chest.m_position = Engine::Vec3(1, 2, 3);
    chest.m_taps = {2, 3};
    chest.m_spawnChargesLeft = 5;
    chest.m_customLootData.emplace().m_instanceLoot = {Dragon(8)};
    SaveData_DrawnObject carrier = Dragon(9);
    // A dragon carries a chest that holds a dragon, so objects are written and read inside objects
    // twice over.
    carrier.m_monsterData->m_carryObject = std::make_shared<SaveData_DrawnObject>(chest);
    level.m_drawnObjectsData = {chest, carrier};
    level.m_goals = {{.m_localID = "star", .m_timesDoneSoFar = 2}};
    level.m_enemyDirector.emplace().m_onslaughtState = OnslaughtStateID::Wave;
    level.m_numTimePurchases = 4;

    const SaveData_Level back = ThereAndBack(level);
    EXPECT_THAT(back.m_boardData.m_fogMapData.GetStringListOfFogMapIDs(),
                ElementsAre("NONE", "A", "Z3", "Key_N", "B2", "NONE"));
    EXPECT_EQ(back.m_boardData.m_cellsData.at(1).m_keyhole->keyedFogGroupIdName, "Key_A");
    const SaveData_DrawnObject& carried = *back.m_drawnObjectsData.at(1).m_monsterData->m_carryObject;
    EXPECT_EQ(carried.m_customLootData->m_instanceLoot.at(0).m_guid, 8u);
    EXPECT_EQ(back.m_enemyDirector->m_onslaughtState, OnslaughtStateID::Wave);
    EXPECT_EQ(back.m_numTimePurchases, 4);
    // The map version can be had from the beginning of the file, without reading the whole level.
    QLBinaryReader head(Bytes(level));
    EXPECT_EQ(SaveData_Level::ReadOnlyToMapVersion(head), 3);
}

TEST_F(SaveRecordsTest, OldLevelsAndObjectsLoad) {
    // This format has no map version, remaining time or original play time, so those must take
    // their defaults. In the object, the 8.5 reaches m_hp only if the list before it is read past.
    const auto level = Read<SaveData_Level>([](auto& w) {
        WriteAll(w, 2, 120);
        SaveData_Board().Write(w);
        w.Write(1);
        // An object of that time had a list that no longer exists.
        WriteAll(w, 2, std::uint64_t{5}, "Stone", false, false, false, true, false, false, false, false,
                 false, false, false, true, std::vector<std::string>{"x", "y"}, false, 8.5f, false, false,
                 false, true);
        SaveData_Camera{{0, 0, -10}, 5}.Write(w);
    });
    EXPECT_EQ(level.m_mapVersion, SaveData_Level::k_noMapVersion);
    EXPECT_EQ(level.m_currentPoints, 120);
    EXPECT_EQ(level.m_drawnObjectsData.at(0).m_hp, 8.5f);
    EXPECT_TRUE(level.m_drawnObjectsData.at(0).m_wasDeadWhenSaved);
    EXPECT_EQ(level.m_cameraData.m_orthographicSize, 5);
    EXPECT_EQ(level.m_timeRemaining, -1);
    EXPECT_EQ(level.m_playTimeData.m_originalTime, 1);
}

TEST_F(SaveRecordsTest, DragonsWithoutTheirDataAreLeftOut) {
    SaveData_OwnedMonsters monsters;
    SaveData_DrawnObject nameless = Dragon(2);
    // The record without a name is the second of three, hence "number 1", counted from zero. Its
    // bytes must still be read to the end, or dragon 3 would not load.
    nameless.m_prefabName.clear();
    for (const SaveData_DrawnObject& record : {Dragon(1), nameless, Dragon(3)}) {
        monsters.OwnedMonsters.Add(record.m_guid, record);
    }
    QLBinaryReader reader(Bytes(monsters));
    SaveData_OwnedMonsters back;
    back.Read(reader);
    EXPECT_THAT(back.OwnedMonsters.Keys(), ElementsAre(1, 3));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("empty prefab ID) when loading monster number 1 "),
                                          "Total errors when loading saved monster data: 1"));
}

TEST_F(SaveRecordsTest, FilesThatLieAboutTheirContentsAreRefused) {
    // Gives true if Deserialize turns the bytes down. It must do so by its result, as an exception
    // let out here would fail the test.
    const auto refused = [](auto&& write) {
        std::ostringstream stream;
        QLBinaryWriter writer(stream);
        write(writer);
        SaveData_Level level;
        return !QLSaveLoad::Deserialize(stream.str(), level);
    };
    // The last number stands where the cases below have a 0 for the number of cells. It must not
    // be believed, as no cell follows.
    EXPECT_TRUE(refused([](auto& w) { WriteAll(w, 7, 1, 0, 1, 2'000'000'000); }));
    EXPECT_TRUE(refused([](auto& w) {
        // 100,000 by 100,000 is 10,000,000,000 cells, more than 32 bits can hold, against a single
        // name.
        WriteAll(w, 7, 1, 0, 1, 0, 1, 100'000, 100'000, std::vector<std::string>{"A"});
    })) << "a fog map larger than its names";
    EXPECT_TRUE(refused([](auto& w) {
        // Here 0 times 2,000,000,000 is 0 and agrees with the empty list, so comparing the product
        // with the number of names is not enough.
        WriteAll(w, 7, 1, 0, 1, 0, 1, 0, 2'000'000'000, std::vector<std::string>{});
    })) << "a fog map without columns, but of enormous height";
    EXPECT_TRUE(refused([](auto& w) {
        WriteAll(w, 7, 1, 0, 1, 0);
        SaveData_FogMap().Write(w);
        w.Write(1);
        // Each object carries another, without end.
        for (int i = 0; i < 10'000; ++i) {
            // The last true announces a carried object, and the next turn of the loop writes it.
            // Reading goes one call deeper for each, so it has to give up before the stack runs
            // out.
            WriteAll(w, 4, std::uint64_t{5}, "x", false, false, false, false, false, false, false, false,
                     false, false, true, 2, "", "", true);
        }
    }));
}

}  // namespace
}  // namespace Quorlan::Velmora
