#include "board/MasterObjectMover.h"

#include <cmath>
#include <map>

#include "board/CloudDungeon.h"
#include "creatures/Monster.h"
#include "engine/core/Random.h"
#include "engine/scene/World.h"
#include "engine/tween/Tweens.h"
#include "foundation/PrefabDB.h"
#include "tests/game/Finger.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Vec2;
using enum ObjectMovementStateID;

/// Plays with a finger on a board of 8 x 6 cells, all of it on the screen.
class MasterObjectMoverTest : public BoardObjectTest {
  protected:
    MasterObjectMoverTest() {
        MakeBoard(8, 6);
        Game::GameState = GameStateID::InLevel;
        finger.camera->Object().SetPosition(Engine::Vec3(board->Bounds().center.XY(), -10));
    }

    Vec2 PixelOf(int x, int y) const { return finger.PixelOf(board->GetCell(x, y)->Center()); }
    void TapCell(int x, int y) { finger.Tap(PixelOf(x, y)); }
    /// From cell to cell in a few frames, and time to settle.
    void DragCell(int fromX, int fromY, int toX, int toY) {
        const Vec2 from = PixelOf(fromX, fromY);
        const Vec2 to = PixelOf(toX, toY);
        finger.Press(from);
        for (int i = 1; i <= 10; ++i) finger.Move(Engine::Lerp(from, to, static_cast<float>(i) / 10));
        finger.Frames(20);
        finger.Release(to);
        finger.Frames(90);
    }
    static ObjectMovementStateID State() { return MasterObjectMover::Instance().State(); }
    static void ExpectAtRestIn(const DrawnObject& object, const Cell& cell) {
        EXPECT_EQ(cell.Occupant(), &object);
        EXPECT_TRUE(object.Idle());
        EXPECT_EQ(object.Position2D(), cell.Center());
    }

    Finger finger{&InputManager::LateUpdate_PlayingState};
};

TEST_F(MasterObjectMoverTest, DragsAThingToAnotherCell) {
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    DragCell(1, 1, 5, 3);
    ExpectAtRestIn(fruit, *board->GetCell(5, 3));
    EXPECT_EQ(At(1, 1), nullptr);
    EXPECT_EQ(State(), None);

    // Within its own cell it comes back to the middle.
    const Vec2 pixel = PixelOf(5, 3);
    finger.Press(pixel);
    finger.Move(pixel + Vec2{18, 0});
    finger.Frames(2);
    EXPECT_NE(fruit.Position2D(), board->GetCell(5, 3)->Center());
    finger.Release(pixel + Vec2{18, 0});
    finger.Frames(60);
    ExpectAtRestIn(fruit, *board->GetCell(5, 3));
}

TEST_F(MasterObjectMoverTest, WhatCantLieAtTheEndOfItsWayStaysBeforeItHoweverQuickTheHand) {
    for (int y = 0; y < 6; ++y) board->GetCell(5, y)->MakeDead(1);
    for (const int frames : {1, 3, 60}) {
        SCOPED_TRACE(frames);
        DrawnObject& fruit = Put(A, 1, 1);
        finger.Frames(2);
        finger.Press(PixelOf(1, 1));
        for (int i = 1; i <= frames; ++i) {
            finger.Move(Engine::Lerp(PixelOf(1, 1), PixelOf(5, 3),
                                     static_cast<float>(i) / static_cast<float>(frames)));
        }
        finger.Release(PixelOf(5, 3));
        finger.Frames(90);
        ExpectAtRestIn(fruit, *board->GetCell(4, 3));
        fruit.DestroyDrawnObject();
    }
}

/// In a camp full of things, each that stirred would cost time in the same frame.
TEST_F(MasterObjectMoverTest, WhatAQuickHandPassesOverLiesStill) {
    DrawnObject& held = Put(A, 1, 1);
    const DrawnObject* passed[] = {&Put(A, 3, 1), &Put(A, 3, 2), &Put(B, 4, 1)};
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    finger.Move(PixelOf(6, 1));
    finger.Frames();
    ASSERT_EQ(At(6, 1), &held);
    for (const DrawnObject* thing : passed) {
        EXPECT_EQ(Engine::Tweens::CountNamed(*thing->LocalPositionAnimTarget(), "EasePositionHome"), 0)
            << thing->ToString();
    }
}

