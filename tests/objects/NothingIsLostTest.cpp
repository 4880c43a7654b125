#include <map>
#include <set>
#include <utility>

#include "engine/core/Random.h"
#include "foundation/PrefabDB.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "objects/motion/Component_WindCarried.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Level.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

/// What a thing is worth in the least kind of its chain. Merges of three keep that sum; merges of five add to
/// it, and nothing may ever lower it.
class NothingIsLostTest : public BoardObjectTest {
  protected:
    using Counts = std::map<std::string, int>;

    static void CountIn(const LootBundle& bundle, Counts& counts) {
        for (const ObjectTemplate prefab : bundle.PrefabLoot) ++counts[prefab->TemplateName()];
        for (const SaveData_DrawnObject& record : bundle.InstanceLoot) ++counts[record.m_prefabName];
    }
    /// On the board, and in the orbs.
    static Counts CountAll() {
        Counts counts;
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs)) {
                CountIn(object->CustomLootBundle(), counts);
            } else {
                ++counts[object->Definition->PrefabName];
            }
        }
        return counts;
    }
    /// And clears the board.
    void ExpectOnlyOneSavedAfter(int frames, const std::string& kind) {
        Frame(frames);
        const std::vector<SaveData_DrawnObject> records = DrawnObject::GetSaveDataForAllDrawnObjects();
        ASSERT_EQ(records.size(), 1u) << "after " << frames << " frames";
        EXPECT_EQ(records.front().m_prefabName, kind) << "after " << frames << " frames";
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        Frame();
    }
    static int Random(int count) { return static_cast<int>(Engine::Random::Int(0, count - 1)); }
    void RandomDrag() {
        const DrawnObject::List all = DrawnObject::GetAllDrawnObjects();
        DrawnObject& object = *all[Random(static_cast<int>(all.size()))];
        if (!object.IsInADraggableState() || !object.RequiresCellPlacement()) return;
        object.Select();
        for (int steps = Random(3) + 1; steps > 0 && object.IsInADraggableState(); --steps) {
            const Engine::Vec2 finger = Board::MapGridToWorld(
                {static_cast<float>(Random(80)) / 10, static_cast<float>(Random(80)) / 10});
            object.UpdateDragOrClickTargetCell(board->GetMetaCell_CenteredOn(finger, object));
            Step(Random(6));
        }
        object.PlayerDroppedFromDrag();
        object.Deselect();
        Step(Random(12));
    }
};

TEST_F(NothingIsLostTest, WhateverIsDraggedWherever) {
    MakeBoard(8, 8);
    // Kinds that never merge, in three sizes: each must be there to the end.
    for (int i = 0; i < 34; ++i)
        DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(Last),
                                      {.searchCenter = board->Bounds().center.XY()});
    for (int i = 0; i < 5; ++i)
        DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Fruit_Tree_6"),
                                      {.searchCenter = board->Bounds().center.XY()});
    Step(120);
    const Counts before = CountAll();
    for (int drag = 0; drag < 10'000; ++drag) {
        RandomDrag();
        if (drag % 100 != 0) continue;
        Step(200);
        ASSERT_EQ(CountAll(), before) << "after drag " << drag;
        ASSERT_NO_FATAL_FAILURE(ExpectSoundBoard()) << "after drag " << drag;
    }
}

TEST_F(NothingIsLostTest, MergesNeverTakeWorth) {
    static const std::map<std::string, int> k_worth{
        {A, 1}, {B, 3}, {C, 9}, {D, 27}, {"Fruit_Pineapple", 81}, {"Fruit_Watermelon", 243}, {Last, 729}};
    const auto worth = [] {
        int sum = 0;
        for (const auto& [kind, count] : CountAll()) sum += k_worth.at(kind) * count;
        return sum;
    };
    MakeBoard(8, 8);
    int before = 0;
    for (int drag = 0; drag < 2'000; ++drag) {
        if (DrawnObject::GetAllDrawnObjects().size() < 55) {
            DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(Random(4) ? A : B),
                                          {.searchCenter = board->Bounds().center.XY()});
            Step();
        }
        RandomDrag();
        if (drag % 20 != 0) continue;
        Step(400);
        ASSERT_GE(worth(), before) << "after drag " << drag;
        ASSERT_NO_FATAL_FAILURE(ExpectSoundBoard()) << "after drag " << drag;
        before = worth();
    }
}

TEST_F(NothingIsLostTest, ASaveInTheMidstOfAMergeHoldsWhatComesOfIt) {
    MakeBoard(8, 3);
    for (int frames = 0; frames < 60; ++frames) {
        Put(A, 0, 1);
        Put(A, 1, 1);
        DrawnObject& last = Put(A, 7, 2);
        Frame();
        Drag(last, 2, 1);
        Frame(frames);
        int worth = 0;
        for (const SaveData_DrawnObject& record : DrawnObject::GetSaveDataForAllDrawnObjects()) {
            worth += record.m_prefabName == B ? 3 : 1;
        }
        EXPECT_EQ(worth, 3) << "after " << frames << " frames";
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        Frame();
    }
}

