#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "engine/widgets/Slider.h"
#include "levels/LootTable.h"
#include "objects/Component_Constructible.h"
#include "objects/WorkableOn.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {
namespace {

constexpr AutonomyLevelID Alone = AutonomyLevelID::Autonomous;
constexpr AutonomyLevelID Sent = AutonomyLevelID::UserDirected;

/// Harvests as a dragon does, with the body of whatever stands on the board.
class Worker : public Harvester {
  public:
    explicit Worker(DrawnObject& body) : m_body(body) {}

    bool GoTo(DrawnObject& target, AutonomyLevelID autonomy) {
        m_wasSent = autonomy == Sent;
        if (!target.TryReserveForHarvest(*this, autonomy)) return false;
        m_target = &target;
        return true;
    }
    bool Works() const { return bool(m_target); }

    DrawnObject& Creature() override { return m_body; }
    bool WasSentByPlayer() const override { return m_wasSent; }
    bool TryStopWork() override {
        if (m_target) m_target->ReleaseFromHarvestReservation(*this);
        m_target = nullptr;
        return true;
    }
    DrawnObject* WorkTarget() const override { return m_target.Get(); }

  private:
    DrawnObject& m_body;
    Engine::Handle<DrawnObject> m_target;
    bool m_wasSent = false;
};

class ObjectWorkTest : public BoardObjectTest {
  protected:
    ObjectWorkTest() { MakeBoard(9, 9); }

    /// One that is spent by harvests, and leaves a sapling.
    DrawnObject& PutTree(int maxHarvesters, int charges) {
        MatchObjectDefinition& kind = Kind("Fruit_Tree_4");
        kind.MaxConcurrentHarvesters = maxHarvesters;
        kind.HarvestCharges = charges;
        kind.ShrinkWithHarvest = true;
        kind.DeathLootTable = LootTable::GetLoot_CreateIfNecessary("Fruit_Tree_1");
        DrawnObject& tree = Put("Fruit_Tree_4", 4, 4);
        tree.MainInitialization();
        return tree;
    }
    Worker NewWorker() { return Worker(Put(Last, m_workers++, 0)); }

  private:
    int m_workers = 0;
};

TEST_F(ObjectWorkTest, WhomThePlayerSendsTakesThePlaceOfOneWhoCameAlone) {
    DrawnObject& tree = PutTree(2, 5);
    Worker first = NewWorker(), second = NewWorker(), third = NewWorker(), fourth = NewWorker();
    EXPECT_TRUE(first.GoTo(tree, Alone));
    EXPECT_TRUE(second.GoTo(tree, Alone));
    EXPECT_FALSE(third.GoTo(tree, Alone));
    EXPECT_TRUE(third.GoTo(tree, Sent));
    EXPECT_FALSE(first.Works());
    EXPECT_TRUE(fourth.GoTo(tree, Sent));
    EXPECT_FALSE(second.Works());
    EXPECT_FALSE(first.GoTo(tree, Sent)) << "all were sent";
    third.TryStopWork();
    fourth.TryStopWork();
    EXPECT_FALSE(tree.HasUsers());
    EXPECT_TRUE(tree.Idle()) << "being used is no state";
}

TEST_F(ObjectWorkTest, TheLastHarvestIsHarvestedOnce) {
    DrawnObject& tree = PutTree(3, 1);
    const Engine::Vec2 place = tree.Position2D();
    Worker first = NewWorker(), second = NewWorker();
    EXPECT_TRUE(first.GoTo(tree, Alone));
    EXPECT_FALSE(second.GoTo(tree, Alone));
    EXPECT_TRUE(second.GoTo(tree, Sent));

    DrawnObject* fruit = tree.Harvest();
    ASSERT_TRUE(fruit);
    fruit->YouAreBeingCarried(first.Creature());
    EXPECT_EQ(tree.Harvest(), nullptr);
    Frame(60);
    // It leaves a sapling, in the same place.
    ASSERT_EQ(Count("Fruit_Tree_1"), 1);
    EXPECT_EQ(At(4, 4)->Position2D(), place);
    EXPECT_FALSE(second.Works());
}

TEST_F(ObjectWorkTest, ATreeRestsAfterAHarvestAndShrinksWithEach) {
    DrawnObject& tree = PutTree(1, 5);
    DrawnObject* fruit = tree.Harvest();
    EXPECT_FALSE(tree.Harvest_IsAvailable(Sent));
    EXPECT_LT(tree.m_restingScale.x, tree.m_originalScale.x);
    fruit->DestroyDrawnObject();
    Frame(31 * 60);
    EXPECT_TRUE(tree.Harvest_IsAvailable(Alone));
}

TEST_F(ObjectWorkTest, WhatIsHarvestedAwayWhileAMergeReachesForItDiesAfterwards) {
    DrawnObject& tree = PutTree(1, 1);
    Frame();
    tree.SetState(MatchStateID::ReservedForMatch);
    tree.Harvest()->DestroyDrawnObject();
    Frame();
    EXPECT_EQ(tree.State(), MatchStateID::ReservedForMatch);
    tree.SetState(MatchStateID::Idle);
    Frame(60);
    EXPECT_EQ(Count("Fruit_Tree_4"), 0);
}

TEST_F(ObjectWorkTest, WhatWasCarriedStandsInItsCellAsItWas) {
    DrawnObject& carrier = Put(Last, 0, 0);
    DrawnObject& carried = *DrawnObject::Create(A);
    Frame();
    carried.YouAreBeingCarried(carrier);
    Frame(30);
    EXPECT_GT(carried.Y(), carrier.Y());
    EXPECT_FALSE(carried.IsInASelectableState());
    carrier.MoveRootPosition({1, 1});
    const float before = carried.X();
    carrier.MoveRootPosition({1, 0});
    EXPECT_FLOAT_EQ(carried.X(), before + 1);
    carried.BeDroppedFromCarry(board->GetMetaCell(5, 5, 1, 1));
    Frame(120);
    EXPECT_EQ(At(5, 5), &carried);
    EXPECT_EQ(carried.Position2D(), board->GetCell(5, 5)->Center());
    EXPECT_EQ(carried.Object().LocalScale(), carried.m_originalScale);
}

// --- hit points ---

TEST_F(ObjectWorkTest, ARockBreaksWhenNothingIsLeft) {
    DrawnObject& rock = Put("Boulder_1", 4, 4);
    Frame();
    EXPECT_FALSE(rock.DoDamage(0.0005f));
    EXPECT_FALSE(rock.HasProgressMeter());
    EXPECT_FALSE(rock.DoDamage(15));
    EXPECT_TRUE(rock.HasProgressMeter());
    Frame(5 * 60);
    rock.DoDamage(1);
    Frame(5 * 60);
    EXPECT_TRUE(rock.HasProgressMeter()) << "each hit shows it anew";
    Frame(2 * 60);
    EXPECT_FALSE(rock.HasProgressMeter());

    EXPECT_TRUE(rock.TryClaimForEnemyAction());
    EXPECT_TRUE(rock.DoDamage(3.995f));
    EXPECT_FALSE(rock.DoDamage(5));
    Frame(60);
    EXPECT_EQ(Count("Boulder_1"), 0);
    EXPECT_GE(DrawnObject::GetAllDrawnObjects().size(), 2u) << "its pieces";
}

// --- building ---

class BuildSiteTest : public ObjectWorkTest {
  protected:
    BuildSiteTest() {
        BuildMenu_ItemDefinition::Init_LoadDefinitions();
        for (const BuildMenu_ItemDefinition& each : BuildMenu_ItemDefinition::MenuItemDefinitions) {
            if (each.SaveID == "build_coins_1") item = &each;  // 1 min 30 s
        }
        site = &Put("BuildSite_1x1", 4, 4);
        site->Constructible->Init(*item);
        Frame();
    }
    /// With a dragon that is twice as fast as others.
    void Build(float seconds) {
        for (int frames = static_cast<int>(seconds * 60); frames > 0 && Count("BuildSite_1x1") > 0;
             --frames) {
            site->Constructible->AddProgress(2 / 60.0f);
            Frame();
        }
    }