TEST_F(MasterObjectMoverTest, OnlyWhatCanBeTappedWaitsForItsFrame) {
    for (const char* kind : {A, "Berry_Basket_1"}) {
        DrawnObject& thing = Put(kind, 1, 1);
        finger.Frames(2);
        finger.Press(PixelOf(1, 1));
        ASSERT_TRUE(thing.Selected());
        EXPECT_EQ(thing.Highlighted(), kind == A) << kind;
        finger.Release(PixelOf(1, 1));
        thing.DestroyDrawnObject();
        finger.Frames(60);
    }
}

TEST_F(MasterObjectMoverTest, ADragThatIsGivenUpChangesNothing) {
    // Alike and side by side, as a map may have them.
    DrawnObject& fruit = Put(A, 1, 1);
    Put(A, 1, 2);
    Put(A, 1, 3);
    DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
    orb.SetRootPosition(board->GetCell(4, 4)->Center());
    finger.Frames(2);
    for (DrawnObject* thing : {&fruit, &orb}) {
        SCOPED_TRACE(thing->ToString());
        const Vec2 place = thing->Position2D();
        finger.Press(finger.PixelOf(thing->DrawnCenter().XY()));
        for (const int x : {5, 6}) finger.Move(PixelOf(x, 2));
        finger.Frames(20);
        ASSERT_TRUE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
        EXPECT_FALSE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
        finger.Move(PixelOf(3, 2));
        finger.Frames(90);
        finger.Release(PixelOf(3, 2));
        finger.Frames(30);
        ASSERT_EQ(Count(A), 3) << "they merged";
        EXPECT_LT(Engine::Distance(thing->Position2D(), place), 0.02f);
    }
    ExpectSoundBoard();
}

TEST_F(MasterObjectMoverTest, ASaveTakesADragThatIsGivenUpForNoThrow) {
    DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
    const Vec2 place = board->GetCell(4, 4)->Center();
    orb.SetRootPosition(place);
    finger.Frames(2);
    finger.Press(finger.PixelOf(orb.DrawnCenter().XY()));
    for (const int x : {4, 5, 6}) finger.Move(PixelOf(x, 2));
    ASSERT_TRUE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
    DrawnObject::GetSaveDataForAllDrawnObjects();
    finger.Release(PixelOf(6, 2));
    finger.Frames(90);
    EXPECT_LT(Engine::Distance(orb.Position2D(), place), 0.02f);
}

TEST_F(MasterObjectMoverTest, WhatIsCaughtInFlightAndGivenUpStillGetsThere) {
    DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
    orb.SetRootPosition(board->GetCell(1, 1)->Center());
    finger.Frames(2);
    const Vec2 aim = board->GetCell(6, 1)->Center();
    orb.SwoopOffGridTo(aim.x, aim.y);
    finger.Frames(9);
    const Vec2 pixel = finger.PixelOf(orb.DrawnCenter().XY());
    finger.Press(pixel);
    finger.Move(pixel + Vec2{0, 60});
    ASSERT_TRUE(MasterObjectMover::IsDraggingObject());
    ASSERT_NE(orb.Position2D(), aim);
    ASSERT_TRUE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
    finger.Frames(90);
    EXPECT_EQ(orb.Position2D(), aim);
}

TEST_F(MasterObjectMoverTest, WhatIsSelectedOnItsWayToAMergeMergesAlthoughThePlayerMovesTheCamera) {
    Put(A, 1, 1);
    Put(A, 1, 2);
    DrawnObject& last = Put(A, 5, 3);
    finger.Frames(2);
    TapCell(5, 3);
    ASSERT_TRUE(last.Selected());
    last.UpdateDragOrClickTargetCell(board->GetMetaCell(1, 3, 1, 1));
    finger.Press(PixelOf(6, 1));
    for (int i = 1; i <= 60; ++i) finger.Move(PixelOf(6, 1) + Vec2{static_cast<float>(i), 0});
    finger.Release(PixelOf(6, 1) + Vec2{60, 0});
    finger.Frames(120);
    EXPECT_EQ(Count(A), 0);
}

