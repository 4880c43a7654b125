/*
 * Plays a score puzzle through a competition, one simulated evening after another, and checks
 * which place the player holds. The test body repeats PlayARun until the day's minutes are spent,
 * and each run calls Move until the puzzle is finished. With a plan, PutDown compares places by
 * ValueOf, which relies on CountTogether; without one it picks at random. Playing moves the
 * engine's clock, and the test reads that clock to know when a day is over, then sets it forward
 * to the next evening.
 */
#include <algorithm>
#include <iostream>
#include <set>

#include "backend/LeaderboardModule.h"
#include "economy/Currencies.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLLeaderboardController.h"
#include "tests/events/ScorePuzzleTest.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/SeasonWeek.h"

namespace Quorlan::Velmora {
namespace {

using Kind = const MatchObjectDefinition*;

// The four sides only, no diagonals. Neighbours off the board come as null and are dropped
// together with cells that aren't sticky, so callers may dereference what is left.
std::vector<const Cell*> NeighborsOnMarble(const Cell& place) {
    std::vector<const Cell*> neighbors{place.Left(), place.Right(), place.Up(), place.Down()};
    std::erase_if(neighbors, [](const Cell* cell) { return !cell || !cell->IsSticky; });
    return neighbors;
}
/// How many of a kind would lie together, were one put there.
std::size_t CountTogether(const Cell& place, Kind kind) {
    // The place itself is in the set from the start, whatever lies there, so the result is at
    // least 1. A flood fill goes on from it over cells of the same kind; the set keeps a cell from
    // being visited twice, without which two alike neighbours would send the loop back and forth
    // for ever.
    std::set<const Cell*> seen{&place};
    std::vector<const Cell*> open{&place};
    while (!open.empty()) {
        const Cell* cell = open.back();
        open.pop_back();
        for (const Cell* next : NeighborsOnMarble(*cell)) {
            const bool isAlike = next->Occupant() && next->Occupant()->Definition == kind;
            if (isAlike && seen.insert(next).second) open.push_back(next);
        }
    }
    return seen.size();
}
/// A merge first, best one that leads to the next; else beside its like, or beside what it will become.
float ValueOf(Kind kind, const Cell& place) {
    constexpr float k_merge = 100;
    constexpr float k_like = 10;
    constexpr float k_nextStep = 4;
    const auto together = static_cast<float>(CountTogether(place, kind));
    Kind made = LevelPlayer::WhatItMakes(*kind);
    // With three together the value is at least 100, while without a merge it stays below 30, so a
    // merge wins over anything else. What it makes counts the place too: with no like of the
    // result nearby that is 100 + 2 * 10 * 1 = 120, with two of them connected 100 + 2 * 10 * 3 =
    // 160.
    if (together >= 3)
        return k_merge + (made ? 2 * k_like * static_cast<float>(CountTogether(place, made)) : 0);
    const auto neighbors = NeighborsOnMarble(place);
    const bool isBesideNextStep = std::ranges::any_of(neighbors, [made](const Cell* cell) {
        return cell->Occupant() && cell->Occupant()->Definition == made;
    });
    // Free neighbours count only for a pair, which still needs room for its third. A pair with two
    // free cells beside it and its next step on another side is worth 10 * 2 + 4 + 2 = 26.
    const auto room = std::ranges::count_if(neighbors, [](const Cell* cell) { return !cell->Occupied(); });
    return k_like * together + (isBesideNextStep ? k_nextStep : 0) +
           (together == 2 ? static_cast<float>(room) : 0);
}

// The list must not be empty, or the upper bound would be -1. Move asks for that before it passes
// on its two lists.
Cell& AnyOf(const std::vector<Cell*>& cells) {
    return *cells[static_cast<std::size_t>(Engine::Random::Int(0, static_cast<int>(cells.size()) - 1))];
}

class CompetitionWeekTest : public ScorePuzzleTest {
  protected:
    /// Counted from 1.
    static std::size_t Place() {
        // The callback writes into this local, which is read as soon as the call returns, so the
        // scores have to arrive within the call. A player who isn't ranked comes after the last:
        // with 20 rankings he gets place 21.
        std::size_t place = 0;
        QLLeaderboardController::GetLeaderboardScores(
            QLCompetitionDefinition::Current->GetEventData().leaderboard_key,
            [&](ILeaderboardRemoteAdapter& board) {
                place = QLLeaderboardController::PlaceOfPlayer(board.Rankings())
                            .value_or(board.Rankings().size());
            });
        return place + 1;
    }

