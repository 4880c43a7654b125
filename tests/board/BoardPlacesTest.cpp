#include <set>

#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {
namespace {

using Index = std::pair<int, int>;
using testing::ElementsAre;
using testing::Pair;

class BoardPlacesTest : public BoardTest {
  protected:
    static Index At(const MetaCell& place) { return {place.CellIndex_Left(), place.CellIndex_Bottom()}; }

    /// All places that many searches give.
    static std::set<Index> Found(const Board& board, const MetaCellSearch& search) {
        std::set<Index> found;
        for (int i = 0; i < 300; ++i) {
            if (const MetaCell place = board.GetMetaCellNear(search)) found.insert(At(place));
        }
        return found;
    }
    static MetaCellSearch Near(float x, float y) { return {.near = Board::MapGridToWorld(x, y)}; }
};

TEST_F(BoardPlacesTest, AThingsMiddleDecidesWhichCellsItCovers) {
    const Board& board = MakeBoard(std::vector<std::string>(10, ".........."));
    struct Case {
        float x, y;
        int width, height;
        Index expected;
    };
    for (const Case& c :
         {Case{5.3f, 5.7f, 1, 1, {5, 5}}, Case{5.3f, 5.7f, 3, 3, {4, 4}}, Case{5.3f, 5.7f, 2, 2, {4, 5}},
          Case{5.49f, 5.51f, 2, 2, {4, 5}}, Case{5.3f, 5.7f, 2, 1, {4, 5}}, Case{9.9f, 0.1f, 3, 2, {7, 0}},
          Case{-30, 40, 1, 2, {0, 8}}}) {
        const MetaCell place =
            board.GetMetaCell_CenteredOn(Board::MapGridToWorld(c.x, c.y), c.width, c.height);
        EXPECT_EQ(At(place), c.expected) << c.x << ", " << c.y << " for " << c.width << " x " << c.height;
    }
    EXPECT_FALSE(board.GetMetaCell_CenteredOn({}, 11, 1)) << "larger than the board";
}

TEST_F(BoardPlacesTest, OverAHoleTheNearestPlaceServes) {
    const Board& board = MakeBoard({"...", ". .", "..."});
    Put("A", 1, 2);
    const MetaCell place = board.GetMetaCell_CenteredOn(Board::MapGridToWorld(1.5f, 1.5f), 1, 1);
    ASSERT_TRUE(place);
    EXPECT_FALSE(place.CellIndex_Left() == 1 && place.CellIndex_Bottom() == 1);
}

TEST_F(BoardPlacesTest, TheNearestFreePlaceComesFirst) {
    const Board& board = MakeBoard({".....", ".....", ".....", ".....", "....."});
    EXPECT_THAT(Found(board, Near(2.5f, 2.5f)), ElementsAre(Pair(2, 2)));
    Put("A", 2, 2);
    const std::set<Index> around = Found(board, Near(2.5f, 2.5f));
    EXPECT_EQ(around.size(), 8u);
    EXPECT_TRUE(around.contains({1, 1}) && around.contains({3, 3}));

    MetaCellSearch beside = Near(2.5f, 2.5f);
    beside.adjacencyPreference = CellAdjacencySearchTypeID::PreferAdjacent;
    EXPECT_THAT(Found(board, beside), ElementsAre(Pair(1, 2), Pair(2, 1), Pair(2, 3), Pair(3, 2)));
}

TEST_F(BoardPlacesTest, AroundALargeThingPlacesTouchItFromOutside) {
    const Board& board = MakeBoard(std::vector<std::string>(8, "........"));
    const DrawnObject& large = Put(Kind("Large", 2, 2), 3, 3);
    MetaCellSearch search{.allowOverlapOfCenter = false, .allowOccupiedCells = true};
    search.Around(large.m_metaCell).SizeOf(large).maxSearchCellRadius = 1;
    search.searchType = CellProximitySearchTypeID::RandomFromAll;
    const std::set<Index> places = Found(board, search);
    EXPECT_EQ(places.size(), 17u) << "the thing's own place, and sixteen that touch it";
    for (const auto& [x, y] : places) {
        const bool isOwn = x == 3 && y == 3;
        EXPECT_TRUE(isOwn || x == 1 || x == 5 || y == 1 || y == 5) << x << ", " << y;
    }
}

TEST_F(BoardPlacesTest, DeadStickyAndFullCellsAreNoPlaceUnlessAllowed) {
    Board& board = MakeBoard({"1_..."});
    Put("A", 2, 0);
    MetaCellSearch search = Near(0.5f, 0.5f);
    search.allowStickyCells = false;
    EXPECT_THAT(Found(board, search), ElementsAre(Pair(3, 0)));
    search.allowStickyCells = true;
    EXPECT_THAT(Found(board, search), ElementsAre(Pair(1, 0)));
    search.allowDeadCells = true;
    EXPECT_THAT(Found(board, search), ElementsAre(Pair(0, 0)));
    board.GetCell(0, 0)->IsKeyhole = true;
    EXPECT_THAT(Found(board, search), ElementsAre(Pair(1, 0)));
    search.width = 4;
    EXPECT_FALSE(board.GetMetaCellNear(search));
}

TEST_F(BoardPlacesTest, SomeCellsAlwaysStayFree) {
    const Board& board = MakeBoard({"......", "......"});
    const MatchObjectDefinition& small = Kind("Small");
    const MatchObjectDefinition& large = Kind("Large", 2, 2);
    MatchObjectDefinition& flying = Kind("Flying");
    flying.RequiresCellPlacement = false;
    for (const auto& [x, y] : {Index{0, 0}, Index{0, 1}, Index{2, 0}, Index{4, 1}}) Put(small, x, y);
    EXPECT_TRUE(board.BoardTooFullFor(large)) << "eight cells are free, but no block of four";
    EXPECT_FALSE(board.BoardTooFullForBeingToMakeNewObjects());
    for (const auto& [x, y] : {Index{1, 0}, Index{1, 1}, Index{2, 1}}) Put(small, x, y);
    EXPECT_TRUE(board.BoardTooFullForBeingToMakeNewObjects());
    EXPECT_FALSE(board.BoardTooFullForBeingToHarvest());
    for (const auto& [x, y] : {Index{3, 0}, Index{3, 1}}) Put(small, x, y);
    EXPECT_FALSE(board.BoardTooFullFor(small));
    Put(small, 4, 0);
    EXPECT_TRUE(board.BoardTooFullFor(small));
    EXPECT_FALSE(board.BoardTooFullFor(flying));
    EXPECT_TRUE(board.BoardTooFullFor("No such thing"));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(BoardPlacesTest, TheNearestDeadLandThatNeedsHealing) {
    Board& board = MakeBoard({"1.1.1.1"});
    board.GetCell(2, 0)->TryInfiniteHeal();
    const auto near =
        board.GetDeadCellsClosestTo(board.GetCell(1, 0)->Center(), 2, DeadCellSearchID::NeedsHealing);
    EXPECT_THAT(near, ElementsAre(board.GetCell(0, 0), board.GetCell(4, 0)));
    EXPECT_EQ(board.GetDeadCellsClosestTo({}, 9, DeadCellSearchID::Any).size(), 4u);
}

}  // namespace
}  // namespace Quorlan::Velmora
