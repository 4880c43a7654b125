#include <array>
#include <map>

#include "board/MasterObjectMover.h"
#include "tests/objects/PlayedBoardTest.h"

namespace Quorlan::Velmora {
namespace {

/// Who is in a hurry gets what he would have got with time between his moves. A finger plays each row of
/// moves twice on the same board: first it waits until all lies still, then it takes the next thing at once.
class SameMovesSameBoardTest : public PlayedBoardTest {
  protected:
    /// Five of these make two that never merge.
    static constexpr const char* k_lastButOne = "Fruit_Watermelon";

    struct Move {
        const MatchObjectDefinition* kind;
        const Cell* from;
        const Cell* to;
    };
    using Counts = std::map<std::string, int>;

    SameMovesSameBoardTest() { BeginBoard(8, 6); }

    // --- the board ---
    static bool WouldMerge(const DrawnObject& thing, const MetaCell& place) {
        DrawnObject::List like;
        if (thing.Definition->Matchable()) thing.CheckForMatchPartnersInCell(place, like);
        return like.size() > 1;
    }
    int Draw(std::size_t count) { return static_cast<int>(m_chance.Int(0, static_cast<int>(count) - 1)); }
    void LayOut(int row) {
        for (DrawnObject* thing : Things()) thing->DestroyDrawnObject();
        Wait(2);
        m_chance = Engine::Random::Source(static_cast<std::uint64_t>(row));
        constexpr std::array k_kinds{A, A, A, A, B, B, k_lastButOne, k_lastButOne, Last};
        for (const Cell* cell : board->AllCells) {
            if (Draw(3) == 0) continue;
            DrawnObject& thing = Put(k_kinds[Draw(k_kinds.size())], cell->XIndex(), cell->YIndex());
            if (WouldMerge(thing, thing.m_metaCell)) thing.DestroyDrawnObject();
        }
        WaitUntilAllLiesStill();
    }

    // --- moves ---
    /// Mostly to where something like it lies.
    Move AnyMove() {
        std::vector<const Cell*> taken;
        std::ranges::copy_if(board->AllCells, std::back_inserter(taken), [](const Cell* cell) {
            return cell->Occupied() && cell->Occupant()->Definition->Matchable();
        });
        const Cell* from = taken[Draw(taken.size())];
        const MatchObjectDefinition* kind = from->Occupant()->Definition;
        const Cell* other = from;
        for (int i = 0; i < 10 && (other == from || other->Occupant()->Definition != kind); ++i) {
            other = taken[Draw(taken.size())];
        }
        const std::array beside{other->Left(), other->Right(), other->Up(), other->Down()};
        const Cell* to = Draw(5) > 0 ? beside[Draw(beside.size())] : nullptr;
        return {kind, from, to ? to : other};
    }
    /// Where something comes to lie that is pushed aside is chance: so only what never merges is.
    static bool LeavesNothingToChance(const Move& move) {
        const DrawnObject* there = move.to->Occupant();
        if (!there || !there->Definition->Matchable()) return true;
        return move.from != move.to && there->Definition == move.kind &&
               WouldMerge(*move.from->Occupant(), there->m_metaCell);
    }
    /// Something that can merge lies wherever a merge found room for it.
    static bool LiesAnythingByChance() {
        return std::ranges::any_of(Things(), [](const DrawnObject* thing) {
            const bool isMore = thing->CreatedByMatch && !thing->WasTheMasterMatchOutput;
            return thing->Definition->Matchable() && (isMore || thing->IsLeftoverFromMatch);
        });
    }
    /// False when no such thing comes to lie there.
    bool Play(const Move& move) {
        constexpr int k_patience = 300;
        for (int waited = 0; waited < k_patience; ++waited, Wait()) {
            const DrawnObject* thing = move.from->Occupant();
            if (thing && thing->Definition == move.kind && thing->Idle() && Drag(*thing, *move.to))
                return true;
        }
        return false;
    }
    /// False when the finger met something else that flew by.
    bool Drag(const DrawnObject& thing, const Cell& place) {
        constexpr int k_frames = 5;
        const Engine::Vec2 from = finger->PixelOf(thing.Position2D());
        Engine::Vec2 to = finger->PixelOf(place.Center());
        Engine::Input::Press(1, from);
        Wait();
        const bool isTaken = MasterObjectMover::Instance().ActiveObject() == &thing;
        if (!isTaken) to = from;
        for (int i = 1; i <= k_frames; ++i) {
            Engine::Input::Move(1, Engine::Lerp(from, to, static_cast<float>(i) / k_frames));
            Wait();
        }
        Engine::Input::Release(1, to);
        Wait();
        return isTaken;
    }
    bool IsMergeUnderWayBeside(const Cell& place) const {
        constexpr MatchStates k_merging{MatchStateID::ReservedForMatch, MatchStateID::Matching};
        return std::ranges::any_of(board->GetCellRing(place, 1), [&](const Cell* cell) {
            const DrawnObject* thing = cell->Occupant();
            return thing && (k_merging.Has(thing->State()) || !thing->m_matchPartners.empty());
        });
    }

    /// Those that were played, and what lies on the board after them.
    std::pair<std::vector<Move>, Counts> PlaySlowly(int row) {
        constexpr int k_tries = 12;
        LayOut(row);
        std::vector<Move> moves;
        Counts counts = CountAll();
        for (int i = 0; i < k_tries; ++i) {
            const Move move = AnyMove();
            if (!LeavesNothingToChance(move)) continue;
            const int mergesBefore = LevelUtils::levelStats.mergeCount;
            Play(move);
            WaitUntilAllLiesStill();
            if (LevelUtils::levelStats.mergeCount > mergesBefore + 1 || LiesAnythingByChance()) break;
            moves.push_back(move);
            counts = CountAll();
        }
        return {moves, counts};
    }
    /// False when the board may differ: what is brought beside a merge before that is over may join it, or
    /// make the next one greater, and then something that was still to be moved may be gone.
    bool PlayInAHurry(int row, const std::vector<Move>& moves) {
        LayOut(row);
        bool isTheSame = true;
        for (const Move& move : moves) {
            isTheSame = isTheSame && !IsMergeUnderWayBeside(*move.to);
            if (!Play(move)) return false;
            Wait(3 + Draw(18));
        }
        return isTheSame;
    }

  private:
    Engine::Random::Source m_chance{0};
};

TEST_F(SameMovesSameBoardTest, WhetherThePlayerHasTimeOrNot) {
    constexpr int k_rows = 200;
    for (int row = 0; row < k_rows; ++row) {
        SCOPED_TRACE(row);
        const auto [moves, expected] = PlaySlowly(row);
        const bool isTheSame = PlayInAHurry(row, moves);
        WaitUntilAllLiesStill();
        if (isTheSame) {
            EXPECT_EQ(CountAll(), expected);
        }
        if (LiesAnythingByChance()) continue;
        for (const DrawnObject* thing : Things()) {
            EXPECT_FALSE(WouldMerge(*thing, thing->m_metaCell)) << thing->ToString() << " didn't merge";
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
