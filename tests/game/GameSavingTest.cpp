#include <set>

#include "economy/Currencies.h"
#include "foundation/MatchObjectDefinition.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_PlayerData.h"
#include "tests/game/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

class GameSavingTest : public WholeGameTest {
  protected:
    static void PutAside() {
        Engine::World::Pause(true);
        Engine::World::Pause(false);
    }

    /// What stands where, and which one it is.
    static std::multiset<std::string> Things() {
        std::multiset<std::string> things;
        for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            const Engine::Vec2 place = object->m_metaCell.Center();
            things.insert(object->Definition->PrefabName + " " + object->GUID_String() + " at " +
                          std::to_string(place.x) + ", " + std::to_string(place.y));
        }
        return things;
    }
};

TEST_F(GameSavingTest, AKilledGameComesBackAsItWasPutAside) {
    Start(k_levelID);
    DrawnObject::GetAllDrawnObjects().front()->DestroyDrawnObject();
    Run(1);
    Game::CurrentLevel->UpdatePointsCount(120);
    const std::int32_t points = Game::CurrentLevel->Points;
    Currencies::Charge(CurrencyID::Energy, 3);
    const std::int32_t energy = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    Game::TutorialOn = false;
    const auto things = Things();
    PutAside();
    PutAside();

    Start();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->ID(), k_levelID);
    EXPECT_EQ(Things(), things);
    EXPECT_EQ(Game::CurrentLevel->Points, points);
    EXPECT_EQ(Game::CurrentLevel->Data().TimesExitedWithoutEnd, 2);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), energy);
    EXPECT_FALSE(Game::TutorialOn);
}

/// It lets rewards fall only later.
class SlowDisplay : public IGoalDisplay {
  public:
    int slotCount() const override { return 3; }
    void progressed(int, const Goal&) override {}
    void completed(int, Goal&, float) override {}
};

TEST_F(GameSavingTest, AGoalIsSavedWithItsRewardAndBeginsAnewWithItsLevel) {
    Start(k_levelID);
    SlowDisplay display;
    GoalManager::Display = &display;
    Goal* goal = GoalManager::StarGoals().at(1);
    goal->SetSatisfactionCount(goal->TimesToComplete);
    ASSERT_TRUE(goal->IsRewardOwed());
    const std::string reward = goal->GetNormalRewardPrefab()->TemplateName();
    const auto rewards = [&reward] {
        return DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Find(reward));
    };
    EXPECT_EQ(rewards(), 0);
    PutAside();
    PutAside();

    Start();
    EXPECT_TRUE(GoalManager::StarGoals().at(1)->m_completed);
    EXPECT_EQ(rewards(), 1);

    Game::Instance->DeleteCurrentLevel = true;
    Game::Instance->Request_LoadWorldMap();
    Run(30);
    Game::Instance->LoadLevel(k_levelID);
    Run(30);
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->Data().GetNumStarGoalsComplete(), 0);
}

TEST_F(GameSavingTest, TheBackButtonLeavesTheGameWithACompleteSave) {
    Start(k_levelID);
    const auto things = Things();
    Game::TEST_SimulateAndroidBackButtonPress = true;
    Run(1);
    EXPECT_TRUE(Game::IsShuttingDown);
    Start();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Things(), things);
}

TEST_F(GameSavingTest, ALevelWhoseMapHasChangedBeginsAnew) {
    Start(k_levelID);
    ++LevelDataManager::GetLevelData(k_levelID)->MapVersion;
    PutAside();
    Start();
    EXPECT_TRUE(Game::InWorld());
    EXPECT_FALSE(QLSaveLoad::HasLevelData(k_levelID));
}

TEST_F(GameSavingTest, WhatIsSpentOnTheWorldMapStaysSpent) {
    Start();
    ASSERT_TRUE(Game::InWorld());
    Currencies::Charge(CurrencyID::Energy, 3);
    const std::int32_t energy = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    PutAside();
    Start();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), energy);
}

TEST_F(GameSavingTest, AGameThatEndsWhileItLoadsSpoilsNothing) {
    Start();
    Currencies::Charge(CurrencyID::Energy, 3);
    PutAside();
    const auto saved = QLSaveLoad::LoadPlayerData()->m_energy;
    Restart();
    Engine::RegisterEngineTypes();
    Engine::Templates::Load();
    StartGame("");
    Run(20);
    ASSERT_FALSE(Game::Instance->m_gameDataLoaded);
    Engine::World::Quit();
    EXPECT_EQ(QLSaveLoad::LoadPlayerData()->m_energy, saved);
}

}  // namespace
}  // namespace Quorlan::Velmora
