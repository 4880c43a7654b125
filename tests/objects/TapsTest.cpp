#include <cmath>

#include "board/Component_FilledWithDeath.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "foundation/PrefabDB.h"
#include "levels/LootBundle.h"
#include "objects/Component_Nest.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/taps/TapsLeft_Visualizer.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class TapsTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_basket = "Berry_Basket_1";

    /// The kind's own behaviour, but for what the test changes.
    template <class Change>
    static void ChangeTaps(const char* kind, Change change) {
        auto behavior = std::make_shared<OnTapBehaviorDefinition>(*Kind(kind).TapBehavior);
        change(*behavior);
        Kind(kind).TapBehavior = std::move(behavior);
    }
    static float RestingSize(const DrawnObject& object) {
        return object.m_restingScale.x / object.m_originalScale.x;
    }
    static const Engine::Renderer& PictureOfATap(const DrawnObject& object) {
        const auto* taps = object.Object().GetComponentBelow<TapsLeft_Visualizer>();
        return *taps->Object().GetComponentBelow<Engine::Renderer>();
    }
    static DrawnObject::List Orbs() {
        const DrawnObject::List* orbs = DrawnObject::CategoryObjects.Find(CategoryID::LootOrbs);
        return orbs ? *orbs : DrawnObject::List();
    }
};

TEST_F(TapsTest, TapsAreUsedUpAndComeBack) {
    MakeBoard(8, 8);
    ChangeTaps(k_basket, [](OnTapBehaviorDefinition& taps) {
        taps.ShrinkOnTap = taps.DieOnTap = taps.RechargesTaps = true;
        taps.RechargeTapEveryNSeconds = 10;
    });
    DrawnObject& basket = Put(k_basket, 4, 4);
    Frame();
    auto* berries = basket.Object().GetComponentBelow<TapsLeft_Visualizer>();
    EXPECT_EQ(berries->GetNumActiveIcons(), 3);
    basket.Tapped();
    basket.Tapped();
    EXPECT_NEAR(RestingSize(basket), 0.667f, 0.001f);
    EXPECT_EQ(berries->GetNumActiveIcons(), 1);

    Frame(601);
    EXPECT_EQ(basket.m_tapsLeft, 2);
    EXPECT_NEAR(RestingSize(basket), 0.833f, 0.001f);
    EXPECT_EQ(berries->GetNumActiveIcons(), 2);

    basket.Tapped();
    EXPECT_FALSE(basket.IsDying());
    basket.Tapped();
    EXPECT_TRUE(basket.IsDying());
}

TEST_F(TapsTest, WhatTapsItselfGoesOnOnceItsTapsAreBack) {
    constexpr const char* k_flower = "Dreamflower_6";
    MakeBoard(8, 8);
    DrawnObject& flower = Put(k_flower, 4, 4);
    const int every = static_cast<int>(Kind(k_flower).TapBehavior->AutoTap_Seconds) * 60;
    Frame(every - 60);
    while (flower.HasTapsAvailable()) flower.Tapped();
    // It taps itself in vain.
    Frame(120);
    EXPECT_TRUE(flower.m_autoTapTimer);
}

TEST_F(TapsTest, WhatAMergeTakesFromUnderTheFingerGivesNothing) {
    constexpr const char* k_coin = "Magic_Coin_2_Root";
    MakeBoard(8, 8);
    DrawnObject& pressed = Put(k_coin, 1, 1);
    Put(k_coin, 2, 1);
    DrawnObject& moved = Put(k_coin, 6, 6);
    Frame(2);
    Drag(moved, 3, 1);
    for (int i = 0; i < 120 && pressed.State() != MatchStateID::Matching; ++i) Frame();
    ASSERT_EQ(pressed.State(), MatchStateID::Matching);
    pressed.Tapped();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 0);
    Frame(120);
    EXPECT_EQ(Count("Magic_Coin_3_Root"), 1);
}

TEST_F(TapsTest, WhatFindsNoRoomIsOwedAlsoAfterASave) {
    MakeBoard(4, 4);
    ChangeTaps(k_basket, [](OnTapBehaviorDefinition& taps) { taps.CreationCount_Range = RangeI(6, 6); });
    DrawnObject* basket = &Put(k_basket, 1, 1);
    PutAnywhere(Last, 11);
    Frame(60);
    const std::size_t before = DrawnObject::GetAllDrawnObjects().size();
    basket->Tapped();
    Frame();
    const std::size_t given = DrawnObject::GetAllDrawnObjects().size() - before;
    EXPECT_LT(given, 6u);
    EXPECT_EQ(basket->m_tapsLeft, 3) << "refunded";

    for (DrawnObject* object : All(Last)) object->DestroyDrawnObject();
    basket = Reload(*basket);
    Frame();
    basket->Tapped();
    Frame();
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), 1u + 6u);
    EXPECT_EQ(basket->m_tapsLeft, 2);
}

TEST_F(TapsTest, LootComesInOrbsOfFiveAtMost) {
    MakeBoard(8, 8);
    ChangeTaps("Reward_Chest_Free",
               [](OnTapBehaviorDefinition& taps) { taps.CreationCount_Range = RangeI(7, 7); });
    DrawnObject& chest = Put("Reward_Chest_Free", 2, 2);
    Frame();
    chest.Tapped();
    Frame();
    int sum = 0;
    for (DrawnObject* orb : Orbs()) {
        const int count = orb->CustomLootBundle().Count();
        EXPECT_TRUE(1 <= count && count <= 5) << count;
        sum += count;
    }
    EXPECT_EQ(sum, 7);
}