TEST_F(MasterObjectMoverTest, APressThatIsGivenUpTapsNothing) {
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    ASSERT_TRUE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
    finger.Release(PixelOf(1, 1));
    finger.Frames(2);
    EXPECT_FALSE(fruit.Selected());
    EXPECT_FALSE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
}

TEST_F(MasterObjectMoverTest, WhatIsPutBackGetsItsPlaceAgainAndNothingIsLost) {
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    for (const int x : {3, 5}) finger.Move(PixelOf(x, 2));
    finger.Frames(20);
    Put(B, 1, 1);
    finger.Frames(20);
    ASSERT_TRUE(MasterObjectMover::Instance().TryPutBackWhatIsHeld());
    finger.Frames(90);
    ExpectAtRestIn(fruit, *board->GetCell(1, 1));
    EXPECT_EQ(Count(B), 1);
    ExpectSoundBoard();
}

TEST_F(MasterObjectMoverTest, AQuickDragMayFallIntoOneSlowFrame) {
    for (const std::int64_t touch : {std::int64_t{1}, Engine::Input::k_mouseTouch}) {
        SCOPED_TRACE(touch);
        DrawnObject& fruit = Put(A, 1, 1);
        finger.Frames(2);
        Engine::Input::Press(touch, PixelOf(1, 1));
        Engine::Input::Move(touch, PixelOf(4, 2));
        Engine::Input::Release(touch, PixelOf(5, 3));
        finger.Frames(90);
        ExpectAtRestIn(fruit, *board->GetCell(5, 3));
        fruit.DestroyDrawnObject();
    }
}

TEST_F(MasterObjectMoverTest, AQuickDragDoesNotFlingWhatFloats) {
    DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
    orb.SetRootPosition(board->GetCell(2, 2)->Center());
    finger.Frames(2);
    const Vec2 pixel = finger.PixelOf(orb.DrawnCenter().XY());
    const Vec2 target = orb.Position2D() + Vec2{2, 0};
    Engine::Input::Press(1, pixel);
    Engine::Input::Release(1, pixel + Vec2{100, 0});
    finger.Frames(90);
    EXPECT_LT(Engine::Distance(orb.Position2D(), target), 0.01f);
}

TEST_F(MasterObjectMoverTest, WhatFloatsMergesWhereItWasThrown) {
    Engine::Templates::Create("FloatingTextManager");
    const auto put = [this](int x) -> DrawnObject& {
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
        orb.SetRootPosition(board->GetCell(x, 3)->Center());
        return orb;
    };
    for (const bool isSaved : {false, true}) {
        put(6);
        put(7);
        DrawnObject& thrown = put(1);
        finger.Frames(2);
        const Vec2 from = finger.PixelOf(thrown.DrawnCenter().XY());
        const Vec2 way = (PixelOf(4, 3) - PixelOf(1, 3)) * 0.9f;
        finger.Press(from);
        for (int i = 1; i <= 8; ++i) finger.Move(from + way * (static_cast<float>(i) / 8));
        finger.Release(from + way);
        EXPECT_LT(Board::MapWorldToGrid(thrown.Position2D()).x, 5) << "it still has some way to go";
        if (isSaved) {
            DrawnObject::GetSaveDataForAllDrawnObjects();
        } else {
            finger.Frames(180);
        }
        EXPECT_EQ(Count("Life_Orb_1_Root"), 0);
    }
}

TEST_F(MasterObjectMoverTest, WhatFloatsMergesWithWhatIsStillOnItsWay) {
    Engine::Templates::Create("FloatingTextManager");
    const auto put = [this](int x, int y) -> DrawnObject& {
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
        orb.SetRootPosition(board->GetCell(x, y)->Center());
        return orb;
    };
    put(6, 3);
    DrawnObject& held = put(1, 3);
    finger.Frames(2);
    const Vec2 place = board->GetCell(7, 3)->Center();
    const Vec2 from = finger.PixelOf(held.DrawnCenter().XY());
    const Vec2 way = PixelOf(5, 3) - PixelOf(1, 3);
    DrawnObject& gliding = put(7, 0);
    gliding.SwoopOffGridTo(place.x, place.y);
    finger.Press(from);
    for (int i = 0; i < 2; ++i) finger.Move(from + way);
    EXPECT_TRUE(gliding.Highlighted());
    finger.Move(from);
    EXPECT_FALSE(gliding.Highlighted());
    EXPECT_NE(gliding.Position2D(), place) << "it still has some way to go";
    finger.Frames(60);
    EXPECT_EQ(gliding.Position2D(), place);

    gliding.SetRootPosition(board->GetCell(7, 0)->Center());
    gliding.SwoopOffGridTo(place.x, place.y);
    for (int i = 1; i <= 6; ++i) finger.Move(from + way * (static_cast<float>(i) / 6));
    finger.Release(from + way);
    finger.Frames(120);
    EXPECT_EQ(Count("Life_Orb_1_Root"), 0);
}

