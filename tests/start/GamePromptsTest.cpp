#include "backend/QLServices.h"
#include "framework/storage/IPersistencyService.h"
#include "game/Game.h"
#include "game/QLNotifications.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan::Velmora;

namespace {

class GamePromptsTest : public ServiceTest {
  protected:
    GamePromptsTest() { QLServices::Init(); }
};

}  // namespace

TEST_F(GamePromptsTest, OnlyAForcedAndHigherVersionIsNews) {
    const struct {
        bool isForced;
        const char* liveVersion;
        bool isNews;
    } cases[] = {{true, "99.1", true}, {false, "99.1", false}, {true, "0.0.1", false}, {true, "soon", false}};
    for (const auto& [isForced, liveVersion, isNews] : cases) {
        QLServices::GetDB().SetBool(false, isForced);
        QLServices::GetDB().SetString("liveAppVersion", liveVersion);
        EXPECT_EQ(Game::LiveAppVersionIsGreaterThanCurrentVersion(), isNews) << liveVersion;
    }
}

TEST_F(GamePromptsTest, RemindersAreOffUntilThePlayerWantsThem) {
    QLNotifications::OnLaunch();
    EXPECT_FALSE(QLNotifications::isLocalNotificationsOn());
    EXPECT_FALSE(QLServices::GetDB().HasKey(QLNotifications::KEY__MIGRATION));
    // Nothing delivers them here, so there is nothing to turn on.
    QLNotifications::ToggleLocalNotifications();
    EXPECT_FALSE(QLNotifications::isLocalNotificationsOn());
    QLNotifications::isLocalNotificationsOn(true);
    QLNotifications::OnLaunch();
    EXPECT_TRUE(QLServices::GetDB().GetBool(QLNotifications::KEY__MIGRATION));
}
