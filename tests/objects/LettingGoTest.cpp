#include "board/Component_FilledWithDeath.h"
#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "levels/LootOrb.h"
#include "objects/motion/Component_DragMomentum.h"
#include "objects/motion/Component_WindCarried.h"
#include "tests/objects/BoardObjectTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

/// Whatever ends a drag leaves the board as if there had been none.
class LettingGoTest : public BoardObjectTest {
  protected:
    LettingGoTest() { MakeBoard(5, 5); }

    void HoldOver(DrawnObject& object, int x, int y) {
        object.Select();
        object.UpdateDragOrClickTargetCell(board->GetMetaCell(x, y, 1, 1));
    }
    bool IsAnyCellRed() const {
        for (const Cell* cell : board->AllCells) {
            if (cell->HighlightedRed()) return true;
        }
        return false;
    }
};

}  // namespace

TEST_F(LettingGoTest, WhatWasPushedAsideComesBackWhenTheHeldThingDies) {
    DrawnObject& held = Put(A, 0, 0);
    DrawnObject& neighbour = Put(B, 3, 3);
    Frame(60);
    const Engine::Vec3 place = neighbour.DrawnObjectPosition();
    HoldOver(held, 3, 3);
    Frame(40);
    ASSERT_GT(Engine::Distance(neighbour.DrawnObjectPosition().XY(), place.XY()), 0.1f);
    held.DestroyDrawnObject(DeathReasonID::Tapped);
    Frame(60);
    EXPECT_LT(Engine::Distance(neighbour.DrawnObjectPosition().XY(), place.XY()), 0.01f);
}

TEST_F(LettingGoTest, RedLandIsForgottenWhenItHealsOrTheHeldThingDies) {
    Cell& dead = *board->GetCell(3, 3);
    dead.MakeDead(1);
    DrawnObject& first = Put(A, 0, 0);
    DrawnObject& second = Put(B, 1, 0);
    Frame(10);
    HoldOver(first, 3, 3);
    ASSERT_TRUE(IsAnyCellRed());
    first.DestroyDrawnObject(DeathReasonID::Tapped);
    EXPECT_FALSE(IsAnyCellRed());
    HoldOver(second, 3, 3);
    ASSERT_TRUE(IsAnyCellRed());
    dead.TryInstantHeal();
    Frame(5);
    EXPECT_FALSE(IsAnyCellRed());
}

TEST_F(LettingGoTest, RedLandIsForgottenWhenItDiedBelowAMergeThatCannotBeAnyMore) {
    DrawnObject& held = Put(A, 0, 2);
    DrawnObject& partner = Put(A, 2, 2);
    Put(A, 3, 2);
    board->GetCell(4, 4)->MakeDead(1);
    Frame(10);
    HoldOver(held, 3, 2);
    partner.DestroyDrawnObject();
    board->GetCell(3, 2)->MakeDead(1);
    Drag(held, 4, 4);
    Frame(120);
    EXPECT_FALSE(IsAnyCellRed());
}