TEST_F(MasterObjectMoverTest, WhatStillFliesTakesNoDragFromWhatStandsBelow) {
    DrawnObject& below = Put(B, 6, 1);
    DrawnObject& flying = Put(A, 0, 1);
    const auto throwUntilNear = [&](int from, int to, int passed) {
        finger.Press(PixelOf(from, 1));
        finger.Move(PixelOf(to, 1));
        finger.Release(PixelOf(to, 1));
        const auto isNear = [&] {
            return std::abs(flying.X() - board->GetCell(passed, 1)->Center().x) < 0.4f;
        };
        for (int i = 0; i < 60 && !isNear(); ++i) finger.Frames();
        ASSERT_TRUE(isNear());
    };
    finger.Frames(2);
    throwUntilNear(0, 7, 6);
    DragCell(6, 1, 6, 4);
    ExpectAtRestIn(below, *board->GetCell(6, 4));
    ExpectAtRestIn(flying, *board->GetCell(7, 1));

    // Above free land it can be caught.
    throwUntilNear(7, 0, 1);
    DragCell(1, 1, 4, 3);
    ExpectAtRestIn(flying, *board->GetCell(4, 3));
}

TEST_F(MasterObjectMoverTest, MergesWhatIsDroppedBesideItsLike) {
    Put(A, 4, 2);
    Put(A, 4, 3);
    Put(A, 0, 0);
    finger.Frames(2);
    DragCell(0, 0, 5, 2);
    finger.Frames(120);
    EXPECT_EQ(Count(A), 0);
    EXPECT_EQ(Count(B), 1);
    EXPECT_TRUE(At(5, 2));
}

TEST_F(MasterObjectMoverTest, ASignIsReadByATapAndLetsDragsThrough) {
    DrawnObject& fruit = Put(A, 1, 1);
    DrawnObject& sign = *DrawnObject::Create("Key_Cloud_Dungeon");
    const Vec2 ring{0, 0.5f};
    sign.SetRootPosition(fruit.Position2D() - ring);
    finger.Frames(2);
    ASSERT_EQ(Globals::GetObjectUnderScreenPoint(PixelOf(1, 1)), &sign);
    const Vec2 view = finger.camera->Object().Position().XY();
    DragCell(1, 1, 5, 3);
    ExpectAtRestIn(fruit, *board->GetCell(5, 3));
    EXPECT_EQ(finger.camera->Object().Position().XY(), view);
    DragCell(5, 3, 1, 1);
    constexpr float k_tooLongForATap = 1;
    finger.Tap(PixelOf(1, 1), k_tooLongForATap);
    TapCell(1, 1);
    EXPECT_TRUE(sign.Selected());
    EXPECT_FALSE(fruit.Selected());
}

TEST_F(MasterObjectMoverTest, AKeyOverItsDoorTakesTapsBesideItsPictureOnlyWhereNothingElseIs) {
    DrawnObject& fruit = Put(A, 3, 3);
    DrawnObject& sign = *DrawnObject::Create("Key_Cloud_Dungeon");
    sign.SetRootPosition(fruit.Position2D() + Vec2{-0.3f, 0.25f});
    finger.Frames(2);
    TapCell(3, 3);
    EXPECT_TRUE(fruit.Selected());
    fruit.DestroyDrawnObject();
    finger.Frames(60);
    TapCell(3, 3);
    EXPECT_TRUE(sign.Selected());
}

