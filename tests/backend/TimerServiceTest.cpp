#include "backend/TimerService.h"

#include "framework/TimeUtils.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::ElementsAre;

namespace {

class TimerServiceTest : public ServiceTest {
  protected:
    TimerServiceTest() {
        Engine::Time::SetWallClock(1780315200);
        BootTimers();
    }
    void BootTimers() {
        Boot([](Framework::ServiceMap& services) {
            services.Add<ITimerService>(std::make_unique<TimerService>());
        });
    }
    static ITimerService& Timers() { return Service<ITimerService>(); }
    static TimerData Lasting(const std::string& id, double duration) {
        return {id, Framework::TimeUtils::GetCurrentDate(), duration};
    }
    static void Wait(double seconds) { Engine::Time::SetWallClock(Engine::Time::Utc() + seconds); }
    TimerCallback Note(const std::string& name) {
        return [this, name](const std::string&, double, double remaining, EnumTimerStatus status) {
            heard.push_back(name + (status == EnumTimerStatus::EXPIRED ? " expired" : "") + " " +
                            std::to_string(static_cast<int>(remaining)));
        };
    }

    std::vector<std::string> heard;
};

}  // namespace

TEST_F(TimerServiceTest, TimersRunOnWhileTheGameIsClosed) {
    Timers().AddTimer(Lasting("offer", 3600), true);
    Timers().AddTimer(Lasting("idle", 10), false);
    Wait(1800);
    Timers().AddTimer(Lasting("offer", 5), true);
    BootTimers();
    EXPECT_THAT(Timers().GetTimerIDList(), ElementsAre("offer", "idle"));
    const TimerData* offer = Timers().GetTimer("offer");
    EXPECT_EQ(offer->RemainingTime, 1800);
    EXPECT_NEAR(offer->GetRemainingTimePercentage(), 0.5, 1e-6);

    Wait(1800);
    BootTimers();
    EXPECT_EQ(Timers().GetTimer("offer")->Status, EnumTimerStatus::EXPIRED);
    Timers().StopTimer("offer");
    Timers().RemoveTimer("idle");
    BootTimers();
    EXPECT_THAT(Timers().GetTimerIDList(), testing::IsEmpty());
}

TEST_F(TimerServiceTest, NoneOutlastsItsLengthWhenTheClockIsPutBack) {
    Timers().AddTimer(Lasting("offer", 3600), true);
    constexpr double k_day = 86400;
    Wait(-k_day);
    BootTimers();
    EXPECT_EQ(Timers().GetTimer("offer")->RemainingTime, 3600);
    Wait(1800);
    BootTimers();
    EXPECT_EQ(Timers().GetTimer("offer")->RemainingTime, 1800);
}

TEST_F(TimerServiceTest, HowManyListenDoesNotChangeTheSpeed) {
    Timers().AddTimer(Lasting("t", 2.5), true);
    EXPECT_TRUE(Timers().AddListener("t", Note("a")));
    EXPECT_TRUE(Timers().AddListener("t", Note("b")));
    EXPECT_FALSE(Timers().AddListener("unknown", Note("c")));
    Engine::Time::SetScale(0);
    Step(240);
    EXPECT_THAT(heard, ElementsAre("a 1", "b 1", "a 0", "b 0", "a expired 0", "b expired 0"));
    EXPECT_FALSE(Timers().HasListener("t"));
    EXPECT_FALSE(Timers().AddListener("t", Note("late")));
}

TEST_F(TimerServiceTest, AListenerMayStopEveryTimer) {
    Timers().AddTimer(Lasting("a", 60), true);
    Timers().AddTimer(Lasting("b", 60), true);
    Timers().AddListener("a", [&](const std::string&, double, double, EnumTimerStatus) {
        heard.push_back("stop");
        for (const std::string& id : Timers().GetTimerIDList()) Timers().StopTimer(id);
    });
    Timers().AddListener("a", Note("a"));
    Timers().AddListener("b", Note("b"));
    Step(200);
    EXPECT_THAT(heard, ElementsAre("stop"));
}

TEST_F(TimerServiceTest, DamagedTimersAreLeftOut) {
    for (const char* text : {"[{\"ID\":\"x\"}]", "{", "[{\"ID\":\"x\",\"ActivationTime\":\"soon\"}]"}) {
        Service<Framework::IPersistencyService>().SetString(TimerService::k_storeKey, text, true);
        BootTimers();
        EXPECT_THAT(Timers().GetTimerIDList(), testing::IsEmpty()) << text;
    }
}

TEST(TimeUtilsTest, DatesReadBackAsWritten) {
    using namespace Framework::TimeUtils;
    EXPECT_EQ(ToIso8601(1797602709.25), "2026-12-18T14:05:09.250000Z");
    for (const double date : {0.0, -0.5, 1797602709.25, 951782400.0}) {
        EXPECT_NEAR(FromIso8601(ToIso8601(date)).value(), date, 1e-6);
    }
    EXPECT_EQ(FromIso8601("2026-12-18T14:05:09Z"), 1797602709.0);
    EXPECT_EQ(FromIso8601("2026-12-18"), std::nullopt);
    EXPECT_EQ(ToEpochSeconds(-0.5), -1);
}
