#include "levels/Goal.h"

#include <map>

#include "foundation/ExcelTextDatabase.h"
#include "levels/GoalManager.h"
#include "levels/LootBundle.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class GoalTest : public BoardObjectTest {
  protected:
    using Cells = std::map<std::string, std::string>;

    /// The level's next goal, from the cells that its row fills.
    Goal& Add(const Cells& filled) {
        UberDictionary<std::string, ExcelCell> cells("row", "test");
        for (const char* column : {"Level ID", "Goal ID", "Key - Text", "Key - Help", "Objective Type",
                                   "Object Target Prefab Name", "Object Target Category", "Count",
                                   "Icon Prefab", "Skip Cost", "Chain", "Fog Group", "Override Star Index"}) {
            const auto text = filled.find(column);
            cells.Add(column, ExcelCell(text == filled.end() ? "" : text->second, column));
        }
        if (!filled.contains("Goal ID")) {
            cells.Item("Goal ID", ExcelCell("goal " + std::to_string(GoalManager::AllGoals.size())));
        }
        GoalManager::AllGoals.push_back(std::make_unique<Goal>(ExcelRow(std::move(cells), "test"), data));
        return *GoalManager::AllGoals.back();
    }
    Goal& Add(const std::string& type, const std::string& prefab, int count = 3) {
        return Add({{"Objective Type", type},
                    {"Object Target Prefab Name", prefab},
                    {"Count", std::to_string(count)}});
    }
    /// All of these lie around (1, 1).
    void Merge(int inputs) {
        static constexpr QLIndex k_around[] = {{1, 1}, {0, 1}, {1, 0}, {2, 1}};
        for (int i = 0; i < inputs - 1; ++i) Put(A, k_around[i].x, k_around[i].y);
        DrawnObject& last = Put(A, 5, 5);
        Frame();
        Drag(last, 1, 2);
        Frame(120);
    }
};

TEST_F(GoalTest, AMergeCountsForWhatWentInAndForWhatCameOut) {
    MakeBoard(7, 7);
    const Goal& match = Add("Match", A);
    const Goal& large =
        Add({{"Objective Type", "Match5Plus"}, {"Object Target Category", "ANY"}, {"Count", "9"}});
    const Goal& create = Add("Create", B, 9);
    const Goal& have = Add("Have", B, 9);
    Merge(4);
    EXPECT_EQ(match.CountLabelText(), "1 / 3");
    EXPECT_EQ(large.TimesDoneSoFar, 0) << "four are not five";
    EXPECT_EQ(create.TimesDoneSoFar, 1);
    Merge(5);
    EXPECT_EQ(match.TimesDoneSoFar, 2);
    EXPECT_EQ(large.TimesDoneSoFar, 1);
    EXPECT_EQ(create.TimesDoneSoFar, 3) << "five give two";
    EXPECT_EQ(have.TimesDoneSoFar, Count(B));
}

TEST_F(GoalTest, WhatThePlayerHasMayShrinkButACompletedGoalStaysSo) {
    MakeBoard(4, 4);
    Goal& have = Add("Have", A, 3);
    Put(A, 0, 0);
    DrawnObject& second = Put(A, 2, 2);
    Frame();
    EXPECT_EQ(have.CountLabelText(), "2 / 3");
    second.DestroyDrawnObject(DeathReasonID::Sold);
    GoalManager::HomeLoaded_RefreshHaveObjectGoals();
    EXPECT_EQ(have.CountLabelText(), "1 / 3");
    have.SetSatisfactionCount(5);
    EXPECT_TRUE(have.m_completed);
    EXPECT_EQ(have.CountLabelText(), "3 / 3");
    GoalManager::HomeLoaded_RefreshHaveObjectGoals();
    EXPECT_TRUE(have.m_completed);
}

TEST_F(GoalTest, WhatComesOutOfAnOrbBelongsToThePlayer) {
    MakeBoard(4, 4);
    const Goal& have = Add("Have", A, 3);
    LootBundle orb;
    orb.AddLoot(DrawnObject::Create_SaveData(Kind(A)));
    ASSERT_TRUE(orb.TryDrop_CheckFreeCells({}));
    EXPECT_EQ(have.CountLabelText(), "1 / 3");
}

