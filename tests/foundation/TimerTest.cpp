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
    EXPECT_EQ(timer.TimeLeft(), 10);
    timer.Update(12);
    EXPECT_TRUE(timer.Done());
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
        timer.SetOriginalTime(5);
        EXPECT_EQ(timer.TimeLeft(), expected);
    }
}

TEST_F(TimerTest, ASavedTimerKeepsDrawingFromItsRange) {
    const Timer saved(2.0f, 4.0f);
    Timer timer(saved.GetSaveDataObject());
    EXPECT_EQ(timer.TimeLeft(), saved.TimeLeft());
    timer.Reset();
    EXPECT_NE(timer.TimeLeft(), saved.TimeLeft());
    EXPECT_TRUE(RangeF(2, 4).Contains(timer.TimeLeft()));
}

TEST_F(TimeStampTest, AnAppointmentIsDueAtItsSecond) {
    EXPECT_TRUE(TimeStamp(0).Done());
    const TimeStamp soon(1);
    EXPECT_TRUE(soon.Going());
    Engine::Time::SetWallClock(k_noon + 1);
    EXPECT_TRUE(soon.Done());
}

TEST_F(TimeStampTest, CyclesKeepTheirPhase) {
    struct Case {
        int start, cycle, cycles, next;
    };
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
    EXPECT_FALSE(TimeStamp(-3601).HappenedWithin_Hours(1));
    EXPECT_FALSE(TimeStamp(10).HappenedWithin_Days(1));
    EXPECT_TRUE(TimeStamp(SaveData_TimeStamp{0}).Done()) << "a stamp that was never set is long past";
}

}  // namespace
}  // namespace Quorlan::Velmora
