#include <set>

#include "board/Cell.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Widget.h"
#include "events/DailyQuestManager.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "game/CameraManager.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "levels/MapData.h"
#include "objects/DrawnObject.h"
#include "save/SaveSet.h"
#include "tests/economy/Price.h"
#include "tests/events/CampTest.h"
#include "ui/quests/Component_DailyQuest_Ship.h"
#include "ui/quests/Modal_DailyQuest.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using Quests = DailyQuestManager;

class DailyQuestTest : public CampTest {
  protected:
    static const DailyQuest& Quest() { return Quests::GetSaveDataObject(); }

    /// The camp of a player who has been there before, asked for five flowers.
    static void AskForFlowers() {
        VisitCamp();
        VisitCamp();
        MakeRoom();
        DailyQuest quest = Quest();
        quest.activeQuest->requestedItemId = "Dreamflower_2";
        quest.activeQuest->requestedItemCount = 5;
        quest.activeQuest->rewardedItemId = "Fruit_Tree_2";
        quest.activeQuest->rewardItemCount = 3;
        quest.activeQuest->bonusChance = 0;
        Quests::InitFromSaveData(quest);
    }
};

TEST_F(DailyQuestTest, DuzeComesWithTheSecondVisitAndAsksOnceADay) {
    VisitCamp();
    EXPECT_FALSE(Quests::IsVisible());
    EXPECT_TRUE(ShopSaveManager::Data().SmartTimedShopEntries.empty());
    VisitCamp();
    ASSERT_TRUE(Quests::IsVisible());
    EXPECT_EQ(Quests::GetShip()->Position2D(), Quests::k_DuzeSpawnPoint);
    ASSERT_TRUE(Quests::HasQuest());
    const DailyQuestActiveInfo first = *Quest().activeQuest;
    const auto wares = ShopSaveManager::Data().SmartTimedShopEntries;
    EXPECT_EQ(wares.size(), 4u);
    SetHour(1, 6);
    VisitCamp();
    EXPECT_EQ(*Quest().activeQuest, first) << "before seven it is still yesterday";
    EXPECT_EQ(ShopSaveManager::Data().SmartTimedShopEntries, wares);
    SetHour(1, 8);
    VisitCamp();
    EXPECT_NE(Quest().activeQuest->questId, first.questId);
    EXPECT_EQ(Quest().previousQuestId, first.questId);
    EXPECT_EQ(All("Duze_Ship").size(), 1u);
}

TEST_F(DailyQuestTest, AShipThatWasLostComesBackAndASecondOneGoes) {
    VisitCamp();
    VisitCamp();
    Quests::GetShip()->DestroyDrawnObject();
    VisitCamp();
    ASSERT_EQ(All("Duze_Ship").size(), 1u);
    Quests::SpawnShip();
    Run(3);
    EXPECT_EQ(All("Duze_Ship").size(), 1u);
}

TEST_F(DailyQuestTest, ThingsAreHandedOverOnceWhateverHappensMeanwhile) {
    AskForFlowers();
    Put("Dreamflower_2", 2);
    EXPECT_EQ(Quests::GetCountOfRequestedItemAvailableInCamp(), 2);
    Quests::CollectAvailableItemsFromCamp();
    // Again while they fly.
    Quests::CollectAvailableItemsFromCamp();
    EXPECT_EQ(Quests::GetCollectedItemCount(), 0);
    Run(90);
    EXPECT_EQ(Quests::GetCollectedItemCount(), 2);
    EXPECT_TRUE(All("Dreamflower_2").empty());
    Put("Dreamflower_2", 2);
    Quests::CollectAvailableItemsFromCamp();
    // Killed while they fly.
    VisitCamp();
    EXPECT_EQ(Quests::GetCollectedItemCount() + All("Dreamflower_2").size(), 4u);
    Put("Dreamflower_2", 2);
    Quests::CollectAvailableItemsFromCamp();
    Run(90);
    ASSERT_TRUE(Quests::IsCompleted());
    EXPECT_EQ(All("Dreamflower_2").size(), 1u) << "he takes no more than he needs";
}

TEST_F(DailyQuestTest, NothingIsTakenForAWishThatCantBeFulfilledAnyMore) {
    AskForFlowers();
    Put("Dreamflower_2", 4);
    SetHour(1, 8);
    Quests::CollectAvailableItemsFromCamp();
    Run(90);
    EXPECT_EQ(All("Dreamflower_2").size(), 4u);
    Put("Dreamflower_2", 1);
    Quests::CollectAvailableItemsFromCamp();
    Run(90);
    EXPECT_TRUE(Quests::IsCompleted());
}

