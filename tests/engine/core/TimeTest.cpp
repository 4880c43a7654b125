#include "engine/core/Time.h"

#include <cstdlib>
#include <string>

#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using TimeTest = EngineTest;

}  // namespace

TEST_F(TimeTest, AStallCountsAtMostATenthOfASecond) {
    Time::Advance(30);
    EXPECT_FLOAT_EQ(Time::Delta(), 0.1f);
    Time::Advance(-1);
    EXPECT_EQ(Time::Delta(), 0) << "a clock that was put back";
    EXPECT_EQ(Time::FrameCount(), 2);
}

TEST_F(TimeTest, TheScaleChangesGameTimeAlone) {
    for (const float scale : {0.0f, 0.5f, 3.0f}) {
        Time::Reset();
        Time::SetScale(scale);
        for (int i = 0; i < 60; ++i) Time::Advance(1 / 60.0f);
        EXPECT_NEAR(Time::Now(), scale, 1e-4);
        EXPECT_NEAR(Time::UnscaledNow(), 1, 1e-4);
    }
}

TEST_F(TimeTest, ASetWallClockMovesWithTheFramesThroughStallsToo) {
    Time::SetWallClock(1000);
    Time::SetLocalOffsetSeconds(-3600);
    Time::SetScale(0);
    Time::Advance(0.5f);
    Time::Advance(60);
    EXPECT_DOUBLE_EQ(Time::Utc(), 1060.5);
    EXPECT_EQ(Time::LocalOffsetSeconds(), -3600);
}

TEST_F(TimeTest, EachMomentHasTheLocalTimeOfItsSeason) {
    const char* zone = std::getenv("TZ");
    const std::string before = zone ? zone : "";
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    constexpr double k_january = 1767268800;
    constexpr double k_july = 1782907200;
    EXPECT_EQ(Time::LocalOffsetSeconds(k_january), 3600);
    EXPECT_EQ(Time::LocalOffsetSeconds(k_july), 7200);
    zone ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
}
