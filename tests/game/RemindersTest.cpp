#include "backend/QLServices.h"
#include "engine/native/NativeServices.h"
#include "game/QLNotifications.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "tests/economy/EconomyTest.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {
namespace {

class RemindersTest : public EconomyTest {
  protected:
    /// A text and the seconds from now.
    using Scheduled = std::map<std::string, double>;

    struct Notes : Engine::Native::Reminders {
        bool AreDelivered() const override { return true; }
        void Schedule(const std::string& text, double when) override {
            scheduled[text] = when - Engine::Time::Utc();
        }
        void ClearAll() override { scheduled.clear(); }
        Scheduled scheduled;
    };

    RemindersTest() {
        QLServices::Init();
        auto notes = std::make_unique<Notes>();
        m_notes = notes.get();
        Engine::Native::TheServices().reminders = std::move(notes);
    }
    ~RemindersTest() override {
        Engine::Native::TheServices().reminders = std::make_unique<Engine::Native::Reminders>();
    }

    Scheduled Schedule() {
        QLNotifications::ClearAllNotifications();
        QLNotifications::ScheduleNotifications();
        return m_notes->scheduled;
    }

  private:
    Notes* m_notes = nullptr;
};

TEST_F(RemindersTest, ThePlayerIsRemindedOfWhatIsReady) {
    Currencies::Fill(CurrencyID::Energy);
    EXPECT_TRUE(Schedule().empty()) << "nobody asked for reminders";
    QLNotifications::ToggleLocalNotifications();
    EXPECT_EQ(Schedule(), (Scheduled{{Script::Notifications_1Day_NoPlay(), 86400},
                                     {Script::Notifications_7Days_NoPlay(), 7 * 86400}}));

    Currencies::k_energyEveryNSeconds = 600;
    Currencies::Charge(CurrencyID::Energy, 3);
    Currencies::s_nextEnergyTime = TimeStamp(100);
    EXPECT_EQ(Schedule()[Script::Notifications_Energy_Full()], 1300);
}

TEST_F(RemindersTest, TheLastHomeToWakeCounts) {
    QLNotifications::isLocalNotificationsOn(true);
    MatchObjectDefinition::Find("MonsterHouse_1")->FloatRegister2 = 30;
    SaveData_Level camp;
    const auto addHome = [&camp](std::vector<std::uint64_t> sleepers, int secondsLeft) {
        SaveData_DrawnObject& home = camp.m_drawnObjectsData.emplace_back();
        home.m_prefabName = "MonsterHouse_1";
        home.m_monsterHomeComponent = {std::move(sleepers), {}, TimeStamp(secondsLeft).GetSaveDataObject()};
    };
    addHome({1}, 700);
    addHome({2, 3, 4}, 600);
    QLSaveLoad::SaveLevelData(camp, SaveData_Monster::k_baseCampID);
    EXPECT_EQ(Schedule()[Script::Notifications_Dragons_Awake()], 4200);
}

}  // namespace
}  // namespace Quorlan::Velmora
