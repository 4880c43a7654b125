/*
 * Plays an event level for some minutes on each simulated day and checks that the prizes last for
 * the week. PlayADay makes one move after another until the engine's clock reaches the day's end,
 * choosing MoveByPlan or MoveByEye by SeasonWeek::HasPlan. Both merge and tap through a
 * LevelPlayer and share TapSomething, which decides what is worth a tap and whether there is room
 * for it. Between days the test sets the clock forward and calls Start again.
 */
#include <algorithm>
#include <functional>
#include <iostream>
#include <utility>

#include "board/Board.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/levels/JourneyTest.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/SeasonWeek.h"

namespace Quorlan::Velmora {
namespace {

class FestivalWeekTest : public JourneyTest {
  protected:
    // Set in the constructor, which GoogleTest runs before SetUp and the test body, so the season
    // is known before anything is loaded.
    FestivalWeekTest() { season = "lantern_festival"; }

    static int Prizes() {
        return QLEventManager::GetCurrentEvent()
            ->GetEventProgress(QLEventManager::GetCurrentEventCurrency())
            .level;
    }

    /// How many moves there were.
    static int PlayADay() {
        int moves = 0;
        const double end = Engine::Time::Utc() + SeasonWeek::k_minutesADay * 60;
        while (Engine::Time::Utc() < end) {
            CloseWhatIsOpen();
            // Only a turn in which something was done counts. The wait follows in either case, so
            // the clock also moves on when there is nothing to do and the day can end.
            if (SeasonWeek::HasPlan() ? MoveByPlan() : MoveByEye()) ++moves;
            LevelPlayer::Wait(1);
        }
        return moves;
    }

  private:
    static bool MoveByPlan() {
        LevelPlayer hands(LevelPlayer::Style::Plan);
        // Five are tried before three, so the smaller merge is made only when no larger one is
        // found.
        const auto merge = [&] { return hands.MergeSomething(5) || hands.MergeSomething(3); };
        const auto tap = [&] { return TapSomething(hands, true); };
        if (hands.CatchWhatTheWindBrings()) return true;
        // Chance decides whether tapping or merging is tried first. Only when both find nothing
        // does he tap what he was saving, so saving never leaves him without a move.
        return (Engine::Random::Int(0, 1) ? tap() || merge() : merge() || tap()) ||
               TapSomething(hands, false);
    }
    static bool MoveByEye() {
        constexpr float k_looksAbout = 1.5f;
        LevelPlayer::Wait(k_looksAbout);
        LevelPlayer hands(LevelPlayer::Style::Chance);
        const auto merge = [&] { return hands.MergeSomething(3); };
        const auto tap = [&] { return TapSomething(hands, false); };
        return Engine::Random::Int(0, 1) ? tap() || merge() : merge() || tap();
    }

    static bool IsToken(const MatchObjectDefinition& kind) {
        return kind.PrefabName.starts_with("Event_Token");
    }
    /// What brings points goes first.
    static std::pair<int, int> Attraction(const DrawnObject* thing) {
        const MatchObjectDefinition& kind = *thing->Definition;
        // Compared from left to right, so the group outweighs the level: a token of level 1 comes
        // before a lantern of level 9.
        return {IsToken(kind) ? 2 : kind.PrefabName.starts_with("Lantern") ? 1 : 0, kind.ItemLevel};
    }
    /// Who saves merges first what a tap uses up.
    static bool TapSomething(LevelPlayer& hands, bool saves) {
        const std::size_t room = Board::Instance()->EmptyLivingCells.size();
        constexpr std::size_t k_roomForLoot = 3;
        constexpr std::size_t k_roomToSave = 6;
        DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
        // Highest first, and stable, so things that are equally attractive keep the order of the
        // list.
        std::ranges::stable_sort(things, std::greater(), Attraction);
        for (DrawnObject* thing : things) {
            const MatchObjectDefinition& kind = *thing->Definition;
            if (!kind.TapBehavior || !thing->Idle() || thing->Dead() || !thing->HasTapsAvailable()) continue;
            if (thing->OnTapRequiresPayment()) continue;
            const bool heals =
                kind.HasCategory(CategoryID::LifeFlowers) || kind.HasCategory(CategoryID::LifeOrbs);
            // What heals needs dead land and nothing else. Tokens are tapped however full the
            // board is, and the rest needs at least 3 empty cells.
            if (heals ? !Board::Instance()->HasDeadCells() : !IsToken(kind) && room < k_roomForLoot) continue;
            // A thing that makes nothing further isn't held back, since there is no merge to save
            // it for.
            const bool isUsedUp = !kind.TapBehavior->RechargesTaps && LevelPlayer::WhatItMakes(kind);
            // Saving ends when the board gets full: with 7 empty cells such a thing is kept, with
            // 3 to 6 it may be tapped.
            if (saves && isUsedUp && room > k_roomToSave) continue;
            hands.Tap(*thing);
            return true;
        }
        return false;
    }
};

TEST_F(FestivalWeekTest, EachDayBringsSomethingAndNoneBringsAll) {
    Engine::Time::SetWallClock(SeasonWeek::k_someEvening);
    Engine::Random::Seed(1);
    Load("Level_Start_1");
    constexpr double k_untilItBegins = 600;
    // The clock is moved on after the first level is loaded and before the event's level is
    // started.
    Engine::Time::SetWallClock(Engine::Time::Utc() + k_untilItBegins);
    Start("Level_Event_Lantern_1");
    QLEventManager::GrantEventOffer();
    const int all = QLEventManager::GetCurrentEvent()->GetMaxLevel();
    EXPECT_EQ(Prizes(), 1) << "the gift leaves something to play for";

    // 0 means that the last prize hasn't been reached; otherwise this keeps the first day on which
    // it was.
    int lastPrizeOn = 0;
    std::cout << "day | moves a minute | awake | points | prizes" << std::endl;
    for (int day = 1; day <= SeasonWeek::Days() && !HasFatalFailure(); ++day) {
        const double moves = PlayADay() / SeasonWeek::k_minutesADay;
        std::cout << "  " << day << " | " << moves << " | " << Board::Instance()->GetHealedCellCount()
                  << " | " << QLEventManager::GetCurrentEventCurrency() << " | " << Prizes() << std::endl;
        EXPECT_GT(moves, 5) << "nearly nothing to do";
        if (lastPrizeOn == 0 && Prizes() == all) lastPrizeOn = day;
        // The minutes meant for play are taken off, so that each day begins at about the same
        // hour.
        Engine::Time::SetWallClock(Engine::Time::Utc() + SeasonWeek::k_day - SeasonWeek::k_minutesADay * 60);
        Start();
    }
    // Passes if the last prize was never reached or came late: for a week of 7, on day 5 or after.
    EXPECT_TRUE(lastPrizeOn == 0 || lastPrizeOn > SeasonWeek::k_wholeWeek - 3) << "on day " << lastPrizeOn;
    if (SeasonWeek::Days() < SeasonWeek::k_wholeWeek) return;
    // After a whole week the plan has to bring every prize, while playing by eye may miss two.
    EXPECT_GE(Prizes(), SeasonWeek::HasPlan() ? all : all - 2);
}

}  // namespace
}  // namespace Quorlan::Velmora