TEST_F(MasterObjectMoverTest, APadlockTakesNoTapsFromWhatStandsBesideIt) {
    const DrawnObject& fruit = Put(A, 3, 3);
    DrawnObject& sign = *DrawnObject::Create("FloatingTextPro_CloudDungeon_Fog_Goal");
    for (const float aside : {0.9f, -0.9f}) {
        sign.SetRootPosition(fruit.Position2D() + Vec2{aside, 0});
        finger.Frames(2);
        TapCell(3, 3);
        EXPECT_TRUE(fruit.Selected());
        TapCell(3, 3);
    }
}

TEST_F(MasterObjectMoverTest, APadlockIsTouchedAsItsChestAlsoOverFog) {
    data.IsAHomeArea = true;  // only there a chest asks for gems
    const DrawnObject& chest = Put("Dragon_Nature_Chest", 3, 2);
    DrawnObject& fog = *DrawnObject::Create("Fog_Gold");
    finger.Frames(60);
    const Vec2 padlock = Engine::World::FindObject("Lock")->Position().XY();
    fog.SetRootPosition(padlock - Vec2{0, 0.2f});
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(finger.PixelOf(padlock)), &chest);
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(finger.PixelOf(padlock + Vec2{0.6f, 0})), &fog);
}

TEST_F(MasterObjectMoverTest, ALowThingTakesNoTapsFromWhatStandsBehindIt) {
    // The cell 3,2 lies in front of 3,3, half a cell to the right. Pebbles are lower than their shape.
    const DrawnObject& behind = Put("Dreamflower_1", 3, 3);
    const DrawnObject& pebbles = Put("Stone_Brick_1", 3, 2);
    // Things spring up as they appear.
    finger.Frames(60);
    const float top = pebbles.Renderer()->WorldBounds().Max().y;
    const Vec2 foot{pebbles.Position2D().x - 0.3f, top + 0.15f};
    ASSERT_LT(foot.y, pebbles.Y() + 0.8f);
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(finger.PixelOf(foot)), &behind);
    const Vec2 groundBesideIt{pebbles.X(), pebbles.Y() + 0.6f};
    ASSERT_EQ(board->GetCell(groundBesideIt), board->GetCell(3, 3));
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(finger.PixelOf(groundBesideIt)), &behind);
    const Vec2 pebble{foot.x, top - 0.05f};
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(finger.PixelOf(pebble)), &pebbles);
}

TEST_F(MasterObjectMoverTest, TappingSelectsAndTheNextTapSendsItThere) {
    DrawnObject& fruit = Put(A, 1, 1);
    DrawnObject& other = Put(B, 3, 1);
    finger.Frames(2);
    TapCell(1, 1);
    EXPECT_EQ(State(), ObjectSelected_NoMouseDown);
    EXPECT_TRUE(fruit.Selected());
    TapCell(3, 1);
    EXPECT_TRUE(other.Selected());
    EXPECT_FALSE(fruit.Selected());
    // The finger may shake, as long as the map stays where it is.
    finger.Press(PixelOf(6, 4) - Vec2{20, 0});
    finger.Release(PixelOf(6, 4));
    finger.Frames(90);
    ExpectAtRestIn(other, *board->GetCell(6, 4));
    EXPECT_EQ(State(), None);

    // Beyond the land nothing happens, and it stays selected.
    TapCell(6, 4);
    finger.Tap({60, 60});
    EXPECT_TRUE(other.Selected());
    // A second tap on it, after a while, puts it down.
    finger.Frames(60);
    TapCell(6, 4);
    EXPECT_EQ(State(), None);
    EXPECT_FALSE(other.Selected());
}

TEST_F(MasterObjectMoverTest, ADragOfWhatLiesOnDeadLandLeavesTheSelectedThingAlone) {
    DrawnObject& fruit = Put(A, 1, 1);
    Put(B, 3, 1);
    board->GetCell(3, 1)->MakeDead(1);
    finger.camera->isLocked = true;
    finger.Frames(2);
    TapCell(1, 1);
    DragCell(3, 1, 6, 4);
    ExpectAtRestIn(fruit, *board->GetCell(1, 1));
}

/// A dragon waits for a call to a tree full of fruit.
class DragonCallTest : public MasterObjectMoverTest {
  protected:
    DragonCallTest() {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        Monster::Cheat_AllAutonomyOn = false;
        tree = &Put("Fruit_Tree_4", 6, 2);
        DrawnObject::Create("Dragon_Crimson_1_Root")->SetRootPosition(board->GetCell(1, 4)->Center());
        finger.Frames(2);
    }
    ~DragonCallTest() override { Monster::Cheat_AllAutonomyOn = true; }