TEST_F(DailyQuestTest, TheRewardComesOnceAndAlsoToThoseWhoForgotIt) {
    std::int32_t favours = 0;
    for (const bool forgetsIt : {true, false}) {
        AskForFlowers();
        Put("Dreamflower_2", 5);
        Quests::CollectAvailableItemsFromCamp();
        Run(90);
        if (forgetsIt) {
            SetHour(1, 12);
            VisitCamp();
        } else {
            Quests::CompleteQuest();
            Quests::CompleteQuest();
            VisitCamp();
            EXPECT_FALSE(Quests::HasQuest());
        }
        EXPECT_EQ(Quests::GetNumOfHelp(), ++favours);
        ASSERT_EQ(All("QuestGiver_Rucksack").size(), 1u);
        const LootBundle& loot = All("QuestGiver_Rucksack").front()->CustomLootBundle();
        EXPECT_EQ(loot.Count(), 3);
        EXPECT_EQ(loot.GetPrefabAtIndex(0)->TemplateName(), "Fruit_Tree_2");
    }
}

TEST_F(DailyQuestTest, AMonthBringsManyWishes) {
    Load("Level_Home");
    for (const int levelsWon : {0, 6, 12}) {
        int won = 0;
        for (auto& [id, level] : LevelDataManager::LevelData) level->TimesWon = won++ < levelsWon ? 1 : 0;
        std::set<std::string> wishes;
        std::string last;
        for (int day = 0; day < 30; ++day) {
            Quests::ChooseNewQuest();
            const DailyQuestActiveInfo& quest = *Quest().activeQuest;
            EXPECT_NE(quest.questId, last);
            EXPECT_NE(quest.requestedItemId, quest.rewardedItemId);
            EXPECT_GT(quest.requestedItemCount, 0);
            EXPECT_FALSE(quest.bonusItemId.empty());
            last = quest.questId;
            wishes.insert(quest.questId);
        }
        EXPECT_GE(wishes.size(), 12u) << levelsWon;
    }
}

TEST_F(DailyQuestTest, WhateverDuzeGivesWouldBuyBackWhatHeTook) {
    Load(k_camp);
    for (const DailyQuestData& quest : Quests::allData) {
        const float asked = static_cast<float>(quest.requestItemCount.Max) *
                            PriceOf(*MatchObjectDefinition::Find(quest.requestedItemId));
        EXPECT_GT(asked, 0) << quest.questId;
        for (const ObjectTemplate reward : quest.rewardLootTable->GetAllLoots()) {
            const float given = static_cast<float>(quest.rewardItemCount) *
                                PriceOf(*MatchObjectDefinition::Find(reward->TemplateName()));
            EXPECT_GE(given, asked) << quest.questId << " gives " << reward->TemplateName();
        }
    }
}

TEST_F(DailyQuestTest, TheShipTellsWhatIsNeeded) {
    AskForFlowers();
    Run(300);
    InterfaceParts::Find<NGUI_TomeTipDialog>()->Skipped();
    DrawnObject* ship = Quests::GetShip();
    const auto isTouchedAsTheShip = [ship](const Engine::SceneObject& mark) {
        const Engine::Vec2 pixel = CameraManager::Camera()->WorldToScreen(mark.Position()).XY();
        return Globals::GetObjectUnderScreenPoint(pixel) == ship;
    };
    EXPECT_TRUE(isTouchedAsTheShip(*ship->Object().FindByPath("New Quest")));
    Quests::OnTap();
    EXPECT_TRUE(InterfaceParts::Find<Modal_DailyQuest>()->IsShowing());
    Put("Dreamflower_2", 3);
    InterfaceParts::Find<Modal_DailyQuest>()->OnGiveNow();
    Run(150);
    EXPECT_EQ(Quests::GetCollectedItemCount(), 3);
    const auto* sign = Board::InWorldUIRoot()->GetComponentBelow<Component_NGUI_DailyQuest_Progress>();
    ASSERT_TRUE(sign);
    EXPECT_EQ(sign->Object().FindByPath("Sign/Plate/Bar/Text")->GetComponent<Engine::Label>()->Text(), "3/5");
    const Engine::SceneObject& plate = *sign->Object().FindByPath("Sign/Plate");
    EXPECT_TRUE(isTouchedAsTheShip(plate));
    // The land goes on behind it.
    DrawnObject& behind = *DrawnObject::Create("Life_Orb_1_Root");
    behind.SetRootPosition(plate.Position().XY());
    Run(2);
    EXPECT_TRUE(isTouchedAsTheShip(plate));
    EXPECT_EQ(
        Globals::GetDraggableUnderScreenPoint(CameraManager::Camera()->WorldToScreen(plate.Position()).XY()),
        &behind);
    behind.DestroyDrawnObject();
    Put("Dreamflower_2", 2);
    Quests::CollectAvailableItemsFromCamp();
    Quests::OnTap();
    Run(90);
    EXPECT_EQ(Engine::InterfaceInput::FindTapPlace("Collect").problem, "")
        << "the last ones were on their way as the dialog opened";
}

