#include <functional>

#include "economy/BuildMenu_ItemDefinition.h"
#include "engine/picking/Collider.h"
#include "engine/scene/World.h"
#include "levels/LootBundle.h"
#include "objects/Component_Constructible.h"
#include "objects/WorkableOn.h"
#include "tests/creatures/DragonTest.h"

namespace Quorlan::Velmora {
namespace {

constexpr AutonomyLevelID Alone = AutonomyLevelID::Autonomous;
constexpr AutonomyLevelID Sent = AutonomyLevelID::UserDirected;

class DragonWorkTest : public DragonTest {
  protected:
    DragonWorkTest() { home = &NewHome(9, 9); }

    DrawnObject& NewTarget(MonsterStateID work) {
        switch (work) {
            case MonsterStateID::Attack:
                return Put("Boulder_1", 4, 4);
            case MonsterStateID::Build: {
                BuildMenu_ItemDefinition::Init_LoadDefinitions();
                DrawnObject& site = Put("BuildSite_1x1", 4, 4);
                site.Constructible->Init(BuildMenu_ItemDefinition::MenuItemDefinitions.front());
                return site;
            }
            case MonsterStateID::WorkOn:
                return Put("Monument_1", 4, 4);
            default:
                return Put("Fruit_Tree_4", 4, 4);
        }
    }

