#include "analytics/AdjustEvents.h"
#include "analytics/EngineEventSender.h"
#include "analytics/FireBaseManager.h"
#include "analytics/InnerMetrics.h"
#include "analytics/Track.h"
#include "engine/core/StoredSettings.h"
#include "engine/scene/SceneObject.h"
#include "levels/LevelData.h"
#include "tests/analytics/RecordedAnalytics.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr double k_day = 86400;

/// What the platforms' own analytics were told.
struct Told {
    static inline std::vector<std::string> events;
    static inline Engine::Native::CustomEvents::Result answer = Engine::Native::CustomEvents::Result::Ok;
    static inline std::string status = "available";

    static std::vector<std::string> Take() { return std::exchange(events, {}); }
};

class CloudOfMilestones : public Engine::Native::CloudAnalytics {
    void CheckDependencies(const std::function<void(const std::string&)>& answer) override {
        answer(Told::status);
    }
    void Log(const std::string& event, const std::string& parameter, const std::string& value) override {
        Told::events.push_back(event + (parameter.empty() ? "" : " " + parameter + "=" + value));
    }
};

class Custom : public Engine::Native::CustomEvents {
    Result Send(const std::string& event, const Parameters& parameters) override {
        std::string text = event;
        for (const auto& [key, value] : parameters) {
            const std::string* words = std::get_if<std::string>(&value);
            text += " " + key + "=" + (words ? *words : std::to_string(std::get<int>(value)));
        }
        Told::events.push_back(text);
        return Told::answer;
    }
};

class MilestonesTest : public GameTest {
  protected:
    MilestonesTest() {
        Engine::Native::TheServices().cloudAnalytics = std::make_unique<CloudOfMilestones>();
        Engine::Native::TheServices().customEvents = std::make_unique<Custom>();
        Told::Take();
        Told::answer = Engine::Native::CustomEvents::Result::Ok;
        Engine::StoredSettings::Reload();
    }
    ~MilestonesTest() override { Engine::Native::TheServices() = {}; }
};

TEST_F(MilestonesTest, EachMilestoneIsSentOnce) {
    RecordedAnalytics& analytics = RecordedAnalytics::Boot();
    InnerMetrics::Init(std::nullopt);
    const struct {
        double days;
        std::vector<std::string> events;
    } launches[] = {{6.99, {}}, {7.05, {"event_day_7"}}, {7.9, {}},
                    {8, {}},    {30, {"event_day_30"}},  {30.5, {}}};
    for (const auto& [days, events] : launches) {
        Engine::Time::SetWallClock(k_noon + days * k_day);
        AdjustEvents::OnLaunch();
        EXPECT_EQ(analytics.Take(), events) << days;
    }
    for (const char* level : {"Level_Start_1", "level_grove_7", "Level_Start_1", "Level_Isles_2"}) {
        AdjustEvents::OnLevelComplete(level);
    }
    AdjustEvents::OnHomeUnlock();
    AdjustEvents::OnHomeUnlock();
    EXPECT_THAT(analytics.Take(),
                ElementsAre("event_level_1_complete", "event_level_100_complete", "event_home_unlocked"));
}

TEST_F(MilestonesTest, FirstStepsAreToldOnceInAnInstallationAndOthersAlways) {
    FireBaseManager::onEventByEventID("First_SettingsBtn");
    EXPECT_THAT(Told::Take(), IsEmpty()) << "nothing was ready";
    Engine::SceneObject::Create("Cloud Analytics").AddComponent<FireBaseManager>();
    Engine::SceneObject& second = Engine::SceneObject::Create("Second");
    second.AddComponent<FireBaseManager>();
    RunFrames(2);
    for (int i = 0; i < 2; ++i) {
        FireBaseManager::onEventByEventID("First_SettingsBtn");
        FireBaseManager::onEventByEventID("First_HomeScene_DragonOrbLevel9");
        FireBaseManager::onEventByEventIDByLabel("add_map_finish", "level_name", "L");
        // As after a kill.
        Engine::StoredSettings::Reload();
    }
    EXPECT_THAT(Told::Take(), ElementsAre("First_SettingsBtn", "First_HomeScene_DragonOrbLevel9",
                                          "add_map_finish level_name=L", "add_map_finish level_name=L"));
}

TEST_F(MilestonesTest, TheEnginesAnalyticsObeysThePlayerAndItself) {
    LevelData level;
    level.LevelID = "L";
    Track::Disable();
    Track::LevelWin_FirstTime(level);
    EXPECT_THAT(Told::Take(), IsEmpty());
    Track::Enable();
    Track::LevelWin_FirstTime(level);
    Track::SpendGems_UnlockChest(0);
    Track::PurchasedStoreOrBuildItem("Egg_1", 5, CurrencyID::Emblems);
    Track::PurchasedStoreOrBuildItem("Egg_1", 5, CurrencyID::Premium);
    EXPECT_THAT(Told::Take(),
                ElementsAre("LevelFirstWin level_id=L", "Spend_Gems category=Store Purchase gems=5",
                            "Premium_Item_Purchase item_bought=Egg_1"));
    Told::answer = Engine::Native::CustomEvents::Result::TooManyRequests;
    Track::RatingPopUp_Never();
    Track::LevelLoadSuccessful("L");
    Track::PreRatingPopup_Meh();
    EngineEventSender::Application_UnSuspended();
    Track::ErrorLoadingLevel("L");
    EXPECT_THAT(Told::Take(), ElementsAre("Rating_Response response=Never", "Rating_PreResponse response=Meh",
                                          "Level_Load level_id=L result=error"));
}

}  // namespace
}  // namespace Quorlan::Velmora
