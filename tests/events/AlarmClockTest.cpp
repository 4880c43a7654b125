#include <algorithm>

#include "creatures/Component_MonsterHome.h"
#include "events/Component_AlarmBonus.h"
#include "events/QLAlarmClockManager.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "save/SaveSet.h"
#include "tests/events/CampTest.h"
#include "ui/quests/Modal_TimedBonus.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using Clocks = QLAlarmClockManager;

class AlarmClockTest : public CampTest {
  protected:
    static constexpr const char* k_alarm = "Alarm_Bonus_0";

    static void EnterCampWithRoom() {
        VisitCamp();
        SwitchClocksOn();
        VisitCamp();
        MakeRoom();
    }
    /// As if the camp had so many goals, all reached.
    static void SetStars(std::size_t stars) {
        LevelData& camp = Game::CurrentLevel->Data();
        Goal* goal = camp.GoalChain(GoalChainID::A).front();
        goal->m_completed = true;
        camp.ChainGoals.Item(GoalChainID::A, LevelData::Goals(stars, goal));
        for (const GoalChainID chain : {GoalChainID::B, GoalChainID::C}) camp.ChainGoals.Item(chain, {});
    }
    static void ReachStars(std::size_t stars) {
        SetStars(stars);
        Clocks::OnStarCountUpdated();
        Run(3);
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
    static void TakeOffer() {
        All(k_alarm).front()->TriggerTapBehavior();
        auto* dialog = InterfaceParts::Find<Modal_TimedBonus>();
        dialog->Event_PurchaseButtonPressed();
        dialog->Event_PurchaseButtonPressed();
        Run(3);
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
