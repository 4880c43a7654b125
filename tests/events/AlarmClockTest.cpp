#include <algorithm>

#include "creatures/Component_MonsterHome.h"
#include "events/Component_AlarmBonus.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "save/SaveSet.h"
#include "tests/events/CampTest.h"

namespace Quorlan::Velmora {
namespace {

using Clocks = QLAlarmClockManager;

class AlarmClockTest : public CampTest {
  protected:
    static void EnterCampWithRoom() {
        VisitCamp();
        SwitchClocksOn();
        VisitCamp();
        MakeRoom();
    }
    /// What the alarms on the board offer.
    static std::vector<std::string> Offers() {
        std::vector<std::string> offers;
        for (const DrawnObject* alarm : All(k_alarm)) {
            const QLAlarmClock* clock = alarm->Object().GetComponent<Component_AlarmBonus>()->AlarmClock();
            offers.push_back(clock ? clock->id : "none");
        }
        std::ranges::sort(offers);
        return offers;
    }
    using List = std::vector<std::string>;
};

TEST_F(AlarmClockTest, StarsFromElsewhereUseUpTheFirstGoals) {
    EnterCampWithRoom();
    SetStars(130);
    Clocks::OnEnterHome();
    Run(3);
    EXPECT_EQ(Offers(), List{"alarm_bonus_1"});
    EXPECT_EQ(Clocks::spawnedStarGoals, (std::vector{10, 15, 22, 40, 55, 70, 125}));
}

TEST_F(AlarmClockTest, AnOfferRunsOutAlsoWhileTheGameIsClosed) {
    EnterCampWithRoom();
    ReachStars(9);
    EXPECT_EQ(Offers(), List{});
    ReachStars(10);
    ReachStars(15);
    EXPECT_EQ(Offers(), (List{"alarm_bonus_1", "alarm_bonus_2"}));
    SaveSet::SaveNow();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 1700);
    VisitCamp();
    EXPECT_EQ(Offers(), (List{"alarm_bonus_1", "alarm_bonus_2"}));
    Engine::Time::SetWallClock(Engine::Time::Utc() + 200);
    VisitCamp();
    EXPECT_EQ(Offers(), List{"alarm_bonus_2"});
    ReachStars(22);
    EXPECT_EQ(Offers(), (List{"alarm_bonus_1", "alarm_bonus_2"}));
}

TEST_F(AlarmClockTest, TwoClocksMakeAnHourOfSleep42Minutes) {
    EnterCampWithRoom();
    Put("MonsterHouse_1", 1);
    MatchObjectDefinition::Find("MonsterHouse_1")->FloatRegister2 = 60;
    ReachStars(10);
    ReachStars(15);
    TakeOffer();
    EXPECT_EQ(Clocks::totalSleepReduction, 15);
    EXPECT_EQ(All("Alarm_Bonus_1").size(), 1u);
    EXPECT_EQ(Offers().size(), 1u);
    TakeOffer();
    for (const bool isRestarted : {false, true}) {
        if (isRestarted) VisitCamp();
        MatchObjectDefinition::Find("MonsterHouse_1")->FloatRegister2 = 60;
        EXPECT_EQ(Clocks::totalSleepReduction, 30);
        const auto* home = All("MonsterHouse_1").front()->Object().GetComponent<Component_MonsterHome>();
        EXPECT_NEAR(home->SleepSeconds(), 42 * 60, 0.1f);
    }
    // A picture of the clock that others merge into is no clock.
    DrawnObject::CreateIcon_ForInWorld(PrefabDB::GetPrefab("Alarm_Bonus_2"));
    Run(3);
    EXPECT_EQ(Clocks::totalSleepReduction, 30);
    Put("Alarm_Bonus_2", 1);
    EXPECT_EQ(Clocks::totalSleepReduction, 50);
}

}  // namespace
}  // namespace Quorlan::Velmora