    FakeHome* home = nullptr;
};

/// What a dragon does ends in many ways. After each of them, nothing of it must stay: else a tree has one
/// place less for ever, or a dragon flies on with its head down.
TEST_F(DragonWorkTest, WhateverEndsAJobLeavesNothingBehind) {
    const struct {
        const char* name;
        std::function<void(Monster&, DrawnObject&)> end;
    } ways[] = {
        {"taken up by the player", [](Monster& dragon, DrawnObject&) { dragon.Select(); }},
        {"its target is gone", [](Monster&, DrawnObject& target) { target.DestroyDrawnObject(); }},
        {"dies", [](Monster& dragon, DrawnObject&) { dragon.DestroyDrawnObject(); }},
        {"goes to bed", [](Monster& dragon, DrawnObject&) { EXPECT_TRUE(dragon.TrySendToSleep()); }},
        {"wanders off", [](Monster& dragon, DrawnObject&) { dragon.SetToWander(); }},
        {"the scene is left", [](Monster&, DrawnObject&) { Monster::Save_TryForceAllMonstersToIdle(); }},
    };
    for (const MonsterStateID work :
         {MonsterStateID::Attack, MonsterStateID::Harvest, MonsterStateID::Build, MonsterStateID::WorkOn}) {
        for (const float seconds : {0.0f, 2.5f}) {
            for (const auto& way : ways) {
                SCOPED_TRACE(EnumText::Of(work) + " after " + std::to_string(seconds) + " s: " + way.name);
                Monster& dragon = NewDragon(4, 3);
                const Engine::Handle<DrawnObject> target(&NewTarget(work));
                Frame(2);
                dragon.DroppedOnPotentialActionObject(*target, true);
                ASSERT_EQ(dragon.MonsterState(), work);
                Frame(static_cast<int>(seconds * 60));
                ASSERT_EQ(dragon.MonsterState(), work);

                const auto* shooter = dynamic_cast<const FakeShooter*>(dragon.Launcher());
                const Engine::Handle<Monster> self(&dragon);
                way.end(dragon, *target);
                if (target && !target->IsDying()) {
                    EXPECT_FALSE(target->HasUsers());
                    EXPECT_FALSE(target->HasDragonAttackers());
                    if (target->Idle() && work == MonsterStateID::Harvest) {
                        EXPECT_TRUE(target->Harvest_IsAvailable(Alone));
                    }
                }
                Frame(2);
                if (self && !self->IsDying()) {
                    EXPECT_NE(self->MonsterState(), work);
                    EXPECT_FALSE(self->HasProgressMeter());
                    EXPECT_FALSE(shooter && shooter->Shoots());
                    self->Deselect();
                    self->SetToIdle();
                    Frame(180);
                    EXPECT_FLOAT_EQ(self->Object().LocalEuler().z, 0);
                    self->DestroyDrawnObject();
                }
                if (target) target->DestroyDrawnObject();
                Frame(2);
            }
        }
    }
    EXPECT_TRUE(Monster::Monsters.empty());
    EXPECT_EQ(Monster::TotalDragonPower, 0);
}

TEST_F(DragonWorkTest, OnLivingLandAnOakGivesOnlyToWhomThePlayerSends) {
    const DrawnObject& oak = Put("Green_Tree_4", 4, 4);
    Frame(2);
    ASSERT_FALSE(Board::Instance()->HasDeadCells());
    EXPECT_FALSE(oak.Harvest_IsAvailable(Alone));
    EXPECT_TRUE(oak.Harvest_IsAvailable(Sent)) << "its star in Grove 6 counts on it";
}

TEST_F(DragonWorkTest, ASignCatchesNoDragonThatIsDroppedOnATree) {
    const DrawnObject& tree = NewTarget(MonsterStateID::Harvest);
    DrawnObject& sign = *DrawnObject::Create("FloatingTextPro_Fog_Goal");
    for (const bool isCovered : {false, true}) {
        if (isCovered) sign.SetRootPosition(tree.DrawnCenter().XY());
        Monster& dragon = NewDragon(4, 4);
        dragon.Select();
        dragon.SetRootPosition(tree.DrawnCenter().XY() - Engine::Vec2{0, dragon.m_originalHeightOffsetToTop});
        dragon.PlayerDroppedFromDrag();
        EXPECT_EQ(dragon.MonsterState(), MonsterStateID::Harvest) << isCovered;
        dragon.DestroyDrawnObject();
        Frame(2);
    }
}

TEST_F(DragonWorkTest, ADragonIsLetGoOnWhatShowsThere) {
    const DrawnObject& tree = NewTarget(MonsterStateID::Harvest);
    DrawnObject& egg = Put("Dragon_Crimson_0", 4, 3);
    // Things spring up as they appear.
    Frame(60);
    egg.SetRootPosition(tree.Position2D() + Engine::Vec2{0.4f, -0.1f});
    // Beside the egg, which stands in front, one sees the tree; also when they sway a little.
    using Touch = Engine::Collider::Touch;
    const auto touchOf = [](const DrawnObject& thing, Engine::Vec2 point) {
        return thing.Object().GetComponent<Engine::Collider>()->TouchAt(point);
    };
    const auto showsTree = [&](Engine::Vec2 point) {
        return touchOf(egg, point) == Touch::Beside && touchOf(tree, point) == Touch::On;
    };
    constexpr Engine::Vec2 k_sway{0.05f, -0.05f};
    const Engine::Bounds& area = egg.Object().GetComponent<Engine::Collider>()->WorldBounds();
    Engine::Vec2 point = area.Min().XY();
    while (!showsTree(point) || !showsTree(point + k_sway)) {
        point.x += 0.02f;
        if (point.x > area.Max().x) point = {area.Min().x, point.y + 0.02f};
        ASSERT_LT(point.y, area.Max().y);
    }
    Monster& dragon = NewDragon(4, 4);
    dragon.Select();
    dragon.SetRootPosition(point - Engine::Vec2{0, dragon.m_originalHeightOffsetToTop});
    dragon.PlayerDroppedFromDrag();
    EXPECT_EQ(dragon.MonsterState(), MonsterStateID::Harvest);
}

TEST_F(DragonWorkTest, ADragonThatMergesWhereItIsLetGoIsNotSentToWork) {
    const DrawnObject& tree = NewTarget(MonsterStateID::Harvest);
    const auto isMarked = [] { return Engine::World::FindObject("Highlight_Blue1x1") != nullptr; };
    Monster& held = NewDragon(4, 4);
    held.Select();
    held.SetRootPosition(tree.DrawnCenter().XY() - Engine::Vec2{0, held.m_originalHeightOffsetToTop});
    held.OnDrag({});
    EXPECT_TRUE(isMarked());
    for (int i = 0; i < 2; ++i) {
        Monster& partner = NewDragon(4, 4);
        ASSERT_TRUE(partner.TryClaimForMatch(held));
        held.m_matchPartners.push_back(&partner);
    }
    held.OnDrag({});
    EXPECT_FALSE(isMarked());
    held.PlayerDroppedFromDrag();
    EXPECT_FALSE(tree.HasUsers());
}

TEST_F(DragonWorkTest, AHarvestIsFetchedTakenAndPutBesideItsLike) {
    MonsterDefinition& kind = DragonKind();
    kind.HarvestSpeedMultiplier = 1.5f;
    kind.WalkSpeed = 1.5f;
    Monster& dragon = NewDragon(0, 0);
    DrawnObject& tree = Put("Fruit_Tree_4", 4, 4);
    const DrawnObject& pear = Put("Fruit_Raspberry", 8, 2);
    Frame();
    tree.Definition->HarvestLoot = Globals::TryGetLoot("Fruit_Raspberry");
    dragon.RefreshWorkCapacity(0);
    const std::int32_t capacity = dragon.WorkCapacityLeft();
    const auto takes = [](auto&& condition) {
        int frames = 0;
        while (!condition() && frames < 3000) {
            Frame();
            ++frames;
        }
        return static_cast<float>(frames) / 60;
    };

    dragon.SetRootPosition(tree.Position2D() - Engine::Vec2{15.3f, 0});
    dragon.DroppedOnPotentialActionObject(tree, true);
    EXPECT_NEAR(takes([&] { return dragon.HasProgressMeter(); }), 2.0f, 0.06f) << "sent dragons hurry";
    EXPECT_NEAR(takes([&] { return dragon.CarriedObject() != nullptr; }), 4.0f, 0.05f);
    EXPECT_EQ(dragon.WorkCapacityLeft(), capacity - 1);
    EXPECT_FALSE(tree.HasUsers());
    const Engine::Vec2 here = dragon.Position2D();
    const float thinks = takes([&] { return dragon.Position2D() != here; });
    EXPECT_TRUE(0.4f < thinks && thinks < 1.6f) << thinks;

    const DrawnObject* fruit = dragon.CarriedObject();
    takes([&] { return !dragon.CarriedObject(); });
    EXPECT_EQ(dragon.MonsterState(), MonsterStateID::Idle);
    ASSERT_TRUE(fruit->m_metaCell);
    EXPECT_NEAR(fruit->m_metaCell.GetCellSeparationInCellRings(pear.m_metaCell), 1, 0.01f);
}

TEST_F(DragonWorkTest, TheFirstTwoDragonsOfACampTakeTurns) {
    Monster::Cheat_AllAutonomyOn = true;
    MonsterTuning::s_baseNumConcurrentHarvesters = 5;
    NewDragon(1, 1);
    NewDragon(2, 1);
    for (int x = 3; x < 8; ++x) Put("Fruit_Tree_4", x, 5);
    const auto harvesters = [] {
        return Monster::CountNumInState(MonsterStateID::Harvest) +
               Monster::CountNumInState(MonsterStateID::DropItem);
    };
    int most = 0;
    ASSERT_EQ(Monster::TotalDragonPower, 2);
    for (int i = 0; i < 60 * 60; ++i) {
        Frame();
        most = std::max(most, harvesters());
    }
    EXPECT_EQ(most, 1);
    NewDragon(3, 1);
    EXPECT_TRUE(Await(60, [&] { return harvesters() > 1; }));
}

TEST_F(DragonWorkTest, WhatItCarriesIsNeverLost) {
    const struct {
        const char* name;
        bool isBoardFull;
        std::function<void(Monster&)> end;
    } cases[] = {
        {"taken up", false, [](Monster& dragon) { dragon.Select(); }},
        {"taken up over a full board", true, [](Monster& dragon) { dragon.Select(); }},
        {"dies", false, [](Monster& dragon) { dragon.DestroyDrawnObject(); }},
        {"dies over a full board", true, [](Monster& dragon) { dragon.DestroyDrawnObject(); }},
        {"goes to bed", false, [](Monster& dragon) { dragon.ForceSleep(); }},
        {"is sold", false,
         [this](Monster& dragon) {
             NewDragon(1, 1);
             dragon.TrySell(true, true);
         }},
    };
    const auto count = [] {
        int found = Count(B);
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCustomLoot()) found += object->CustomLootBundle().Count();
        }
        return found;
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        Monster& dragon = NewDragon(5, 5);
        DrawnObject& item = Put(B, 5, 4);
        Frame();
        item.VacateMetaCell();
        dragon.CarryAndDrop(item);
        std::vector<DrawnObject*> fillers;
        if (each.isBoardFull) {
            for (const Cell* cell : Board::Cells(board->EmptyCells)) {
                fillers.push_back(&Put(Last, cell->XIndex(), cell->YIndex()));
            }
        }
        Frame();
        const Engine::Handle<Monster> self(&dragon);
        each.end(dragon);
        Frame(3);
        EXPECT_EQ(count(), 1);
        if (self) {
            EXPECT_EQ(self->CarriedObject(), nullptr);
            self->DestroyDrawnObject();
        }
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (&object->Object() != &home->Object()) object->DestroyDrawnObject();
        }
        Frame();
    }
}