TEST_F(LettingGoTest, WhatThePlayerCatchesFromTheWindStaysWhereHePutsIt) {
    struct Case {
        const char* name;
        std::function<void(DrawnObject&)> catchIt;
    };
    const Case cases[] = {
        {"touched", [](DrawnObject&) {}},
        {"put into a cell",
         [this](DrawnObject& seed) {
             seed.UpdateDragOrClickTargetCell(board->GetMetaCell(3, 3, 1, 1), false, true);
         }},
        {"dropped beside the land",
         [](DrawnObject& seed) {
             seed.SetRootPosition({-9, 0});
         }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        DrawnObject& seed = *DrawnObject::Create("Seed_Pod_1");
        seed.Object().AddComponent<Component_WindCarried>().Init(0.5f);
        const float start = seed.X();
        Frame(30);
        EXPECT_NEAR(seed.X(), start + 0.25f, 0.02f);
        EXPECT_FALSE(seed.ShouldSave()) << "nobody has it yet";
        seed.Select();
        c.catchIt(seed);
        Frame(5);
        EXPECT_TRUE(seed.ShouldSave()) << "who leaves with it in his hand keeps it";
        seed.PlayerDroppedFromDrag();
        seed.Deselect();
        Game::PausedByPlayer = true;
        Frame();
        EXPECT_TRUE(seed.m_metaCell) << "the game may end while a dialog is open";
        Game::PausedByPlayer = false;
        Frame(120);
        EXPECT_TRUE(seed.ShouldSave());
        ExpectSoundBoard();
        seed.DestroyDrawnObject();
    }
}

TEST_F(LettingGoTest, OnlyWhatWasCaughtFromTheWindRipens) {
    constexpr float k_longerThanAnySeedLives = 90;
    DrawnObject& seed = *DrawnObject::Create("Seed_Pod_1");
    seed.Object().AddComponent<Component_WindCarried>().Init(0.01f);
    for (int second = 0; second < k_longerThanAnySeedLives; ++second) Frame(60);
    ASSERT_EQ(Count("Seed_Pod_1"), 1) << "what nobody catches is blown away, and leaves nothing behind";
    seed.Select();
    Frame(5);
    seed.Deselect();
    for (int second = 0; second < k_longerThanAnySeedLives; ++second) Frame(60);
    EXPECT_EQ(Count("Seed_Pod_1"), 0);
}

TEST_F(LettingGoTest, AThingWhoseLandDiedInTheHandLivesOnLivingLand) {
    DrawnObject& held = Put(A, 0, 0);
    Frame(10);
    held.Select();
    board->GetCell(0, 0)->MakeDead(1);
    ASSERT_TRUE(held.Dead());
    held.UpdateDragOrClickTargetCell(board->GetMetaCell(3, 3, 1, 1));
    held.PlayerDroppedFromDrag();
    held.Deselect();
    Frame(60);
    EXPECT_EQ(At(3, 3), &held);
    EXPECT_FALSE(held.Dead());
}

TEST_F(LettingGoTest, AnOrbTakesNoSleepAlongToLivingLand) {
    DrawnObject& orb = *LootOrb::Create(PrefabDB::GetPrefab(B));
    orb.SetRootPosition(board->GetCell(0, 0)->Center());
    Frame(10);
    orb.SwoopOffGridTo(board->GetCell(3, 3)->X(), board->GetCell(3, 3)->Y());
    board->GetCell(0, 0)->MakeDead(1);
    ASSERT_TRUE(orb.Dead());
    Frame(90);
    EXPECT_FALSE(orb.Dead());
}

TEST_F(LettingGoTest, WhatIsPutUnderASignComesOutAgain) {
    DrawnObject& sign = *DrawnObject::Create("FloatingTextPro_Fog_Goal");
    const Engine::Vec2 place = board->GetCell(3, 3)->Center();
    sign.SetRootPosition(place);
    const Engine::Vec2 swing{0.08f, 0};
    const Engine::Vec2 wayOfTheSwing{0.58f, 0};
    const struct {
        const char* name;
        bool isThrown;
        bool isBoardFull;
    } cases[] = {
        {"laid there", false, false}, {"thrown there", true, false}, {"on a full board", false, true}};
    for (const auto& [name, isThrown, isBoardFull] : cases) {
        SCOPED_TRACE(name);
        const Board::Cells free = isBoardFull ? board->EmptyLivingCells : Board::Cells();
        for (const Cell* cell : free) Put(Last, cell->XIndex(), cell->YIndex());
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
        Frame(10);
        orb.Select();
        orb.SetRootPosition(isThrown ? place - wayOfTheSwing : place);
        Frame();
        if (isThrown) orb.Object().GetComponent<Component_DragMomentum>()->OnDrag(swing);
        orb.PlayerDroppedFromDrag();
        orb.Deselect();
        Frame(300);
        EXPECT_NE(Globals::GetObjectsUnderWorldPoint(orb.DrawnCenter().XY()).front(), &sign);
        orb.DestroyDrawnObject();
    }
}

TEST_F(LettingGoTest, WhatComesOutFromUnderASignStaysNear) {
    const Engine::Vec2 place = board->GetCell(0, 0)->Center();
    DrawnObject::Create("FloatingTextPro_Fog_Goal")->SetRootPosition(place);
    for (const Cell* cell : Board::Cells(board->EmptyLivingCells)) {
        if (cell->XIndex() < 4) Put(Last, cell->XIndex(), cell->YIndex());
    }
    DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
    Frame(10);
    orb.Select();
    orb.SetRootPosition(place);
    Frame();
    orb.Deselect();
    Frame(300);
    EXPECT_EQ(Globals::GetObjectsUnderWorldPoint(orb.DrawnCenter().XY()).front(), &orb);
    EXPECT_LT(Engine::Distance(orb.Position2D(), place), 2) << "not at the free cells, far away";
}

TEST_F(LettingGoTest, WhatItMergesWithOnDeadLandIsNoChance) {
    for (int i = 0; i < 10; ++i) {
        for (const int x : {0, 2, 4}) {
            Put(A, x, 3);
            board->GetCell(x, 3)->MakeDead(1);
        }
        DrawnObject& held = Put(A, 4, 0);
        Frame(10);
        HoldOver(held, 2, 3);
        EXPECT_FALSE(IsAnyCellRed());
        EXPECT_EQ(At(4, 3)->State(), MatchStateID::ReservedForMatch) << "it is shown before";
        Drag(held, 2, 3);
        Frame(120);
        ASSERT_EQ(Count(A), 1);
        EXPECT_EQ(All(A).front(), At(0, 3)) << "the other lies on its way";
        for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) thing->DestroyDrawnObject();
        Frame();
    }
}