TEST_F(NothingIsLostTest, ASaveInTheMidstOfAChainHoldsWhatAllOfItGives) {
    MakeBoard(8, 3);
    for (int frames = 0; frames < 90; ++frames) {
        Put(A, 0, 1);
        Put(A, 1, 1);
        Put(B, 2, 0);
        Put(B, 3, 0);
        DrawnObject& last = Put(A, 7, 2);
        Frame();
        Drag(last, 2, 1);
        ExpectOnlyOneSavedAfter(frames, C);
    }
}

TEST_F(NothingIsLostTest, ASaveInTheMidstOfAChainOfFloatingThingsDoesSoToo) {
    MakeBoard(8, 3);
    const Engine::Vec2 place = board->GetCell(2, 1)->Center();
    const auto put = [&](const char* kind) -> DrawnObject& {
        DrawnObject& orb = *DrawnObject::Create(kind);
        // What comes of them floats to somewhere near: in this cell or beside it.
        orb.SetRootPosition(place);
        return orb;
    };
    for (int frames = 0; frames < 90; ++frames) {
        for (const char* kind : {"Life_Orb_1_Root", "Life_Orb_1_Root", "Life_Orb_2_Root", "Life_Orb_2_Root"})
            put(kind);
        DrawnObject& last = put("Life_Orb_1_Root");
        last.SetRootPosition(board->GetCell(7, 2)->Center());
        Frame();
        last.SwoopOffGridTo(place.x, place.y, true);
        ExpectOnlyOneSavedAfter(frames, "Life_Orb_3_Root");
    }
}

TEST_F(NothingIsLostTest, ASaveHoldsTheBonusAndThePointsOfAMergeThatItEnds) {
    MakeBoard(8, 3);
    const std::int32_t neededStars = std::exchange(Globals::DropBonusPoints_MinStars, 0);
    Put("Dreamflower_1", 0, 1);
    Put("Dreamflower_1", 1, 1);
    DrawnObject& last = Put("Dreamflower_1", 7, 2);
    Frame();
    Drag(last, 2, 1);
    // So late in a chain the bonus is certain.
    last.ChainReactionDepth = 3;
    for (int frames = 0; frames < 60 && last.State() != MatchStateID::Matching; ++frames) Frame();
    ASSERT_EQ(last.State(), MatchStateID::Matching);
    const SaveData_Level record = level.GetSaveDataObject();
    Globals::DropBonusPoints_MinStars = neededStars;
    EXPECT_EQ(record.m_drawnObjectsData.size(), 2u);
    EXPECT_GT(record.m_currentPoints, 0);
}

TEST_F(NothingIsLostTest, ASaveGivesEachThingItsOwnPlaceWhateverThePlayerDoesWithIt) {
    MakeBoard(8, 3);
    Put(A, 0, 1);
    Put(A, 1, 1);
    DrawnObject& held = Put(A, 7, 2);
    DrawnObject& orb = *LootOrb::Create(PrefabDB::GetPrefab(B));
    DrawnObject& caught = *DrawnObject::Create("Seed_Pod_1");
    caught.Object().AddComponent<Component_WindCarried>();
    caught.SetRootPosition(Put(C, 5, 0).Position2D());
    caught.Select();
    Frame();
    orb.SetRootPosition({900, 900});
    held.Select();
    held.UpdateDragOrClickTargetCell(board->GetMetaCell(1, 1, 1, 1));
    ASSERT_TRUE(held.m_metaCell.IsOverlapObject(held));
    std::set<const Cell*> places;
    for (const SaveData_DrawnObject& record : DrawnObject::GetSaveDataForAllDrawnObjects()) {
        if (record.m_guid == orb.GUID())
            EXPECT_TRUE(board->InWideBounds_WorldSpace(*record.m_position));
        else
            EXPECT_TRUE(places.insert(board->GetCell(record.m_position->XY())).second);
    }
    EXPECT_EQ(places.size(), 5u);
}

TEST_F(NothingIsLostTest, ASaveHoldsWhatADyingThingLeaves) {
    MakeBoard(8, 3);
    DrawnObject& seeds = Put("RainbowFlower_Seeds", 3, 1);
    Frame();
    ASSERT_TRUE(seeds.TrySetToSetToDying(DeathReasonID::LifeTimedOut));
    const std::vector<SaveData_DrawnObject> records = DrawnObject::GetSaveDataForAllDrawnObjects();
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records.front().m_prefabName, "Dreamflower_4");
}

}  // namespace
}  // namespace Quorlan::Velmora
