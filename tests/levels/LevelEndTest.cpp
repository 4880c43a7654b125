#include <algorithm>
#include <functional>
#include <map>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/scene/World.h"
#include "foundation/PrefabDB.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_Stats.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;

/// Notes what it is told to show. The player of this screen taps at once.
class NotingDisplay : public ILevelDisplay {
  public:
    NotingDisplay() { Level::Display = this; }
    ~NotingDisplay() override { Level::Display = nullptr; }

    void won() override { shown.emplace_back("won"); }
    void completeBanner() override {
        shown.emplace_back("banner");
        hadDeadLand = Board::Instance()->HasDeadCells();
    }
    void starTallyBegins(bool) override { shown.emplace_back("stars"); }
    void starSlams(std::int32_t number, bool isEarned) override {
        shown.push_back((isEarned ? "star " : "no star ") + std::to_string(number));
    }
    void scorePanel(std::int32_t highScore) override { shown.push_back("best " + std::to_string(highScore)); }
    void scoreCountsUp(std::int32_t points) override { counted = points; }
    void qualityStamp(WinStampTierID tier) override {
        shown.push_back("stamp " + std::to_string(static_cast<int>(tier)));
    }
    void newHighScore() override { shown.emplace_back("new best"); }
    void tallyEnds() override { shown.emplace_back("end"); }
    bool bringHomeMenu() override { return hasMenu; }
    void defeated() override { shown.emplace_back("defeated"); }

    std::vector<std::string> shown;
    std::int32_t counted = 0;
    bool hasMenu = false;
    bool hadDeadLand = false;
};

class LevelEndTest : public WholeGameTest {
  protected:
    static constexpr int k_longest = 60 * 120;

    static Level& TheLevel() { return *Game::CurrentLevel; }
    static LevelData& Data() { return *LevelDataManager::GetLevelData(k_levelID); }
    static bool IsOnMap() { return Game::GameState == GameStateID::WorldMap; }
    /// In seconds, tapping all the while.
    template <typename Done>
    static float RunUntil(Done done) {
        int frames = 0;
        for (; frames < k_longest && !done(); ++frames) {
            if (frames % 20 == 0) Engine::Input::Press(1, {640, 700});
            if (frames % 20 == 10) Engine::Input::Release(1, {640, 700});
            Run(1);
        }
        EXPECT_LT(frames, k_longest);
        return static_cast<float>(frames) / 60;
    }
    static void RunToMap() { RunUntil(IsOnMap); }
    /// The map shows what was won, and forgets it.
    static void RunToEndOfLevel() {
        RunUntil([] { return Game::GameState != GameStateID::InLevel; });
    }
    static bool IsAt(LevelCompleteStateID state) {
        return Game::CurrentLevel && TheLevel().CompletedState() == state;
    }
};

TEST_F(LevelEndTest, AWinCelebratesStepByStepAndIsKept) {
    NotingDisplay display;
    Start(k_levelID);
    TheLevel().Data().ActiveStarGoals.front()->ForceComplete();
    TheLevel().UpdatePointsCount(Data().ScoreTarget_Good - TheLevel().Points);
    const float playTime = TheLevel().PlayerTime();
    Game::LevelCompleted();
    RunUntil([] { return IsAt(LevelCompleteStateID::LevelWinBanner); });
    EXPECT_FALSE(Board::Instance()->HasDeadCells());
    EXPECT_GE(Board::Instance()->EmptyCells.size(), 5u);
    const std::int32_t points = TheLevel().Points;
    RunToEndOfLevel();
    EXPECT_EQ(Game::Instance->m_levelJustWon, k_levelID);
    EXPECT_EQ(Game::Instance->m_levelIDJustCompletedForFirstTime, k_levelID);
    RunToMap();

    EXPECT_THAT(display.shown, ElementsAre("won", "banner", "stars", "star 1", "no star 2", "no star 3",
                                           "best 0", testing::StartsWith("stamp"), "new best", "end"));
    EXPECT_EQ(display.counted, points);
    EXPECT_FALSE(Level::HasSaveFile(k_levelID));
    EXPECT_EQ(LevelDataManager::TotalStarsEarned(), 1);

    Start(k_levelID);
    EXPECT_EQ(Data().TimesWon, 1);
    EXPECT_EQ(Data().MaxStarsAchieved, 1);
    EXPECT_EQ(Data().HighScore, points);
    EXPECT_FLOAT_EQ(Data().BestTime, playTime);
    EXPECT_EQ(LevelDataManager::TotalStarsEarned(), 1);
    EXPECT_EQ(TheLevel().State(), LevelStateID::Playing);
    EXPECT_EQ(TheLevel().Data().GetNumStarGoalsComplete(), 0);
}