    void TapTree() { TapCell(6, 2); }

    DrawnObject* tree;
};

TEST_F(DragonCallTest, OnlyTapsThatFollowAtOnceCallADragon) {
    // The first selects it, the second lets go of it.
    for (int tap = 1; tap <= 4; ++tap) {
        TapTree();
        EXPECT_FALSE(tree->HasUsers()) << "after tap " << tap;
        finger.Frames(60);
    }
    // What it opens is read in between.
    Engine::Component dialog;
    TapTree();
    Level::ActivePausers.emplace_back(&dialog);
    finger.Frames(60);
    Level::ActivePausers.clear();
    finger.Frames(1);
    TapTree();
    EXPECT_FALSE(tree->HasUsers());
    TapTree();
    EXPECT_TRUE(tree->HasUsers());
}

TEST_F(DragonCallTest, ADoubleTapCallsItAlsoToWhatIsSelected) {
    TapTree();
    finger.Frames(60);
    TapTree();
    // With a look around in between they are two single ones, however long it takes.
    const Vec2 land = PixelOf(3, 3);
    finger.Press(land);
    finger.Move(land + Vec2{40, 0});
    finger.Frames(60);
    finger.Release(land + Vec2{40, 0});
    TapTree();
    EXPECT_TRUE(tree->Selected());
    EXPECT_FALSE(tree->HasUsers());
    finger.Frames(60);
    TapTree();
    TapTree();
    EXPECT_TRUE(tree->HasUsers());
}

TEST_F(DragonCallTest, ADragOfWhatCannotBeMovedIsNoTap) {
    Kind("Fruit_Tree_4").Draggable = false;
    finger.camera->isLocked = true;
    TapTree();
    finger.Press(PixelOf(6, 2));
    finger.Move(PixelOf(6, 3));
    finger.Release(PixelOf(6, 3));
    EXPECT_FALSE(tree->HasUsers());
    EXPECT_TRUE(tree->Selected());
}

TEST_F(MasterObjectMoverTest, ATapThatIsToBeConfirmedShowsTheButtonHoweverFastItComes) {
    Game::TapConfirmSettingOn = true;
    Put("Treasure_Chest", 1, 1);
    finger.Frames(2);
    const auto button = [] { return Engine::World::FindObject(PrefabDB::kPrefabName_InWorld_Confirmation); };
    TapCell(1, 1);
    ASSERT_TRUE(button());
    button()->Destroy();
    finger.Frames(60);
    TapCell(1, 1);
    EXPECT_FALSE(button()) << "it only lets go of the chest";
    TapCell(1, 1);
    EXPECT_TRUE(button());
    Game::TapConfirmSettingOn = false;
}

TEST_F(MasterObjectMoverTest, ATapThatOpensADialogLetsGoOfTheThing) {
    Put(A, 1, 1);
    finger.Frames(2);
    Engine::Component dialog;
    // Some come at once, others as the finger leaves.
    for (const bool isHeld : {true, false}) {
        finger.Press(PixelOf(1, 1));
        if (!isHeld) finger.Release(PixelOf(1, 1));
        ASSERT_TRUE(At(1, 1)->Selected());
        Level::ActivePausers.emplace_back(&dialog);
        finger.Frames(2);
        if (isHeld) finger.Release(PixelOf(1, 1));
        Level::ActivePausers.clear();
        finger.Frames(2);
        EXPECT_EQ(MasterObjectMover::Instance().ActiveObject(), nullptr);
    }

    // One that comes by itself takes nothing out of the player's hand.
    TapCell(1, 1);
    finger.Frames(60);
    Level::ActivePausers.emplace_back(&dialog);
    finger.Frames(2);
    Level::ActivePausers.clear();
    EXPECT_EQ(MasterObjectMover::Instance().ActiveObject(), At(1, 1));
}