TEST_F(LettingGoTest, WhatNeverMergesGoesHomeFromItsLikeOnDeadLand) {
    DrawnObject& held = Put(Last, 2, 2);
    DrawnObject& neighbour = Put(Last, 3, 2);
    for (const int x : {2, 4}) Put(B, x, 3);
    for (const int y : {3, 4}) {
        Put(Last, 3, y);
        board->GetCell(3, y)->MakeDead(1);
    }
    Frame(10);
    Drag(held, 3, 3);
    Frame(120);
    EXPECT_EQ(At(2, 2), &held);
    EXPECT_EQ(At(3, 2), &neighbour);
}

/// Imps are at them: there is nothing to wait for above the one or the other.
TEST_F(LettingGoTest, FromPartnersThatAreTakenItGoesHome) {
    DrawnObject& held = Put(A, 0, 0);
    for (const int x : {2, 3, 4}) Put(A, x, 3).SetState(MatchStateID::ReservedByEnemy);
    for (Cell* cell : Board::Cells(board->EmptyCells)) cell->MakeDead(1);
    board->GetCell(3, 3)->MakeDead(1);
    Drag(held, 3, 3);
    Frame(60);
    EXPECT_EQ(At(0, 0), &held);
    EXPECT_TRUE(held.Idle());
}

TEST_F(LettingGoTest, WhatGoesTooFarMergesWhereItStoodAboveItsLike) {
    DrawnObject& held = Put(A, 0, 2);
    for (const int x : {2, 3}) Put(A, x, 2);
    for (Cell* cell : Board::Cells(board->EmptyCells)) {
        if (cell->XIndex() > 0) cell->MakeDead(1);
    }
    Frame(10);
    HoldOver(held, 3, 2);
    Drag(held, 4, 4);
    Frame(120);
    EXPECT_EQ(Count(B), 1);
}

/// Else it would hang above them for ever, and keep them.
TEST_F(LettingGoTest, WhatIsOnItsWayToItsLikeLandsElsewhereWhenTheLandDiesThere) {
    DrawnObject& held = Put(A, 0, 2);
    for (const int x : {2, 3}) Put(A, x, 2);
    Frame(10);
    HoldOver(held, 3, 2);
    for (Cell* cell : board->AllCells) {
        if (cell->XIndex() > 0) cell->MakeDead(1);
    }
    held.PlayerDroppedFromDrag();
    held.Deselect();
    Frame(120);
    ExpectSoundBoard();
    EXPECT_FALSE(held.Dead());
}