TEST_F(DragonWorkTest, WhoWaitsForRoomWithItsHandsFullSaysSo) {
    Monster& dragon = NewDragon(5, 5);
    DrawnObject& item = Put(B, 5, 4);
    Frame();
    item.VacateMetaCell();
    dragon.CarryAndDrop(item);
    for (const Cell* cell : Board::Cells(board->EmptyCells)) Put(Last, cell->XIndex(), cell->YIndex());
    const auto asksForRoom = [] {
        return Engine::World::FindObject("FloatingTextPro_InfoNormal_Red") != nullptr;
    };
    EXPECT_TRUE(Await(5, asksForRoom));
    EXPECT_EQ(dragon.CarriedObject(), &item);
}

TEST_F(DragonWorkTest, ATiredDragonGoesToTheFreestBedAndStaysThere) {
    Monster::Cheat_AllAutonomyOn = true;
    home->secondsLeft = 60;
    FakeHome& free = NewHome(2, 8);
    Monster& dragon = NewDragon(5, 5);
    dragon.ForceSleep();
    EXPECT_TRUE(Await(20, [&] { return !dragon.IsActive(); }));
    EXPECT_EQ(dragon.HomeCurrentlyInside, free.Object().GetComponent<DrawnObject>());
    EXPECT_TRUE(Monster::AllMonstersAlseep());
    EXPECT_FALSE(dragon.SetToIdleIfInterruptible(true));
    EXPECT_FALSE(dragon.HasWorkCapacityAvailable());

    dragon.TryEjectFromHome();
    dragon.RefreshWorkCapacity(0);
    Frame(60);
    EXPECT_TRUE(dragon.IsActive());
    EXPECT_GT(dragon.Object().LocalScale().x, 0.5f) << "it went in through a narrow door";
}