TEST_F(MasterObjectMoverTest, APressThatADialogInterruptsDoesNothing) {
    const DrawnObject& basket = Put("Berry_Basket_1", 1, 1);
    finger.Frames(2);
    TapCell(1, 1);
    const int tapsLeft = basket.m_tapsLeft;
    Engine::Component dialog;
    for (const Vec2 pixel : {PixelOf(1, 1), PixelOf(5, 4)}) {
        ASSERT_TRUE(basket.Selected());
        finger.Press(pixel);
        Level::ActivePausers.emplace_back(&dialog);
        finger.Frames(2);
        Level::ActivePausers.clear();
        finger.Release(pixel);
        finger.Frames(90);
        EXPECT_EQ(basket.m_tapsLeft, tapsLeft);
        ExpectAtRestIn(basket, *board->GetCell(1, 1));
    }
}

TEST_F(MasterObjectMoverTest, AThingThatGoesLeavesTheHand) {
    for (const int framesHeld : {1, 12}) {
        DrawnObject& fruit = Put(A, 1, 1);
        finger.Frames(2);
        finger.Press(PixelOf(1, 1));
        for (int i = 0; i < framesHeld; ++i) finger.Move(PixelOf(1, 1) + Vec2{10.0f * i, 0});
        fruit.DestroyDrawnObject(DeathReasonID::NoHPLeft);
        finger.Frames(3);
        EXPECT_EQ(MasterObjectMover::Instance().ActiveObject(), nullptr);
        finger.Release(PixelOf(3, 1));
        finger.Frames(60);
        EXPECT_EQ(Count(A), 0);
    }
    // Pressed again while selected.
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    TapCell(1, 1);
    finger.Press(PixelOf(1, 1));
    EXPECT_EQ(State(), ObjectSelected_ReclickMouseDownOnSameObject);
    fruit.DestroyDrawnObject(DeathReasonID::NoHPLeft);
    finger.Frames(2);
    finger.Release(PixelOf(1, 1));
    EXPECT_EQ(State(), None);
}

TEST_F(MasterObjectMoverTest, ASecondFingerNeitherDropsNorThrows) {
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    finger.Move(PixelOf(2, 1));
    finger.Move(PixelOf(3, 1));
    finger.Frames(40);
    finger.Press(PixelOf(7, 5), 2);
    finger.Release(PixelOf(3, 1), 1);
    finger.Frames(40);
    EXPECT_EQ(State(), ObjectDragging);
    EXPECT_EQ(At(3, 1), &fruit) << "it doesn't jump to the finger that is left";
    finger.Move(PixelOf(6, 5), 2);
    finger.Release(PixelOf(6, 5), 2);
    finger.Frames(90);
    ExpectAtRestIn(fruit, *board->GetCell(2, 1));

    finger.Press(PixelOf(2, 1));
    finger.Move(PixelOf(4, 1));
    finger.Frames(2);
    finger.Press(PixelOf(7, 5), 2);
    finger.Release(PixelOf(4, 1), 1);
    finger.Release(PixelOf(7, 5), 2);
    finger.Frames(90);
    ExpectAtRestIn(fruit, *board->GetCell(4, 1));
}

TEST_F(MasterObjectMoverTest, WhatWasHeldOverItsLikeComesDownAgainElsewhere) {
    Put(A, 3, 3);
    Put(A, 4, 3);
    DrawnObject& fruit = Put(A, 1, 1);
    board->GetCell(3, 1)->MakeDead(1);
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    finger.Move(PixelOf(3, 3));
    finger.Frames(2);
    ASSERT_EQ(board->GetCell(3, 3)->OverlapOccupant(), &fruit);
    finger.Move(PixelOf(3, 1));
    finger.Frames(60);
    finger.Release(PixelOf(3, 1));
    finger.Frames(90);
    ExpectSoundBoard();
    EXPECT_FALSE(board->GetCell(3, 1)->HighlightedRed());
}

TEST_F(MasterObjectMoverTest, AKeyFitsAlsoWhenItsKeyholeHealedBelowTheFinger) {
    Cell& keyhole = *board->GetCell(3, 3);
    keyhole.MakeDead(1);
    CloudDungeon::MakeCellKeyhole(board->GetMetaCell(3, 3, 1, 1), FogGroupID::NONE, Kind("Sun_Key_1"));
    DrawnObject& key = Put("Sun_Key_1", 1, 1);
    finger.Frames(2);
    finger.Press(PixelOf(1, 1));
    finger.Move(PixelOf(3, 3));
    finger.Frames(2);
    keyhole.TryInstantHeal();
    finger.Frames(2);
    finger.Release(PixelOf(3, 3));
    finger.Frames(90);
    ExpectAtRestIn(key, keyhole);
}

