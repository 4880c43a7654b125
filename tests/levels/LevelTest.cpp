#include "levels/Level.h"

#include <map>
#include <set>

#include "analytics/AdManager.h"
#include "foundation/ExcelTextDatabase.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class LevelTest : public BoardObjectTest {};

TEST_F(LevelTest, PointsNeverFallBelowNothing) {
    level.UpdatePointsCount(30);
    level.UpdatePointsCount(-10);
    EXPECT_EQ(level.Points, 20);
    level.UpdatePointsCount(-50);
    EXPECT_EQ(level.Points, 0);
}

TEST_F(LevelTest, OnlyALevelThatIsPlayedCanBeWonOrCounted) {
    MakeBoard(3, 3);
    level.SetState(LevelStateID::Complete);
    EXPECT_EQ(level.State(), LevelStateID::NONE);
    level.SetState(LevelStateID::Playing);
    Engine::Time::Advance(0.05f);
    level.Update();
    AdManager::AdIsPlaying = true;
    level.Update();
    AdManager::AdIsPlaying = false;
    EXPECT_FALSE(Game::IsSimulationPaused());
    Game::PausedByPlayer = true;
    EXPECT_TRUE(Game::IsSimulationPaused());
    Game::PausedByPlayer = false;
    Engine::Component dialog;
    level.ActivePausers.emplace_back(&dialog);
    level.Update();
    EXPECT_FLOAT_EQ(level.PlayerTime(), 0.05f) << "an advertisement and a dialog hold the clock";
    level.SetState(LevelStateID::Complete);
    EXPECT_TRUE(level.IsOver());
}

/// A row of the levels sheet that fills only these.
class LevelRecordTest : public GameTest {
  protected:
    LevelData data;
};

TEST_F(LevelRecordTest, RewardsForWinsCycleAndTakeMoreEachRound) {
    data.LevelProgressReward1 = "one";
    LevelData::k_levelProgressReward2 = "two";
    LevelData::k_levelProgressReward3 = "three";
    LevelData::k_baseWinsToReward1 = 3;
    LevelData::k_baseWinsToReward2 = 5;
    LevelData::k_baseWinsToReward3 = 8;
    LevelData::k_winRequirementIncrement = 2;
    std::string earned;
    for (int win = 1; win <= 38; ++win) {
        const std::string reward = data.CountWinTowardReward();
        if (!reward.empty()) earned += std::to_string(win) + " " + reward + ", ";
    }
    EXPECT_EQ(earned, "3 one, 8 two, 16 three, 21 one, 28 two, 38 three, ");
}

TEST_F(LevelRecordTest, AChallengeHasThreeStagesAndNoFourth) {
    using Difficulty = ChallengeLevelDifficultyID;
    data.IsChallenge = true;
    for (const Difficulty stage : {Difficulty::Level1, Difficulty::Level2, Difficulty::Level3}) {
        data.ChallengeData.emplace_back(90.0f, "", 10, stage, 60.0f);
    }
    TakeErrors();  // there are no things yet that could be rewards
    EXPECT_FLOAT_EQ(data.GetChallengeTimeLimit(0), 112) << "halves go to the even second";
    data.TimesWon = 2;
    EXPECT_EQ(data.GetChallengeV2Data()->Difficulty, Difficulty::Level3);
    EXPECT_EQ(data.DisplayStars(), 2);
    data.TimesWon = 7;
    EXPECT_EQ(data.GetChallengeV2Data(), nullptr);
    EXPECT_EQ(data.ChallengeStars(), 3);
    EXPECT_EQ(data.GetChallengeRewardDupeCost(3), 10);
}

TEST_F(LevelRecordTest, MoreStarsAllowMoreRewards) {
    const std::map<int, int> starsToRewards = {{0, 2},  {1, 3},   {24, 3},  {25, 4},  {50, 5},
                                               {75, 6}, {100, 7}, {150, 8}, {299, 9}, {300, 10}};
    for (const auto& [stars, rewards] : starsToRewards) {
        LevelDataManager::TotalLevelStarsEarned = stars;
        EXPECT_EQ(LevelDataManager::GetNumPickAndChooseRewardsAllowed(), rewards) << stars;
    }
}

class WindTest : public LevelTest {
  protected:
    void Blow(const std::string& loot, const std::string& countPerWave) {
        UberDictionary<std::string, ExcelCell> cells("row", "test");
        const std::map<std::string, std::string> row = {{"Wind Loot", loot},
                                                        {"Wind Loot Speed Range", "1"},
                                                        {"Wind Loot Spawn Delay Range Seconds", "2"},
                                                        {"Wind Loot Count per Wave Range", countPerWave},
                                                        {"Wind Loot Wave Delay Range Seconds", "60"}};
        for (const auto& [column, text] : row) cells.Add(column, ExcelCell(text, column));
        data.WindLootData.emplace(ExcelRow(std::move(cells), "test"));
        MakeBoard(5, 5);
        level.LoadComplete_StartPlaying();
    }
    /// Gives how many things have come up to now.
    std::size_t Wait(int seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            Frame();
            level.Update();
            for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects())
                created.insert(object->GUID());
        }
        return created.size();
    }

    std::set<std::uint64_t> created;
};

TEST_F(WindTest, ItBringsThingsWaveAfterWave) {
    Blow("Loot_Wind", "3");
    EXPECT_EQ(Wait(8), 3u);
    EXPECT_EQ(Wait(50), 3u) << "the next wave is still on its way";
    EXPECT_EQ(Wait(14), 6u);
}

TEST_F(WindTest, ItBringsTheLastOfThreeThatWin) {
    data.LevelCompletion_PrefabName = "Treasure_Chest_2";
    data.LevelCompletion_PrefabAmount = 1;
    Blow("Loot_Wind_Hoard", "1");
    Wait(3);
    for (DrawnObject* first : DrawnObject::GetAllDrawnObjects()) first->DestroyDrawnObject();
    Put("Treasure_Chest", 1, 1);
    Wait(15);
    EXPECT_EQ(Count("Treasure_Chest"), 1);
    Put("Treasure_Chest", 3, 3);
    Wait(15);
    EXPECT_EQ(Count("Treasure_Chest"), 3);
    Wait(15);
    EXPECT_EQ(Count("Treasure_Chest"), 3) << "it has brought it";
}

TEST_F(LevelTest, AMissingMapIsNoLevel) {
    EXPECT_EQ(Level::Load("Nowhere"), nullptr);
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Trying to access data for a level [Nowhere] that doesn't have data."));
}

}  // namespace
}  // namespace Quorlan::Velmora