TEST_F(DragonWorkTest, ADoubleTapCallsWhoeverIsFreestAndNobodyFromHisBed) {
    Monster& sleeper = NewDragon(9, 8);
    sleeper.ForceSleep();
    Monster& sent = NewDragon(1, 1);
    Monster& busy = NewDragon(2, 1);
    Monster& idle = NewDragon(3, 1);
    DrawnObject& trees = Put("Fruit_Tree_4", 2, 5);
    DrawnObject& other = Put("Fruit_Tree_4", 6, 5);
    DrawnObject& third = Put("Fruit_Tree_4", 8, 5);
    Frame(2);
    sent.DroppedOnPotentialActionObject(trees, true);
    ASSERT_TRUE(other.TryReserveForHarvest(busy, Alone));
    busy.InitiateHarvestOnReservedObject(other, Alone);

    Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(third);
    EXPECT_EQ(idle.ActionTarget(), &third);
    DrawnObject& fourth = Put("Fruit_Tree_4", 4, 8);
    Frame(2);
    Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(fourth);
    EXPECT_EQ(busy.ActionTarget(), &fourth) << "it came by itself to the other";
    EXPECT_TRUE(other.Harvest_IsAvailable(Alone));
    DrawnObject& fifth = Put("Fruit_Tree_4", 6, 8);
    Frame(2);
    Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(fifth);
    EXPECT_FALSE(fifth.HasUsers());
    EXPECT_EQ(sent.ActionTarget(), &trees);
    EXPECT_EQ(sleeper.MonsterState(), MonsterStateID::Sleep);
    EXPECT_TRUE(sent.m_userCampIntent.ItemsAvailableForIntent(MonsterStateID::Harvest));
}

