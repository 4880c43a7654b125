#include <gmock/gmock.h>

#include <algorithm>

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "events/DailyQuestManager.h"
#include "foundation/PrefabDB.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

class BringHomeMenuTest : public WholeGameTest {
  protected:
    static std::int32_t Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    static std::size_t RewardsInCamp() {
        const auto rewards = QLSaveLoad::LoadBringHomeData();
        return rewards ? rewards->m_drawnObjectsData.size() : 0;
    }
    static Component_NGUI_BringHomeMenu& Menu() {
        return *InterfaceParts::Find<Component_NGUI_BringHomeMenu>();
    }
    static void RunToMenu() {
        constexpr int k_longestCelebration = 60 * 60;
        for (int frame = 0; frame < k_longestCelebration && !Menu().Object().IsActive(); ++frame) {
            if (frame % 20 == 0) Engine::Input::Press(1, {640, 700});
            if (frame % 20 == 10) Engine::Input::Release(1, {640, 700});
            Run(1);
        }
        // What has just come up takes no taps yet.
        Run(60);
    }
    static std::string Offer() {
        std::string offer;
        for (const auto& item : Menu().Items()) {
            offer += item->Definition().PrefabName + " x" + std::to_string(item->Count()) +
                     (item->Price() == 0 ? " free, " : ", ");
        }
        return offer;
    }
    /// In a won level. The first one costs gems.
    static void OfferTwo() {
        Start(k_levelID);
        Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
        Menu().Object().SetActive(true);
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find("Dragon_Crimson_Nest");
        Menu().AddMenuItem({.kind = kind});
        Menu().AddMenuItem({.kind = kind, .isFree = true, .count = 3});
    }
};

TEST_F(BringHomeMenuTest, GemsAreSpentOnlyWithWhatTheyBuy) {
    OfferTwo();
    const std::int32_t price = Menu().Items()[0]->Price();
    ASSERT_GT(price, 0);
    for (const int changes : {1, 2, 3}) {
        OfferTwo();
        for (int i = 0; i < changes; ++i) Menu().Items()[0]->Event_Pressed();
        EXPECT_EQ(Gems(), changes == 2 ? 100 : 100 - price);
        // Killed before the player is done.
        SaveSet::SaveNow();
        Start(k_levelID);
        EXPECT_EQ(Gems(), 100);
        EXPECT_EQ(RewardsInCamp(), 0u);
    }
    OfferTwo();
    Menu().Items()[0]->Event_Pressed();
    Menu().Items()[1]->Event_Pressed();
    Menu().DoneWithBringHomeMenuClicked();
    // Killed right after.
    Start(k_levelID);
    EXPECT_EQ(Gems(), 100 - price);
    EXPECT_EQ(RewardsInCamp(), 4u);
}

TEST_F(BringHomeMenuTest, NothingIsPaidForOnceTheRestIsOnItsWay) {
    OfferTwo();
    Menu().DoneWithBringHomeMenuClicked();
    Menu().Items()[0]->Event_Pressed();
    EXPECT_EQ(Gems(), 100);
}

TEST_F(BringHomeMenuTest, AWinHasOneOfferHoweverOftenTheGameIsClosed) {
    constexpr const char* k_level = "Level_Grasslands_3";
    Start(k_level);
    // With so many, things from the board are offered, too.
    LevelData& other = *LevelDataManager::GetLevelData(k_levelID);
    other.MaxStarsAchieved = 25;
    QLSaveLoad::SaveLevelStats(other.GetSaveDataObject(), other.LevelID);
    LevelDataManager::ReTallyNumStarsEarned(false);
    Game::LevelCompleted();
    std::vector<std::string> offers;
    for (int visit = 0; visit < 4; ++visit) {
        RunToMenu();
        const auto& items = Menu().Items();
        EXPECT_TRUE(
            std::ranges::any_of(items, [](const auto& item) { return item->BoardObject() != nullptr; }));
        offers.push_back(Offer());
        SaveSet::SaveNow();
        Start(k_level);
    }
    EXPECT_THAT(offers, testing::Each(offers.front()));
}

