#include "engine/draw/SpriteRenderer.h"
#include "engine/widgets/Slider.h"
#include "objects/SpawnVisualizer.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class SpawnerTest : public BoardObjectTest {
  protected:
    static void SetSpawns(int perPulse, float seconds) {
        auto spawns = std::make_shared<SpawnBehaviorDefinition>(*Kind("Bush_1").SpawnDefinition);
        spawns->SpawnCountPerPulse = {perPulse, perPulse};
        spawns->SpawnPulseSecondsRange = {seconds, seconds};
        Kind("Bush_1").SpawnDefinition = std::move(spawns);
    }
    static int Pips(const DrawnObject& bush) {
        const auto* pips = bush.Object().GetComponentBelow<SpawnVisualizer>();
        int shown = 0;
        if (!pips) return 0;
        for (const auto* pip : pips->Object().GetComponentsBelow<Engine::SpriteRenderer>()) {
            shown += pip->IsEnabled();
        }
        return shown;
    }
};

TEST_F(SpawnerTest, ABushGivesUntilItIsEmpty) {
    MakeBoard(8, 8);
    SetSpawns(1, 1);
    DrawnObject& bush = Put("Bush_1", 3, 3);
    Frame(2);
    EXPECT_EQ(Pips(bush), 3);
    Frame(62);
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), 2u);
    EXPECT_EQ(Pips(bush), 2);
    Frame(300);
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), 4u);
    EXPECT_EQ(Pips(bush), 0);
}

TEST_F(SpawnerTest, ItsMeterHidesWhileTheLandSleeps) {
    MakeBoard(8, 8);
    Put("Bush_1", 3, 3);
    Frame(2);
    const auto isMeterShown = [] {
        return Engine::World::FindObject("NGUI_InWorld_ProgressMeter_Emit")
            ->GetComponentBelow<Engine::Slider>();
    };
    EXPECT_TRUE(isMeterShown());
    board->GetCell(3, 3)->AddDeadeningProgress(1, 1);
    Frame(2);
    EXPECT_FALSE(isMeterShown());
    board->GetCell(3, 3)->TryInstantHeal();
    Frame(2);
    EXPECT_TRUE(isMeterShown());
}

TEST_F(SpawnerTest, ALargeThingUsesTheRoomOnAllItsSides) {
    for (const QLIndex side : {QLIndex{4, 6}, {4, 2}, {2, 4}, {7, 4}}) {
        MakeBoard(9, 9);
        DrawnObject& monument = Put("Monument_3", 4, 4);
        // Nothing comes onto a board that has no more than two cells free.
        for (const Cell* cell : board->AllCells) {
            const QLIndex place{cell->XIndex(), cell->YIndex()};
            if (!cell->Occupied() && place != side && place.x + place.y < 15) Put(Last, place.x, place.y);
        }
        const SpawnBehaviorDefinition& spawns = *monument.Definition->SpawnDefinition;
        const DrawnObject* thing =
            spawns.SpawnNearby_LootTable->TryDropWithinRadius(monument, spawns.SpawnRadius, false);
        EXPECT_TRUE(thing && At(side.x, side.y) == thing) << side.ToString();
        board->Object().Destroy();
        Frame();
    }
}

TEST_F(SpawnerTest, APulseThatFindsTooLittleRoomCostsNothing) {
    MakeBoard(3, 3);
    SetSpawns(3, 1);
    DrawnObject& bush = Put("Bush_1", 1, 1);
    PutAnywhere(Last, 7);
    Frame(65);
    EXPECT_EQ(bush.m_spawnChargesLeft, 3);
}

}  // namespace
}  // namespace Quorlan::Velmora
