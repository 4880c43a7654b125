/*
 * Checks the countdown Timer, which is moved by hand through Update, and TimeStamp, which is
 * measured against the wall clock. Timers are changed, reset and restored from save data, with the
 * time left compared after each step. Both types write their time in the same form, so the table
 * of texts serves for either.
 */
#include "foundation/Timer.h"

#include "foundation/TimeStamp.h"
#include "save/SaveData_Values.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using TimerTest = GameTest;
using TimeStampTest = GameTest;

TEST_F(TimerTest, RunsPastZeroUnlessClamped) {
    Timer timer(10);
    timer.Update(-2, true);
    // Clamping works at the upper end too: going back 2 seconds from a full 10 doesn't give 12.
    EXPECT_EQ(timer.TimeLeft(), 10);
    timer.Update(12);
    EXPECT_TRUE(timer.Done());
    // Without clamping the timer runs on to -2, so 12 of 10 seconds are 1.2.
    EXPECT_FLOAT_EQ(timer.PercentElapsed(), 1.2f);
    timer.Reset();
    timer.TimeTravelTo(1);
    timer.Update(2, true);
    EXPECT_EQ(timer.TimeLeft(), 0);
}

TEST_F(TimerTest, ANewLengthOnlyCutsWhatIsLeft) {
    for (const auto& [left, expected] : {std::pair(8.0f, 5.0f), std::pair(3.0f, 3.0f)}) {
        Timer timer(8);
        timer.TimeTravelTo(left);
        // Shortening to 5 cuts 8 seconds left down to 5, but leaves 3 as they are.
        timer.SetOriginalTime(5);
        EXPECT_EQ(timer.TimeLeft(), expected);
    }
}

TEST_F(TimerTest, ASavedTimerKeepsDrawingFromItsRange) {
    const Timer saved(2.0f, 4.0f);
    Timer timer(saved.GetSaveDataObject());
    EXPECT_EQ(timer.TimeLeft(), saved.TimeLeft());
    timer.Reset();
    // Reset draws a new length from 2 to 4. Had the save kept just the length drawn before, the
    // same time would come back.
    EXPECT_NE(timer.TimeLeft(), saved.TimeLeft());
    EXPECT_TRUE(RangeF(2, 4).Contains(timer.TimeLeft()));
}

TEST_F(TimerTest, TimeIsWrittenInOneToThreeParts) {
    ProvideTerms(R"({"Script/Time_Abbreviation_Hours": "h", "Script/Time_Abbreviation_Minutes": "m",
                     "Script/Time_Abbreviation_Seconds": "s"})");
    struct Case {
        double seconds;
        int parts;
        const char* text;
        const char* withZeros;
    };
    // The last part shown is counted up by one unless it is seconds: 3725 in two parts is 1h 3m,
    // and even an exact 7200 in one part is 3h. A full 60 carries over, so 7199 becomes 2h 0m.
    // Fractions of a second and the sign are dropped. Zeros pad minutes and seconds, but not
    // hours.
    for (const Case& c :
         {Case{3725, 3, "1h 2m 5s", "1h 02m 05s"}, Case{3725, 2, "1h 3m", "1h 03m"},
          Case{3725, 1, "2h", "2h"}, Case{7200, 1, "3h", "3h"}, Case{7199, 2, "2h 0m", "2h 00m"},
          Case{-125, 2, "2m 5s", "02m 05s"}, Case{125, 1, "3m", "03m"}, Case{3599, 1, "1h", "1h"},
          Case{45.9, 1, "45s", "45s"}}) {
        EXPECT_EQ(Timer::GetDisplayString(c.seconds, false, c.parts), c.text);
        EXPECT_EQ(Timer::GetDisplayString(c.seconds, true, c.parts), c.withZeros);
    }
    EXPECT_EQ(TimeStamp(-90).GetDisplayStringOfCountdown(false, 2), "1m 30s");
    // Four parts are more than there are; the text is still written, at the price of one error.
    EXPECT_EQ(Timer(90).GetDisplayString(4), "1m 30s");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(TimeStampTest, AnAppointmentIsDueAtItsSecond) {
    EXPECT_TRUE(TimeStamp(0).Done());
    const TimeStamp soon(1);
    EXPECT_TRUE(soon.Going());
    // Due means at the second itself, not one later.
    Engine::Time::SetWallClock(k_noon + 1);
    EXPECT_TRUE(soon.Done());
}

TEST_F(TimeStampTest, CyclesKeepTheirPhase) {
    struct Case {
        int start, cycle, cycles, next;
    };
    // A start at -5000 has come round at -5000 and -1400, which makes 2 cycles and puts the next
    // at -5000 + 2 * 3600 = 2200. A start still ahead stays where it is, and a cycle of 0 changes
    // nothing.
    for (const Case& c : {Case{-5000, 3600, 2, 2200}, Case{-3600, 3600, 2, 3600}, Case{60, 3600, 0, 60},
                          Case{-60, 0, 0, -60}}) {
        SCOPED_TRACE(c.start);
        TimeStamp stamp(c.start);
        EXPECT_EQ(stamp.Appointment_GetElapsedCycles(c.cycle, true), c.cycles);
        EXPECT_EQ(stamp.SecondsLeft(), c.next);
    }
}

TEST_F(TimeStampTest, KnowsWhatHappenedLately) {
    EXPECT_TRUE(TimeStamp(-3600).HappenedWithin_Hours(1));
    // The limit itself still counts, one second more doesn't; a moment yet to come has not
    // happened at all.
    EXPECT_FALSE(TimeStamp(-3601).HappenedWithin_Hours(1));
    EXPECT_FALSE(TimeStamp(10).HappenedWithin_Days(1));
    EXPECT_TRUE(TimeStamp(SaveData_TimeStamp{0}).Done()) << "a stamp that was never set is long past";
}

}  // namespace
}  // namespace Quorlan::Velmora