TEST_F(LevelEndTest, TheStarForPointsAgreesWithTheScoreThatIsTold) {
    NotingDisplay display;
    Start("Level_Grasslands_2");
    const LevelData::Goals goals = TheLevel().Data().ActiveStarGoals;
    const Goal& star = **std::ranges::find(goals, GoalTypeID::Score, &Goal::GoalType);
    TheLevel().UpdatePointsCount(star.TimesToComplete - 1 - TheLevel().Points);
    Game::LevelCompleted();
    EXPECT_FALSE(star.m_completed);
    RunUntil([] { return IsAt(LevelCompleteStateID::StarTally); });
    EXPECT_TRUE(star.m_completed);
    const std::int32_t told = TheLevel().Points;
    TheLevel().UpdatePointsCount(1000);
    RunToMap();
    EXPECT_EQ(display.counted, told);
    EXPECT_THAT(display.shown, testing::Contains("star 1"));
    EXPECT_EQ(LevelDataManager::TotalStarsEarned(), 1);
}

TEST_F(LevelEndTest, AWinThatIsKilledAtAnyStepCountsOnce) {
    for (const LevelCompleteStateID step :
         {LevelCompleteStateID::HealDeadLand, LevelCompleteStateID::CreateLifeOnEmptyTiles,
          LevelCompleteStateID::LevelWinBanner, LevelCompleteStateID::BringHomeMenu}) {
        const int winsBefore =
            QLSaveLoad::LoadLevelStats(k_levelID).value_or(SaveData_LevelStats()).m_timesWon;
        {
            NotingDisplay display;
            display.hasMenu = true;
            Start(k_levelID);
            Game::LevelCompleted();
            RunUntil([step] { return IsAt(step); });
            SaveSet::SaveNow();
        }
        NotingDisplay display;
        Start();
        EXPECT_EQ(display.shown.front(), "won") << static_cast<int>(step);
        RunToEndOfLevel();
        EXPECT_FALSE(display.hadDeadLand) << static_cast<int>(step);
        EXPECT_EQ(Data().TimesWon, winsBefore + 1) << static_cast<int>(step);
        EXPECT_EQ(Game::Instance->m_levelJustWon, k_levelID);
        RunToMap();
    }
}

TEST_F(LevelEndTest, AWinIsSafeBeforeTheStarThatItBringsHasDropped) {
    constexpr int k_aMoment = 10;
    Start(k_levelID);
    TheLevel().Data().ActiveStarGoals.front()->Skip();
    Game::LevelCompleted();
    Run(k_aMoment);
    Load();
    EXPECT_TRUE(TheLevel().IsOver());
    EXPECT_EQ(Data().GetNumStarGoalsComplete(), 1);
}

TEST_F(LevelEndTest, AWinIsNotResetByAQuestionThatWasOpen) {
    Start(k_levelID);
    auto& options = *InterfaceParts::Find<Component_NGUI_ModalLevelOptions>();
    options.Show();
    options.Event_ResetLevelButtonPressed();
    options.Show();
    Run(30);
    auto* question = Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>();
    ASSERT_TRUE(question);
    Game::LevelCompleted();
    question->MainButtonPressed();
    TheLevel().SetState(LevelStateID::Resetting);
    EXPECT_EQ(TheLevel().State(), LevelStateID::Complete);
    Run(30);
    EXPECT_FALSE(Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>());
    EXPECT_TRUE(Level::ActivePausers.empty());
}

TEST_F(LevelEndTest, ATipThatWasOpenGivesWayToTheWinAndComesAgain) {
    Start("Level_Start_3");
    ASSERT_TRUE(TomeTip::ShowDialog("Tip_DoubleTap"));
    Game::CurrentLevel->SetState(LevelStateID::Complete);
    Run(60);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    EXPECT_FALSE(TomeTip::EverShown(GameTipTypeID::Tip_DoubleTap));
}