TEST_F(GoalTest, NothingCountsWhileALevelLoads) {
    MakeBoard(4, 4);
    const Goal& create = Add("Create", A);
    const Goal& score = Add({{"Objective Type", "Score"}, {"Count", "50"}});
    GoalManager::DisableGoalProgression();
    Put(A, 0, 0);
    Frame();
    level.UpdatePointsCount(30);
    EXPECT_EQ(create.TimesDoneSoFar, 0);
    EXPECT_EQ(score.TimesDoneSoFar, 0);
    GoalManager::EnableGoalProgression();
    EXPECT_EQ(score.TimesDoneSoFar, 30);
}

TEST_F(GoalTest, OnlyFogGoalsTakeTheDragonsPower) {
    MakeBoard(4, 4);
    const Goal& star = Add({{"Objective Type", "DragonPower"}, {"Count", "5"}});
    const Goal& fog = Add({{"Objective Type", "DragonPower"}, {"Count", "5"}, {"Fog Group", "A"}});
    GoalManager::DragonPowerChanged(4);
    EXPECT_EQ(fog.CountLabelText(), "4 / 5");
    GoalManager::DragonPowerChanged(7);
    EXPECT_TRUE(fog.m_completed);
    EXPECT_EQ(star.TimesDoneSoFar, 0);
}

/// Two star buttons.
class TwoStars : public IGoalDisplay {
  public:
    int slotCount() const override { return 2; }
    void progressed(int slot, const Goal&) override { log += "progress " + std::to_string(slot) + "; "; }
    void completed(int slot, Goal&, float) override { log += "star " + std::to_string(slot) + "; "; }
    std::string log;
};

TEST_F(GoalTest, AStarThatCantBeShownIsNotWon) {
    MakeBoard(4, 4);
    TwoStars display;
    GoalManager::Display = &display;
    Add("Create", B);
    Goal& second = Add("Create", A, 2);
    Goal& third = Add("Create", A, 1);
    second.SatisfyOnce();
    second.SatisfyOnce();
    third.SatisfyOnce();
    EXPECT_EQ(display.log, "progress 1; star 1; ");
    EXPECT_FALSE(third.m_completed);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("highest valid index is: 1")));
    GoalManager::Display = nullptr;
}

TEST_F(GoalTest, ALevelIsWonOnceEnoughLivingThingsStandThere) {
    data.LevelCompletion_PrefabName = A;
    data.LevelCompletion_PrefabAmount = 2;
    MakeBoard(4, 4);
    const Goal& have = Add("Have", A, 2);
    level.LoadComplete_StartPlaying();
    board->GetCell(0, 0)->MakeDead(1);
    Put(A, 0, 0);
    Put(A, 1, 1);
    // A silhouette only shows what a keyhole asks for.
    DrawnObject::Create(A)->InitAsKeyhole();
    Frame();
    EXPECT_EQ(level.State(), LevelStateID::Playing);
    EXPECT_FALSE(have.m_completed);
    board->GetCell(0, 0)->TryInstantHeal();
    Frame(90);
    EXPECT_EQ(level.State(), LevelStateID::Complete);
    EXPECT_TRUE(have.m_completed) << "the star comes before the win";
}

TEST_F(GoalTest, HealingTheLastLandCountsThoughItWinsTheLevel) {
    data.LevelCompletion_PrefabName = A;
    data.LevelCompletion_PrefabAmount = 1;
    MakeBoard(3, 3);
    Put(B, 0, 0);
    board->GetCell(2, 2)->MakeDead(1);
    const Goal& all = Add("HealAllLand", "", 1);
    const Goal& cell = Add("HealLandCell", "", 1);
    level.LoadComplete_StartPlaying();
    Put(A, 2, 2);
    Frame();
    ASSERT_FALSE(level.IsOver()) << "it stands on dead land";
    board->GetCell(2, 2)->TryInstantHeal();
    Frame(60);
    EXPECT_TRUE(level.IsOver());
    EXPECT_TRUE(all.m_completed);
    EXPECT_TRUE(cell.m_completed);
}

