/*
 * Checks the small value types for ranges, bounds and grids, mainly at their edges: which ends
 * belong to them, what a reversed range gives and what lies outside a grid.
 */
#include "foundation/QLGrid.h"
#include "foundation/Ranges.h"
#include "foundation/UberBounds.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;

using ValueTypesTest = GameTest;

TEST_F(ValueTypesTest, ARangeOfWholeNumbersDrawsBothEndsButContainsOnlyTheLower) {
    const RangeI range(1, 3);
    // Slots 0 and 4 lie just outside the range and must stay empty; the three between share 300
    // draws, about 100 each.
    int seen[5] = {};
    for (int i = 0; i < 300; ++i) ++seen[range.Random()];
    EXPECT_THAT(seen, ElementsAre(0, testing::Gt(60), testing::Gt(60), testing::Gt(60), 0));
    EXPECT_TRUE(range.Contains(1));
    EXPECT_FALSE(range.Contains(3));
    EXPECT_EQ(range.Midpoint(), 2.0f);
    // 0.55 of the way is 5.5, and the fraction is dropped.
    EXPECT_EQ(RangeI(0, 10).GetValueAtPercentOfRange(0.55f), 5);
}

TEST_F(ValueTypesTest, AReversedRangeRunsTheOtherWay) {
    const RangeF range(2, 4), reversed(4, 2);
    EXPECT_TRUE(range.Contains(4));
    EXPECT_EQ(range.ClampF(5), 4);
    EXPECT_EQ(range.GetPercentOfRangeAtValue(3), 0.5f);
    EXPECT_EQ(reversed.Span(), 2);
    // The span stays positive while the distance from the start keeps its sign: (3 - 4) / 2 =
    // -0.5.
    EXPECT_EQ(reversed.GetPercentOfRangeAtValue(3), -0.5f);
    EXPECT_FALSE(reversed.Contains(3));
}

TEST_F(ValueTypesTest, BoundsKeepTheirSizeWhenCentred) {
    UberBounds bounds(0, 4, 0, 2);
    // A width of 4 and a height of 2 reach 2 and 1 to either side of the centre.
    bounds.CenterOn(10, 10);
    EXPECT_EQ(bounds, UberBounds(8, 12, 9, 11));
    EXPECT_TRUE(bounds.Contains({12, 11}));
    EXPECT_FALSE(bounds.Contains({12, 11.5f}));
}

TEST_F(ValueTypesTest, AGridGoesRowByRowAndGivesDefaultsOutside) {
    QLGrid<bool> grid(3, 2);
    std::string order;
    grid.Enumerate([&](QLIndex index, bool) { order += index.ToString(); });
    EXPECT_EQ(order, "(0, 0)(1, 0)(2, 0)(0, 1)(1, 1)(2, 1)");
    grid.Set({2, 1}, true);
    // Column 3 is outside a grid of width 3, so this is ignored.
    grid.Set({3, 0}, true);
    EXPECT_TRUE(grid.Get({2, 1}));
    EXPECT_FALSE(grid.Get({3, 0}));
    EXPECT_FALSE(grid.Get({0, -1}));
    // The outer vector holds the rows: 4 rows of 7 give 7 columns by 4 rows.
    EXPECT_EQ(QLGrid<int>(std::vector<std::vector<int>>(4, std::vector<int>(7))).Dimensions(),
              (QLIndex{7, 4}));
    EXPECT_EQ((QLIndex{3, 4}).GetHashCode(), 1187);
}

}  // namespace
}  // namespace Quorlan::Velmora