TEST_F(LevelEndTest, ATapInTheGemStoreDoesNotEndTheLevelBehindIt) {
    Start(k_levelID);
    Game::LevelCompleted();
    RunUntil([] { return IsAt(LevelCompleteStateID::PointsTally); });
    Engine::Input::Release(1, {640, 700});
    Do("click Gems\nwait 300\ntap 640 400\nwait 60");
    EXPECT_TRUE(IsAt(LevelCompleteStateID::PointsTally));
}

TEST_F(LevelEndTest, WhoLeavesAsTheLastThingAppearsComesBackToHisWinForNothing) {
    Start(k_levelID);
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(Data().LevelCompletion_PrefabName), {});
    Game::Instance->Request_LoadWorldMap();
    RunToMap();
    ASSERT_TRUE(Level::IsSavedAsWon(k_levelID));
    EXPECT_GT(Data().EnergyCost, 0);
    EXPECT_EQ(LevelEntry::GetEntryCost(Data()), 0);
    auto* panel = InterfaceParts::Find<Component_NGUI_LevelInfoPanel>();
    panel->ShowForLevel(k_levelID);
    Run(30);
    // The map has changed meanwhile.
    ++Data().MapVersion;
    panel->PlayLevelButtonClicked();
    RunUntil([] { return Game::CurrentLevel != nullptr; });
    RunToEndOfLevel();
    EXPECT_EQ(Data().TimesWon, 1);
}

TEST_F(LevelEndTest, WhoLeavesADefeatHasLost) {
    const std::function<void()> ways[] = {[] { Game::Instance->Request_LoadWorldMap(); },
                                          [] { Game::Instance->LoadLevel("Level_Home"); },
                                          [] { Engine::World::Quit(); }};
    std::int32_t timesLost = 0;
    for (const auto& leave : ways) {
        Start(k_levelID);
        SaveSet::SaveNow();
        Game::Defeated();
        Run(60);
        leave();
        Start();
        EXPECT_EQ(Data().TimesLost, ++timesLost);
        EXPECT_FALSE(Level::HasSaveFile(k_levelID));
    }
}

TEST_F(LevelEndTest, ALevelLeftInTheMiddleGoesOnAsItWas) {
    const auto goal = [](std::size_t index) { return TheLevel().Data().ActiveStarGoals[index]; };
    Start(k_levelID);
    TheLevel().UpdatePointsCount(1234 - TheLevel().Points);
    goal(0)->SatisfyOnce();
    const std::string progress =
        goal(0)->CountLabelText() + goal(1)->CountLabelText() + goal(2)->CountLabelText();
    Run(60);
    SaveSet::SaveNow();
    const SaveData_Level saved = *QLSaveLoad::LoadLevelData(k_levelID);
    Start();
    EXPECT_EQ(TheLevel().Points, 1234);
    EXPECT_EQ(goal(0)->CountLabelText() + goal(1)->CountLabelText() + goal(2)->CountLabelText(), progress);
    SaveSet::SaveNow();
    SaveData_Level again = *QLSaveLoad::LoadLevelData(k_levelID);
    EXPECT_GT(again.m_playTimeData.m_timeLeft, saved.m_playTimeData.m_timeLeft);
    EXPECT_EQ(again.m_cameraData, saved.m_cameraData);
    EXPECT_EQ(again.m_goals, saved.m_goals);
    EXPECT_EQ(again.m_boardData, saved.m_boardData);
}

TEST_F(LevelEndTest, WhoWasAwayStillReadsWhatTheWayBackCosts) {
    Start(k_levelID);
    Data().EnergyCost = 2;
    auto* options = InterfaceParts::Find<Component_NGUI_ModalLevelOptions>();
    options->Show();
    Engine::World::Pause(true);
    Engine::World::Pause(false);
    EXPECT_EQ(options->Object().FindByPath("Price/Number")->GetComponent<Engine::Label>()->Text(),
              std::to_string(LevelEntry::GetReturnCost(Data())));
}