TEST_F(BringHomeMenuTest, WhatIsFreeIsTakenUnlessThePlayerLetsGoOfIt) {
    Start("Level_Grasslands_3");
    Game::LevelCompleted();
    RunToMenu();
    std::int32_t free = 0;
    for (const auto& item : Menu().Items()) {
        EXPECT_EQ(item->IsSelected(), item->Price() == 0 && !item->IsCollected());
        if (item->IsSelected()) free += item->Count();
    }
    const auto given =
        std::ranges::find_if(Menu().Items(), [](const auto& item) { return item->IsSelected(); });
    ASSERT_NE(given, Menu().Items().end());
    (*given)->Event_Pressed();
    free -= (*given)->Count();
    Menu().DoneWithBringHomeMenuClicked();
    EXPECT_EQ(RewardsInCamp(), static_cast<std::size_t>(free));
}

TEST_F(BringHomeMenuTest, OnlyOpenWishesAreMarked) {
    Start(k_levelID);
    Menu().Object().SetActive(true);
    LevelData& camp = *LevelDataManager::GetLevelData("Level_Home");
    const LevelData::Goals& goals = camp.GoalChain(GoalChainID::A);
    Goal& goal = **std::ranges::find(goals, GoalTypeID::Have, &Goal::GoalType);
    camp.ActiveStarGoals = {&goal};
    DailyQuest quest;
    quest.activeQuest = DailyQuestActiveInfo{
        .requestedItemId = "Fruit_Tree_2", .requestedItemCount = 5, .rewardedItemId = "Fruit_Tree_2"};
    const auto isMarked = [](const std::string& kind, const char* wish) {
        Menu().AddMenuItem({.kind = MatchObjectDefinition::Find(kind)});
        return Menu().Items().back()->Object().FindByPath(wish)->IsActive();
    };
    for (const bool isMet : {false, true}) {
        goal.m_completed = isMet;
        quest.activeQuest->collectedItemCount = isMet ? 5 : 4;
        DailyQuestManager::InitFromSaveData(quest);
        EXPECT_EQ(isMarked(goal.PrefabName, "Goal"), !isMet);
        EXPECT_EQ(isMarked("Fruit_Tree_2", "Duze"), !isMet);
    }
}

TEST_F(BringHomeMenuTest, ADragonOfTheLevelLivesInTheCampFromThenOn) {
    Start(k_levelID);
    DrawnObject* dragon = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Crimson_1_Root"), {});
    Run(120);
    dynamic_cast<Monster&>(*dragon).FirstName = "Wilhelmina";
    Menu().Object().SetActive(true);
    Menu().AddMenuItem({.kind = dragon->Definition, .object = dragon, .isFree = true});
    Menu().Items()[0]->Event_Pressed();
    Menu().DoneWithBringHomeMenuClicked();

    Start("Level_Home");
    const auto named = [] {
        return std::ranges::count(Monster::Monsters, "Wilhelmina", &Monster::FirstName);
    };
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        if (object->HasCategory(CategoryID::LootOrbs)) object->Tapped();
    }
    Run(180);
    EXPECT_EQ(named(), 1);
    SaveSet::SaveNow();
    Start("Level_Home");
    EXPECT_EQ(named(), 1);
}

TEST_F(BringHomeMenuTest, WhatADragonHoldsIsTakenHomeWithAndWithoutIt) {
    constexpr const char* k_fruit = "Fruit_Grapes";
    const auto fruits = [] {
        const auto* found = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(k_fruit));
        return found ? *found : DrawnObject::List();
    };
    std::size_t taken = 0;
    for (const bool withDragon : {false, true}) {
        SCOPED_TRACE(withDragon);
        // Who is done with a level is on the map from then on.
        Start(withDragon ? "Level_Start_2" : k_levelID);
        DrawnObject* dragon = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Crimson_1_Root"), {});
        DrawnObject* fruit = DrawnObject::Create(k_fruit);
        Run(60);
        dynamic_cast<Monster&>(*dragon).CarryAndDrop(*fruit);
        Menu().Object().SetActive(true);
        for (DrawnObject* object : {fruit, dragon}) {
            if (object == dragon && !withDragon) continue;
            Menu().AddMenuItem({.kind = object->Definition, .object = object, .isFree = true});
            Menu().Items().back()->Event_Pressed();
        }
        Menu().DoneWithBringHomeMenuClicked();

        Start("Level_Home");
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs)) object->Tapped();
        }
        Run(180);
        EXPECT_EQ(fruits().size(), ++taken);
        for (const DrawnObject* each : fruits()) EXPECT_TRUE(each->IsInADraggableState());
        SaveSet::SaveNow();
        Start("Level_Home");
        EXPECT_EQ(fruits().size(), taken) << "after a restart";
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
