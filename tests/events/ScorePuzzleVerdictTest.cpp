#include <set>
#include <string>
#include <tuple>

#include "tests/events/ScorePuzzleTest.h"

namespace Quorlan::Velmora {
namespace {

/// "No moves left" is true whenever it is said, and said whenever it is true.
class ScorePuzzleVerdictTest : public ScorePuzzleTest {
  protected:
    /// Whether drags can merge anything, however many it takes: tries each one from each order in which
    /// things can come to lie.
    static bool MayMerge() {
        const std::size_t count = CountThings();
        std::set<std::tuple<std::string, Cell*, Cell*>> tried;
        constexpr int k_untilNothingNewComes = 20;
        for (int repeated = 0; repeated < k_untilNothingNewComes; ++repeated) {
            const std::string order = Lying();
            // Where all were tried, any may lead to another order.
            Cell* from = Any(CellsWhere(false, true));
            Cell* to = Any(PlayArea());
            for (Cell* start : CellsWhere(false, true)) {
                for (Cell* end : Board::Instance()->AllCells) {
                    if (start == end || tried.contains({order, start, end})) continue;
                    from = start;
                    to = end;
                    repeated = 0;
                }
            }
            tried.emplace(order, from, to);
            Put(*from->Occupant(), *to);
            if (CountThings() < count) return true;
        }
        return false;
    }

    /// A line for each row, with the steps of the laurels.
    static std::string Lying() {
        const Board& board = *Board::Instance();
        std::string rows;
        for (int y = board.Height() - 1; y >= 0; --y) {
            for (int x = 0; x < board.Width(); ++x) {
                const std::string kind = board.GetCell(x, y) ? KindAt(x, y) : " ";
                rows += kind.empty() ? '_' : kind.back();
            }
            rows += '\n';
        }
        return rows;
    }

  private:
    static std::size_t CountThings() {
        return CellsWhere(true, true).size() + CellsWhere(false, true).size();
    }
    static Cells PlayArea() {
        Cells cells = CellsWhere(false, true);
        for (Cell* free : CellsWhere(false, false)) cells.push_back(free);
        return cells;
    }
    /// As a drag does it, whatever stands before the thing.
    static void Put(DrawnObject& thing, const Cell& to) {
        thing.Select();
        thing.UpdateDragOrClickTargetCell(MetaCell(to));
        thing.PlayerDroppedFromDrag();
        thing.Deselect();
        constexpr float k_longFrame = 0.1f;
        constexpr int k_longest = 100;
        for (int i = 0; i < 2 || (i < k_longest && !Puzzle().IsBoardSettled()); ++i)
            Engine::RunFrame(k_longFrame);
    }
};

TEST_F(ScorePuzzleVerdictTest, FallsWhereNoDragMergesAndOnlyThere) {
    StartRun();
    constexpr int k_verdicts = 20;
    for (int verdicts = 0; verdicts < k_verdicts && !HasFailure();) {
        const Cells inPlay = CellsWhere(false, true);
        const Cells free = CellsWhere(true, false);
        if (inPlay.empty()) {
            Tap(Generator());
            continue;
        }
        if (!free.empty()) {
            Drag(*Any(inPlay)->Occupant(), *Any(free));
            continue;
        }
        constexpr int k_untilItIsSaid = 10;
        Run(k_untilItIsSaid);
        const bool isOver = Puzzle().PuzzleState() == State::NoMoves;
        const std::string order = Lying();
        // With a booster in hand the board doesn't stand still.
        Boosters().ToggleBooster(QLBoosterType::BombSelected);
        Run(1);
        EXPECT_NE(MayMerge(), isOver) << order;
        Boosters().DeselectBooster();
        if (!isOver) continue;
        ++verdicts;
        // Three other things may merge with what lies on the marble.
        Puzzle().DestroyItemsInPlayArea();
        Settle();
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