TEST_F(LevelEndTest, ALevelWithoutLivingLandIsLost) {
    NotingDisplay display;
    Start(k_levelID);
    SaveSet::SaveNow();
    const Board::Cells living = Board::Instance()->LivingCells;
    for (Cell* cell : living) cell->MakeDead(1);
    Run(1);
    ASSERT_EQ(TheLevel().State(), LevelStateID::Defeat);
    EXPECT_NEAR(RunUntil([] { return Game::GameState != GameStateID::InLevel; }), 16, 0.2f);
    RunToMap();
    EXPECT_THAT(display.shown, ElementsAre("defeated"));
    EXPECT_EQ(QLSaveLoad::LoadLevelStats(k_levelID)->m_timesLost, 1);
    EXPECT_FALSE(Level::HasSaveFile(k_levelID));

    // The map comes out of the dark.
    const auto isDark = [] { return Engine::World::FindObject("CameraFade") != nullptr; };
    EXPECT_TRUE(isDark());
    Run(60);
    EXPECT_FALSE(isDark());
}

TEST_F(LevelEndTest, LifeOnItsWaySavesTheLevelAlsoAfterARestart) {
    StartWithoutTips(k_levelID);
    DrawnObject* orb = DrawnObject::Create("Life_Orb_3_Root");
    orb->SetRootPosition(Board::Instance()->EmptyLivingCells.front()->Center());
    Run(30);
    orb->Tapped();
    for (Cell* cell : Board::Cells(Board::Instance()->LivingCells)) cell->MakeDead(1);
    SaveSet::SaveNow();
    Start();
    Run(180);
    EXPECT_EQ(TheLevel().State(), LevelStateID::Playing);
    EXPECT_FALSE(Board::Instance()->LivingCells.empty());
}

TEST_F(LevelEndTest, AResetLevelBeginsAnewAndCountsForNothing) {
    Start(k_levelID);
    TheLevel().UpdatePointsCount(500);
    SaveSet::SaveNow();
    TheLevel().SetState(LevelStateID::Resetting);
    RunToMap();
    EXPECT_FALSE(Level::HasSaveFile(k_levelID));
    EXPECT_EQ(Data().TimesPlayed(), 0);
}

TEST_F(LevelEndTest, VisitingDragonsGoHomeHoweverItEnds) {
    for (const LevelStateID end : {LevelStateID::Complete, LevelStateID::Defeat, LevelStateID::Resetting}) {
        Start(k_levelID);
        DrawnObject* visitor =
            DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Crimson_1_Root"), {});
        Run(2);
        dynamic_cast<Monster&>(*visitor).m_homeLevelID = "Level_Home";
        const std::uint64_t guid = visitor->GUID();
        TheLevel().SetState(end);
        RunToMap();
        const SaveData_DrawnObject* record = OwnedMonsterManager::OwnedMonsters.Find(guid);
        ASSERT_TRUE(record) << static_cast<int>(end);
        EXPECT_EQ(record->m_monsterData->m_currentLevelID, "Level_Home") << static_cast<int>(end);
    }
}

TEST_F(LevelEndTest, RewardsWaitInTheCampUntilTheyAreOpened) {
    Start("Level_Home");
    SaveLoad::AddItemToSavedBringHomeRewards("Fruit_Tree_2");
    SaveLoad::AddItemToSavedBringHomeRewards("Treasure_Chest");
    SaveSet::SaveNow();
    const auto rewards = [] {
        std::vector<DrawnObject*> orbs;
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs) && object->CustomLootBundle().Count() == 2) {
                orbs.push_back(object);
            }
        }
        return orbs;
    };
    for (int visit = 0; visit < 3; ++visit) {
        Start("Level_Home");
        ASSERT_EQ(rewards().size(), 1u) << "visit " << visit;
        EXPECT_FLOAT_EQ(rewards()[0]->m_restingScale.x, 1.5f) << "visit " << visit;
        EXPECT_FALSE(QLSaveLoad::LoadBringHomeData());
    }
}

TEST(LevelDefeatTest, AsManyEnemiesComeAsThereIsRoomFor) {
    const std::map<int, int> ringCellsToEnemies = {{30, 12}, {28, 12}, {27, 12}, {20, 9},
                                                   {6, 2},   {5, 2},   {1, 2}};
    for (const auto& [ringCells, enemies] : ringCellsToEnemies) {
        EXPECT_EQ(LevelDefeat::GetOnslaughtSize(ringCells, 2), enemies) << ringCells;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