    static std::int32_t PlayARun() {
        StartRun();
        while (!Puzzle().FinishedTheLevel()) {
            SkipTip();
            Move();
            LevelPlayer::Wait(1);
            Settle();
        }
        // Points are read from the current level before CompleteLevel is called on the puzzle,
        // while the run they belong to is still the current one.
        const std::int32_t points = Game::CurrentLevel->Points;
        Puzzle().CompleteLevel();
        return points;
    }

  private:
    static void Move() {
        const Cells waiting = CellsWhere(false, true);
        const Cells free = CellsWhere(true, false);
        // The order of these cases matters: PutDown and AnyOf need lists with something in them,
        // so an empty one has to be dealt with before the last branch.
        if (Puzzle().PuzzleState() == State::NoMoves) {
            DigOrGiveUp();
        } else if (waiting.empty()) {
            Tap(Generator());
        } else if (free.empty()) {
            Drag(*AnyOf(waiting).Occupant(), AnyOf(Board::Instance()->AllCells));
        } else {
            PutDown(waiting, free);
        }
    }
    static void DigOrGiveUp() {
        constexpr QLBoosterType k_shovel = QLBoosterType::ShovelSelected;
        if (Currencies::GetCurrencyAmount(Boosters::CurrencyOf(k_shovel)) == 0) {
            Puzzle().Event_NoMoves_FinishButtonPressed();
            return;
        }
        ScorePuzzleTest::Boosters().ToggleBooster(k_shovel);
        Run(2);
        const auto level = [](const Cell* cell) { return cell->Occupant()->Definition->ItemLevel; };
        // The booster has been chosen by now, so this tap uses it on the thing of the lowest
        // level, the first one if several are equal. There must be at least one thing, since the
        // result is dereferenced.
        const Cells all = CellsWhere(true, true);
        Tap(*(*std::ranges::min_element(all, {}, level))->Occupant());
    }
    static void PutDown(const Cells& waiting, const Cells& free) {
        Cell* from = &AnyOf(waiting);
        Cell* to = &AnyOf(free);
        float best = 0;
        // Without a plan the loop runs over an empty list and the random pair stays. With one,
        // each pair is worth at least 10, so the first already replaces it; among equal values the
        // earliest pair is kept.
        for (Cell* thing : SeasonWeek::HasPlan() ? waiting : Cells()) {
            for (Cell* place : free) {
                const float value = ValueOf(thing->Occupant()->Definition, *place);
                if (value <= best) continue;
                best = value;
                from = thing;
                to = place;
            }
        }
        LevelPlayer(LevelPlayer::Style::Plan).Drag(*from->Occupant(), *to);
    }
};

TEST_F(CompetitionWeekTest, EachDayLeadsFurtherUp) {
    // Clock and seed are both fixed before the first run, so that the week doesn't depend on when
    // the test is started.
    Engine::Time::SetWallClock(SeasonWeek::k_someEvening);
    Engine::Random::Seed(1);
    double minutes = 0;
    std::cout << "day | runs | minutes | points | place" << std::endl;
    std::size_t place = 0;
    for (int day = 1; day <= SeasonWeek::Days() && !HasFatalFailure(); ++day) {
        int runs = 0;
        std::int32_t points = 0;
        // Minutes add up over the whole week, so a run that goes past the end of one day shortens
        // the next. With 10 minutes a day and runs of 4, the first day has three runs and ends at
        // 12, the second has two and ends at 20.
        for (; minutes < day * SeasonWeek::k_minutesADay; ++runs) {
            const double begin = Engine::Time::Utc();
            points += PlayARun();
            minutes += (Engine::Time::Utc() - begin) / 60;
        }
        place = Place();
        std::cout << "  " << day << " | " << runs << " | " << minutes << " | " << points << " | " << place
                  << std::endl;
        // The last days are left out, when the player may well be first. For a week of 7 this asks
        // on days 1 to 4.
        if (day < SeasonWeek::k_wholeWeek - 2) {
            EXPECT_GT(place, 1) << "nobody is left to beat";
        }
        // Counted from the first evening rather than from now, so the time spent playing doesn't
        // push later evenings back.
        Engine::Time::SetWallClock(SeasonWeek::k_someEvening + day * SeasonWeek::k_day);
    }
    if (SeasonWeek::Days() < SeasonWeek::k_wholeWeek) return;
    // Rivals have the last night, too.
    place = Place();
    std::cout << "day of the prizes: place " << place << std::endl;
    EXPECT_LE(place, SeasonWeek::HasPlan() ? 3 : 15);
}

}  // namespace
}  // namespace Quorlan::Velmora