TEST_F(DailyQuestTest, TheButtonToGiveLiesOnTheShipAndNotOnTheLand) {
    AskForFlowers();
    Game::TutorialOn = false;
    Quests::OnQuestPopupOpen();
    Put("Dreamflower_2", 1);
    const DrawnObject& ship = *Quests::GetShip();
    // Where the ship is near the upper edge, its sign steps down.
    for (const float above : {2.0f, -3.0f}) {
        CameraManager::Instance()->SwoopTo(ship.X(), ship.Y() + above);
        Run(120);
        const auto give = Engine::InterfaceInput::FindTapPlace("Give");
        ASSERT_EQ(give.problem, "") << above;
        const Engine::Vec2 place = CameraManager::Instance()->ScreenToWorld(give.position).XY();
        EXPECT_LT(Engine::Distance(place, ship.Position2D()), 0.5f) << above;
        for (const Cell* cell : Board::Instance()->AllCells) {
            const Engine::Vec2 pixel = CameraManager::Camera()->WorldToScreen({cell->X(), cell->Y(), 0}).XY();
            const Engine::Widget* cover = Engine::InterfaceInput::WidgetAt(pixel);
            EXPECT_FALSE(!cell->Dead() && cover && cover->Object().Name() == "Give")
                << cell->XIndex() << ", " << cell->YIndex() << " from " << above;
        }
    }
}

TEST_F(DailyQuestTest, TheSignHangsBeforeNothingThatStandsOnTheLand) {
    AskForFlowers();
    Game::TutorialOn = false;
    Quests::OnQuestPopupOpen();
    const DrawnObject& ship = *Quests::GetShip();
    // Near the upper edge of the view it steps down.
    CameraManager::Instance()->SwoopTo(ship.X(), ship.Y() + 2);
    Run(120);
    const Engine::Rect sign =
        Board::InWorldUIRoot()->GetComponentBelow<Component_NGUI_DailyQuest_Progress>()->AreaOnBoard();
    // Also where there is fog today, and on the golden land.
    const MapData map(LoadedXmlData("Levels/Level_Home"),
                      {"Levels/Level_Home - Add PL2", "Levels/Level_Home - Add PL3",
                       "Levels/Level_Home - Add PL4", "Levels/Level_Home - Add PL5"});
    map.Ground.Enumerate([&sign](QLIndex cell, const TiledTile* ground) {
        const Engine::Vec2 center =
            Board::MapGridToWorld(static_cast<float>(cell.x) + 0.5f, static_cast<float>(cell.y) + 0.5f);
        for (const float height : {0.0f, 0.45f, 0.9f})
            EXPECT_FALSE(ground && sign.Contains(center + Engine::Vec2{0, height}))
                << cell.x << ", " << cell.y;
    });
}

TEST_F(DailyQuestTest, WhereTheShipHasLeftNothingIsTouched) {
    AskForFlowers();
    DrawnObject& ship = *Quests::GetShip();
    const auto touched = [&ship] {
        const Engine::Vec3 portal = ship.Object().FindByPath("Vortex Off")->Position();
        return Globals::GetObjectUnderScreenPoint(CameraManager::Camera()->WorldToScreen(portal).XY());
    };
    EXPECT_EQ(touched(), &ship);
    Quests::InitFromSaveData({});
    Run(2);
    ASSERT_TRUE(ship.Object().FindByPath("Vortex Off")->IsActive());
    EXPECT_EQ(touched(), nullptr);
}

}  // namespace
}  // namespace Quorlan::Velmora