TEST_F(MasterObjectMoverTest, TheRimOfTheScreenHoldsTheDevice) {
    DrawnObject& fruit = Put(A, 1, 1);
    finger.Frames(2);
    // The fruit's cell at the left edge, 30 pixels in.
    const float shift = (PixelOf(1, 1).x - 30) / 50;
    finger.camera->Object().SetPosition(finger.camera->Position() + Engine::Vec3(shift, 0));
    Game::ScrollLock_SavedState = false;
    TapCell(1, 1);
    EXPECT_FALSE(fruit.Selected());
    // Where the board never moves, things may lie close to the rim.
    Game::ScrollLock_SavedState = true;
    TapCell(1, 1);
    EXPECT_TRUE(fruit.Selected());
}

TEST_F(MasterObjectMoverTest, TradesPlacesOnlyWhenThatIsSwitchedOn) {
    MasterObjectMover::AllowTapTapToSwapObjects = true;
    MasterObjectMover::MouseDownOnNewObjectAlwaysSelectsNewObject = false;
    DrawnObject& fruit = Put(A, 1, 1);
    DrawnObject& other = Put(B, 3, 1);
    finger.Frames(2);
    TapCell(1, 1);
    TapCell(3, 1);
    finger.Frames(90);
    MasterObjectMover::AllowTapTapToSwapObjects = false;
    MasterObjectMover::MouseDownOnNewObjectAlwaysSelectsNewObject = true;
    ExpectAtRestIn(fruit, *board->GetCell(3, 1));
    ExpectAtRestIn(other, *board->GetCell(1, 1));
}

/// Two clumsy hands on a crowded board, where things also die of themselves. Any report fails the test.
TEST_F(MasterObjectMoverTest, WhateverFingersDoEverythingSettles) {
    const auto random = [](int count) { return static_cast<int>(Engine::Random::Int(0, count - 1)); };
    const char* const kinds[] = {A, A, A, B, B, Last, "Fruit_Tree_6"};
    Game::ScrollLock_SavedState = false;
    finger.camera->bounds = board->Bounds();
    std::map<int, Vec2> pressed;
    for (int i = 0; i < 4000; ++i) {
        if (board->EmptyLivingCells.size() > 4 && random(20) == 0) {
            DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kinds[random(7)]), {});
        }
        const DrawnObject::List all = DrawnObject::GetAllDrawnObjects();
        if (!all.empty() && random(500) == 0) {
            all[static_cast<std::size_t>(random(static_cast<int>(all.size())))]->TrySetToSetToDying(
                DeathReasonID::NoHPLeft);
        }
        const int id = random(pressed.contains(2) ? 3 : 100) == 0 ? 2 : 1;
        const Vec2 pixel{static_cast<float>(random(1000)), static_cast<float>(random(500))};
        if (!pressed.contains(id)) {
            pressed[id] = pixel;
            Engine::Input::Press(id, pixel);
        } else if (random(4) == 0) {
            Engine::Input::Release(id, pressed[id]);
            pressed.erase(id);
        } else {
            pressed[id] = Engine::Lerp(pressed[id], pixel, random(3) == 0 ? 0.02f : 1);
            Engine::Input::Move(id, pressed[id]);
        }
        finger.Frames(random(3) == 0 ? random(30) + 1 : 1);
    }
    for (const auto& [id, pixel] : pressed) Engine::Input::Release(id, pixel);
    finger.Frames(400);

    EXPECT_FALSE(MasterObjectMover::IsDraggingObject());
    EXPECT_GT(LevelUtils::levelStats.movesCount, 50);
    EXPECT_GT(LevelUtils::levelStats.mergeCount, 5);
    for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        if (!object->RequiresCellPlacement()) continue;
        EXPECT_TRUE(object->Idle() || object->Selected()) << object->ToString();
        ASSERT_TRUE(object->m_metaCell) << object->ToString();
        EXPECT_EQ(object->Position2D(), object->m_metaCell.Center()) << object->ToString();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