TEST_F(TapsTest, OrbsAreSeenSideBySide) {
    MakeBoard(8, 8);
    ChangeTaps("Reward_Chest_Free",
               [](OnTapBehaviorDefinition& taps) { taps.CreationCount_Range = RangeI(7, 7); });
    for (int x = 2; x < 5; ++x) {
        DrawnObject& chest = Put("Reward_Chest_Free", x, 4);
        Frame();
        chest.Tapped();
        Frame(120);
    }
    const DrawnObject::List orbs = Orbs();
    ASSERT_GE(orbs.size(), 6u);
    for (const DrawnObject* orb : orbs) {
        for (const DrawnObject* other : orbs) {
            if (other == orb) continue;
            EXPECT_GT(Engine::Distance(orb->Position2D(), other->Position2D()), 1);
        }
    }
}

TEST_F(TapsTest, LifeThatComesAtOnceIsSeenSideBySideInOneCell) {
    MakeBoard(8, 8);
    const Engine::Vec2 place = Board::Instance()->GetCell(4, 4)->Center();
    for (int i = 0; i < 5; ++i) DrawnObject::CreateAtPointAndSwoopToFreeCell("Life_Orb_1_Root", place);
    Frame(120);
    const DrawnObject::List life = DrawnObject::CategoryObjects.Item(CategoryID::LifeOrbs);
    ASSERT_EQ(life.size(), 5u);
    for (const DrawnObject* orb : life) {
        const Engine::Vec2 grid = Board::MapWorldToGrid(orb->Position2D());
        EXPECT_EQ(std::floor(grid.x), 4);
        EXPECT_EQ(std::floor(grid.y), 4);
        for (const DrawnObject* other : life) {
            if (other == orb) continue;
            EXPECT_GT(Engine::Distance(orb->Position2D(), other->Position2D()), 0.25f);
        }
    }
}

TEST_F(TapsTest, ASaveRightAfterATapHoldsTheContentsAndNoChest) {
    MakeBoard(8, 8);
    DrawnObject& chest = Put("Treasure_Chest", 2, 2);
    Frame();
    chest.CustomLootBundle().AddLoot(PrefabDB::GetPrefab(Last), 2);
    chest.Tapped();
    const std::vector<SaveData_DrawnObject> records = DrawnObject::GetSaveDataForAllDrawnObjects();
    ASSERT_EQ(records.size(), 1u);
    ASSERT_TRUE(records.front().m_customLootData);
    EXPECT_EQ(records.front().m_customLootData->m_lootPrefabNames, (std::vector<std::string>{Last, Last}));
}

TEST_F(TapsTest, ANestShowsTheEggsThatAreLeft) {
    MakeBoard(8, 8);
    DrawnObject& nest = Put("Dragon_Crimson_Nest", 2, 2);
    const auto shown = [&] {
        int count = 0;
        for (int egg = 1; egg <= 4; ++egg) {
            count += nest.Object().FindByPath("Egg" + std::to_string(egg))->IsActiveSelf();
        }
        return count;
    };
    Frame(2);
    EXPECT_EQ(shown(), 4);
    nest.Tapped();
    EXPECT_EQ(shown(), 3);
    for (int i = 0; i < 3; ++i) nest.Tapped();
    Frame(60);
    EXPECT_EQ(Count("Dragon_Crimson_Nest"), 0);
    EXPECT_EQ(Count("Dragon_Crimson_0"), 4);
}

TEST_F(TapsTest, WhatADragonBroughtShowsItsTapsAsOthersDo) {
    MakeBoard(8, 8);
    DrawnObject& carrier = *DrawnObject::Create("Life_Orb_1_Root");
    Frame();
    DrawnObject& brought = *DrawnObject::Create(k_basket);
    brought.YouAreBeingCarried(carrier);
    DrawnObject& other = Put(k_basket, 1, 1);
    Frame(60);
    brought.BeDroppedFromCarry(board->GetMetaCell(5, 5, 1, 1));
    Frame(120);
    const Engine::Renderer& picture = PictureOfATap(brought);
    const Engine::Renderer& usual = PictureOfATap(other);
    EXPECT_EQ(picture.SortingLayer(), usual.SortingLayer());
    EXPECT_NEAR(picture.WorldBounds().Size().x, usual.WorldBounds().Size().x, 0.001f);
}

TEST_F(TapsTest, NoArrowAsksForATapOnDeadLand) {
    MakeBoard(8, 8);
    Kind(k_basket).ShowTapArrowBeforeFirstTap = true;
    Kind(k_basket).EverTapped = false;
    Put(k_basket, 4, 4);
    Frame();
    const auto isAsked = [] { return Engine::World::FindObject("TapArrow_Root") != nullptr; };
    EXPECT_TRUE(isAsked());
    board->GetCell(4, 4)->MakeDead(1);
    Frame();
    EXPECT_FALSE(isAsked());
    board->GetCell(4, 4)->DeathComponent()->InstantHeal(1);
    Frame(120);
    EXPECT_TRUE(isAsked());
}

TEST_F(TapsTest, SignsStandNoHigherOverAThingThatSwells) {
    MakeBoard(8, 8);
    DrawnObject& basket = Put(k_basket, 4, 4);
    const auto placeSign = [&](const char* sign, float growth) {
        basket.TryRemoveTapArrow();
        basket.SetLabel("");
        Frame(120);
        basket.Object().SetLocalScale(basket.m_restingScale * growth);
        if (sign == PrefabDB::kPrefabName_TapArrow) {
            basket.ForceAddTapArrow();
        } else {
            basket.SetLabel("x10");
        }
        return Engine::World::FindObject(sign)->Position().y;
    };
    for (const char* sign : {PrefabDB::kPrefabName_TapArrow, PrefabDB::kPrefabName_ObjectLabel1}) {
        const float usual = placeSign(sign, 1);
        EXPECT_NEAR(placeSign(sign, 1.3f), usual, 0.02f) << sign;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