TEST_F(DragonWorkTest, SentToAPlaceItWorksOnWhatStandsThere) {
    DrawnObject& tree = Put("Fruit_Tree_4", 4, 7);
    Monster& dragon = NewDragon(3, 2);
    dragon.Select();
    dragon.SwoopOffGridTo(tree.X(), tree.Y(), true);
    dragon.Deselect();
    EXPECT_TRUE(Await(5, [&] { return dragon.MonsterState() == MonsterStateID::Harvest; }));
    EXPECT_EQ(dragon.ActionTarget(), &tree);
}

TEST_F(DragonWorkTest, SentToAPlaceItWorksThereAlthoughAMergeReservesItOnTheWay) {
    const DrawnObject& tree = Put("Fruit_Tree_4", 4, 7);
    Monster& held = NewDragon(7, 7);
    for (const int frames : {3, 90}) {
        SCOPED_TRACE(frames);
        Monster& dragon = NewDragon(3, 2);
        Frame(2);
        dragon.SwoopOffGridTo(tree.X(), tree.Y(), true);
        ASSERT_TRUE(dragon.TryClaimForMatch(held));
        held.m_matchPartners.push_back(&dragon);
        Frame(frames);
        held.ClearMatchPartners();
        EXPECT_TRUE(Await(5, [&] { return dragon.MonsterState() == MonsterStateID::Harvest; }));
        EXPECT_EQ(dragon.ActionTarget(), &tree);
        dragon.DestroyDrawnObject();
    }
}

TEST_F(DragonWorkTest, WhoFliesNearerIsDrawnInFront) {
    Monster& dragon = NewDragon(3, 8);
    dragon.MoveRootPosition({0, -2});
    Frame();
    EXPECT_FLOAT_EQ(dragon.Z(), dragon.GetProperZDepth());
}

TEST_F(DragonWorkTest, ADragonFacesWhereItGoes) {
    Monster& dragon = NewDragon(3, 3);
    const auto fly = [&](float dx, int frames) {
        for (int i = 0; i < frames; ++i) {
            dragon.MoveRootPosition({dx, 0});
            Frame();
        }
        return dragon.Object().LocalEuler().y;
    };
    EXPECT_EQ(fly(0.01f, 13), 180);
    dragon.Select();
    dragon.Deselect();
    EXPECT_EQ(fly(0, 60), 180) << "being taken up doesn't turn it round";
    const float halfway = fly(-0.01f, 6);
    EXPECT_TRUE(60 < halfway && halfway < 120) << halfway;
    EXPECT_EQ(fly(-0.01f, 7), 0);
}

}  // namespace
}  // namespace Quorlan::Velmora