    const BuildMenu_ItemDefinition* item = nullptr;
    DrawnObject* site = nullptr;
};

TEST_F(BuildSiteTest, BecomesWhatItWasPlacedFor) {
    Build(20);
    ASSERT_TRUE(site->HasProgressMeter());
    Frame(4);
    EXPECT_FALSE(site->HasProgressMeter()) << "nobody works";
    site = Reload(*site);
    EXPECT_NEAR(site->Constructible->SecondsLeft(), 50, 0.1f);
    Build(24.9f);
    EXPECT_EQ(Count(item->ObjectDef->PrefabName), 0);
    Build(0.2f);
    EXPECT_EQ(Count(item->ObjectDef->PrefabName), 1);
    EXPECT_EQ(At(4, 4)->Definition, item->ObjectDef);

    SaveData_DrawnObject broken = Put("BuildSite_1x1", 1, 1).GetSaveDataObject();
    broken.m_constructibleData.reset();
    EXPECT_EQ(DrawnObject::LoadFromSave_Entity(broken), nullptr);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(BuildSiteTest, IsSpedUpAndPaidOnce) {
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 100, true);
    const auto gems = [] { return Currencies::GetCurrencyAmount(CurrencyID::Premium); };
    site->Constructible->Event_SpeedUpConfirmed();
    site->Constructible->Event_SpeedUpConfirmed();
    EXPECT_EQ(gems(), 100 - item->SpeedUpCost);
    // It needs no dragon for its last second, even if the game ends within that.
    Frame(30);
    site = Reload(*site);
    Frame(45);
    EXPECT_EQ(Count(item->ObjectDef->PrefabName), 1);
}

TEST_F(ObjectWorkTest, AMonumentKeepsItsWorkAndBecomesTheNext) {
    DrawnObject* monument = &Put("Monument_1", 3, 3);
    Frame(2);
    monument->WorkableComponent->AddWorkProgress(80);
    EXPECT_TRUE(monument->HasProgressMeter());
    Frame(4);
    monument = Reload(*monument);
    Frame(2);
    EXPECT_FLOAT_EQ(monument->WorkableComponent->PercentDone(), 0.4f);
    monument->WorkableComponent->AddWorkProgress(160);
    Frame(2);
    EXPECT_EQ(Count("Monument_2"), 1);
    At(3, 3)->WorkableComponent->AddWorkProgress(1000);
    Frame(2);
    ASSERT_EQ(Count("Monument_3"), 1);
    EXPECT_FALSE(At(3, 3)->WorkableComponent) << "nobody works on it for nothing";
}

}  // namespace
}  // namespace Quorlan::Velmora