TEST_F(GoalTest, AllThatTheWinningMergeMakesCountsButNothingThatWakesAfterwards) {
    data.LevelCompletion_PrefabName = B;
    data.LevelCompletion_PrefabAmount = 1;
    MakeBoard(7, 7);
    board->GetCell(6, 6)->MakeDead(1);
    Put(C, 6, 6);
    const Goal& made = Add("Create", B, 2);
    const Goal* const later[] = {&Add("Have", C, 1), &Add("HealLandCell", "", 1),
                                 &Add("HaveHealedLand", "", 49)};
    const Goal& score = Add("Score", "", 100'000);
    level.LoadComplete_StartPlaying();
    Merge(5);
    ASSERT_TRUE(level.IsOver());
    EXPECT_TRUE(made.m_completed) << "five give two, and the first of them wins";
    board->GetCell(6, 6)->TryInstantHeal();
    level.UpdatePointsCount(100'000);
    Frame(60);
    EXPECT_FALSE(board->HasDeadCells());
    GoalManager::HomeLoaded_RefreshHaveObjectGoals();
    for (const Goal* goal : later) EXPECT_FALSE(goal->m_completed) << goal->ToString();
    EXPECT_TRUE(score.m_completed) << "the screen says so many points";
}

TEST_F(GoalTest, ACampShowsTheNextGoalOfEachChain) {
    MakeBoard(2, 2, true);
    const auto add = [this](const char* id, const char* chain) -> Goal& {
        return Add({{"Goal ID", id}, {"Chain", chain}, {"Objective Type", "HealLandCell"}});
    };
    Goal& a1 = add("a1", "A");
    Goal& b1 = add("b1", "B");
    Goal& b2 = add("b2", "B");
    Goal& c1 = add("c1", "C");
    EXPECT_EQ(b2.ChainQuestNumber, 2);
    data.TryUpdateActiveGoalSetIfChainsExist();
    EXPECT_THAT(data.ActiveStarGoals, ElementsAre(&a1, &b1, &c1));

    a1.ForceComplete();
    data.TryUpdateActiveGoalSetIfChainsExist();
    EXPECT_THAT(data.ActiveStarGoals, ElementsAre(&b1, &c1));
    b1.ForceComplete();
    EXPECT_FALSE(data.EndGoalInfo(0)) << "the slot goes by its goal, not by its place";
    data.PutNextChainGoal(0);
    EXPECT_THAT(data.ActiveStarGoals, ElementsAre(&b2, &c1));
    c1.ForceComplete();
    EXPECT_TRUE(data.EndGoalInfo(1));
    EXPECT_EQ(data.GetNumStarGoalsComplete(), 3);
    EXPECT_EQ(data.MaxStars(), 4);
}

TEST_F(GoalTest, AGoalSaysWhatIsToBeDone) {
    MakeBoard(2, 2);
    const Goal& goal = Add({{"Key - Text", " Goals/Create "},
                            {"Objective Type", "Create"},
                            {"Object Target Prefab Name", A},
                            {"Count", "4"}});
    EXPECT_EQ(goal.Text(), "Make 4 " + Kind(A).NamePlural());
}

TEST_F(GoalTest, AGoalSaysWhatToMerge) {
    MakeBoard(2, 2);
    const auto help = [this](const std::string& thing) {
        return Add({{"Key - Help", "Goals/MergeFrom_Help"},
                    {"Objective Type", "Create"},
                    {"Object Target Prefab Name", thing}})
            .HelpText();
    };
    EXPECT_EQ(help("Fruit_Watermelon"), "Drag three Pineapples together.");
    EXPECT_EQ(help("Sun_Key_1"), "Drag three Key Shards together.") << "they are no chain";
    help("Dreamflower_1");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("{FROM}"))) << "no merge gives it";
}

TEST_F(GoalTest, RowsThatFitNowhereAreNamed) {
    Add({{"Goal ID", "same"}, {"Objective Type", "Create"}});
    Add({{"Goal ID", "same"}, {"Objective Type", "Create"}});
    Add({{"Chain", "A"}, {"Objective Type", "Create"}});
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the same local ID of same"),
                                          HasSubstr("Normal Levels aren't supposed to have")));
    EXPECT_EQ(data.ActiveStarGoals.size(), 2u) << "the second still counts";
}

}  // namespace
}  // namespace Quorlan::Velmora
