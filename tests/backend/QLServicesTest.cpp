#include "backend/QLServices.h"

#include "backend/GameBackendService.h"
#include "backend/PushNotificationService.h"
#include "backend/QLStartupLogging.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "framework/errors/QLException.h"
#include "framework/services/IUserService.h"
#include "game/FPSCounterMB.h"
#include "tests/backend/ServiceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

using QLServicesTest = ServiceTest;

TEST_F(QLServicesTest, TheWholeBootRunsWithoutAnySettingsFile) {
    EXPECT_THROW(QLServices::GetDB(), Framework::QLException);
    QLServices::Init();
    EXPECT_TRUE(QLServices::GetUserService().IsFirstInstall());
    EXPECT_TRUE(QLServices::GetGameBackendService().IsAuthenticated());
    EXPECT_NE(Engine::World::Find<FPSCounterMB>(), nullptr);
    EXPECT_EQ(VelmoraAppConfig::DRAGON_SLEEPING_VERSION(), 0);
    EXPECT_FALSE(VelmoraAppConfig::ALARM_BONUSES_ENABLED());

    Engine::SceneObject* listener =
        Engine::World::FindObject(PushNotificationServicePlatformAndroid::k_listenerName);
    listener->GetComponent<PushNotificationServicePlatformAndroidListener>()->onTokenRefresh("token");
    EXPECT_TRUE(QLServices::GetPushNotification().IsRegistered());
    EXPECT_EQ(QLServices::GetPushNotification().GetToken(), "token");

    QLServices::GetDB().SetInt("sttg/dragonsleepingversion", 4, true);
    Restart();
    QLServices::Init();
    EXPECT_FALSE(QLServices::GetUserService().IsFirstInstall());
    EXPECT_EQ(VelmoraAppConfig::DRAGON_SLEEPING_VERSION(), 4);
}

TEST_F(QLServicesTest, StartUpTextsNeedTheLoadingScreen) {
    QLStartupLogging log;
    log.Log("nobody sees this");
    Engine::SceneObject& screen = Engine::SceneObject::Create("Loading");
    Engine::Label& label = Engine::SceneObject::Create("Log", &screen).AddComponent<Engine::Label>();
    screen.AddComponent<QLStartupLoggingUI>().LogLabel = &label;
    log.Log("Loading dragons");
    log.DisplayUserId("no label for it");
    EXPECT_EQ(label.Text(), "Loading dragons");
}
