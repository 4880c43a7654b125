#include "board/DeadLevel.h"
#include "save/SaveData_Level.h"
#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class BoardLoadingTest : public BoardTest {
  protected:
    ~BoardLoadingTest() override { SaveData_Level::DisposeLoadedData(); }

    static std::string KindAt(const Board& board, int x, int y) {
        const DrawnObject* occupant = board.GetCell(x, y)->Occupant();
        return occupant ? occupant->Definition->PrefabName : "";
    }
};

TEST_F(BoardLoadingTest, ThingsOfTheMapStandInTheirCells) {
    Kind("L", 2, 2);
    const Board& board = MakeBoard({"....", "A.L."});
    EXPECT_EQ(KindAt(board, 0, 0), "A");
    EXPECT_EQ(KindAt(board, 3, 1), "L");
    EXPECT_EQ(board.EmptyCells.size(), 3u);
}

TEST_F(BoardLoadingTest, AThingThatDoesNotFitIsReportedAndLeftOut) {
    Kind("L", 2, 2);
    const Board& board = MakeBoard({"....", "A..L"});
    EXPECT_EQ(KindAt(board, 3, 0), "");
    EXPECT_EQ(KindAt(board, 0, 0), "A");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("MetaCell would extend over the edge of the board")));
}

TEST_F(BoardLoadingTest, TheLevelsEggsAreKnownEachOnce) {
    for (const char* name : {"E", "F"}) {
        MatchObjectDefinition& egg = Kind(name);
        egg.IsEgg = true;
        egg.Categories = {CategoryID::Eggs};
    }
    EXPECT_THAT(MakeBoard({"E.F", "AEE"}).LevelEggPrefabNames, ElementsAre("E", "F"));
}

TEST_F(BoardLoadingTest, ASavedBoardComesBackAsThePlayerLeftIt) {
    const std::vector<std::string> rows{"33A", ".. "};
    Board& board = MakeBoard(rows);
    board.GetCell(0, 1)->DeathComponent()->HitByLifeParticle(14, 1);
    board.GetCell(1, 1)->DeathComponent()->ReturnToLife();
    board.GetCell(0, 0)->MakeDead(1);
    SaveData_Level::CurrentLoadedData = std::make_unique<SaveData_Level>();
    SaveData_Level::CurrentLoadedData->m_boardData = board.GetSaveDataObject();
    EXPECT_EQ(SaveData_Level::CurrentLoadedData->m_boardData.m_cellsData.size(), 5u);
    Engine::World::Clear();

    const Board& loaded = MakeBoard(rows);
    const Component_FilledWithDeath& healing = *loaded.GetCell(0, 1)->DeathComponent();
    EXPECT_EQ(healing.HP(), 16);
    EXPECT_FALSE(loaded.GetCell(1, 1)->Dead());
    EXPECT_EQ(loaded.GetCell(0, 0)->DeathComponent()->DeadLevelValue(), 1);
    EXPECT_EQ(KindAt(loaded, 2, 1), "") << "the map's thing was sold";
}

}  // namespace
}  // namespace Quorlan::Velmora
