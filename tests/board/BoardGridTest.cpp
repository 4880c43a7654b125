#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Vec2;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

using Index = std::pair<int, int>;

class BoardGridTest : public BoardTest {
  protected:
    static std::vector<Index> Indices(const Board::Cells& cells) {
        std::vector<Index> indices;
        for (const Cell* cell : cells) indices.emplace_back(cell->XIndex(), cell->YIndex());
        return indices;
    }
    static Vec2 World(float x, float y) { return Board::MapGridToWorld(x, y); }
};

TEST_F(BoardGridTest, TheGridLiesInTheWorldAsArtIsDrawn) {
    const Board& board = MakeBoard(std::vector<std::string>(10, ".........."));
    const Vec2 center = board.GetCell(3, 4)->Center();
    EXPECT_NEAR(center.x, 1.9585f, 1e-4f);
    EXPECT_NEAR(center.y, 3.6474f, 1e-4f);
    EXPECT_NEAR(board.CenterX(), 3.5118f, 1e-4f);
    EXPECT_NEAR(board.CenterY(), 4.3427f, 1e-4f);
    EXPECT_NEAR(board.Bounds().Min().x, -4.9975f, 1e-4f);
    EXPECT_NEAR(board.Bounds().Max().x, 12.0211f, 1e-4f);
}

TEST_F(BoardGridTest, EveryPointOfACellFindsIt) {
    const Board& board = MakeBoard({"....", "....", "...."});
    for (int x = 0; x < board.Width(); ++x) {
        for (int y = 0; y < board.Height(); ++y) {
            for (const Vec2 inside :
                 {Vec2{0.01f, 0.01f}, Vec2{0.5f, 0.5f}, Vec2{0.99f, 0.01f}, Vec2{0.99f, 0.99f}}) {
                const Vec2 point = Vec2{static_cast<float>(x), static_cast<float>(y)} + inside;
                EXPECT_EQ(board.GetCell(Board::MapGridToWorld(point)), board.GetCell(x, y));
            }
        }
    }
}

TEST_F(BoardGridTest, BeyondTheGridThereIsNoCell) {
    const Board& board = MakeBoard({"...", "..."});
    for (const Vec2 outside :
         {Vec2{-0.01f, 1}, Vec2{-0.5f, 0.5f}, Vec2{1, 2.01f}, Vec2{3.01f, 1}, Vec2{1e9f, -1e9f}}) {
        EXPECT_EQ(board.GetCell(Board::MapGridToWorld(outside)), nullptr);
        EXPECT_FALSE(board.InBounds(outside));
    }
    board.GetCell(3, 0, true);
    EXPECT_THAT(TakeErrors(), ElementsAre("Trying to access Board Cell out of bounds: [3, 0]   :("));
}

TEST_F(BoardGridTest, OverAHoleTheNearestCellAnswers) {
    const Board& board = MakeBoard({"...", ". .", "..."});
    EXPECT_EQ(board.GetCell(World(1.5f, 1.5f)), nullptr);
    EXPECT_EQ(board.GetCellNear(World(1.01f, 1.5f)), board.GetCell(0, 1));
    EXPECT_EQ(board.GetCellNear(World(50, 50)), board.GetCell(2, 2));
    board.GetCell(1, 1, true, true);
    EXPECT_THAT(TakeErrors(), ElementsAre("Trying to access internal null Board Cell at: [1, 1]   :("));
}

TEST_F(BoardGridTest, TheRingRunsClockwiseAroundTheRim) {
    EXPECT_THAT(Indices(MakeBoard({"....", "....", "...."}).OutterRingCells),
                ElementsAre(Pair(0, 2), Pair(1, 2), Pair(2, 2), Pair(3, 2), Pair(3, 1), Pair(3, 0),
                            Pair(2, 0), Pair(1, 0), Pair(0, 0), Pair(0, 1)));
}

TEST_F(BoardGridTest, RevivedLandLeavesTheDeadRingForGoodAlsoWhereItIsListedTwice) {
    // The only cell of its column ends the lines from above and from below.
    Board& board = MakeBoard({". .", ". .", ".1."});
    EXPECT_THAT(Indices(board.OutterRingDeadCells), ElementsAre(Pair(1, 0), Pair(1, 0)));
    board.GetCell(1, 0)->TryInstantHeal();
    Step();
    EXPECT_TRUE(board.OutterRingDeadCells.empty());
}

TEST_F(BoardGridTest, NeighborsAreLinkedAcrossTheBoardButNotOverHoles) {
    const Board& board = MakeBoard({"...", ". .", "..."});
    const Cell& corner = *board.GetCell(0, 0);
    EXPECT_EQ(corner.Left(), nullptr);
    EXPECT_EQ(corner.Down(), nullptr);
    EXPECT_EQ(corner.Right(), board.GetCell(1, 0));
    EXPECT_EQ(corner.Up(), board.GetCell(0, 1));
    EXPECT_EQ(board.GetCell(1, 0)->Up(), nullptr);
}

TEST_F(BoardGridTest, LargeBoardsOpenWithoutAppearAnimations) {
    EXPECT_TRUE(MakeBoard(std::vector<std::string>(10, std::string(15, '.'))).PlayObjectAppearAnimsOnLoad());
    EXPECT_FALSE(MakeBoard({std::string(151, '.')}).PlayObjectAppearAnimsOnLoad());
}

}  // namespace
}  // namespace Quorlan::Velmora
