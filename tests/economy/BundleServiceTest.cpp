#include "economy/IBundleService.h"

#include "backend/GameStatsService.h"
#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "engine/core/Time.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

class BundleServiceTest : public WholeGameTest {
  protected:
    static void SwitchOn() {
        Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext,
                                                  VLConsts::SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE,
                                                  1, true);
    }
    static int Count(const char* kind) {
        return DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Find(kind));
    }
    static void CampHasStars(int stars) {
        QLServices::GetGameStatsService().Update("hometotalstar", stars);
        Run(2);
    }
};

TEST_F(BundleServiceTest, AChestFallsWhenTheCampHasJustTheRightStarsAndSurvivesAKill) {
    Start("Level_Home");
    CampHasStars(10);
    EXPECT_EQ(Count("TimedBundleChest_1"), 0) << "switched off";
    SwitchOn();
    for (const int stars : {9, 10, 24, 26}) CampHasStars(stars);
    EXPECT_EQ(Count("TimedBundleChest_1"), 1);
    EXPECT_EQ(Count("TimedBundleChest_2"), 0) << "25 was passed over";
    IBundleService& bundles = QLServices::GetBundleService();
    EXPECT_EQ(bundles.GetBundleStatus("TimedBundleChest_1"), BundleStatus::ACTIVE);

    const double fell = Engine::Time::Utc();
    Start();
    EXPECT_EQ(Count("TimedBundleChest_1"), 1);
    const TimerData* timer = QLServices::GetTimerService().GetTimer("timedbundlechest_1");
    ASSERT_TRUE(timer);
    EXPECT_NEAR(timer->RemainingTime, 1200 - (Engine::Time::Utc() - fell), 2);
    QLServices::GetBundleService().SetBundleStatus("timedbundlechest_1", BundleStatus::PURCHASED);
    QLServices::GetBundleService().RefreshBundleData();
    EXPECT_EQ(QLServices::GetBundleService().GetBundleStatus("TimedBundleChest_1"), BundleStatus::PURCHASED);
}

TEST_F(BundleServiceTest, AChestHoldsTheThingsOfItsBundleAndNoCurrency) {
    Start("Level_Home");
    DrawnObject& chest = *DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("TimedBundleChest_1"), {});
    IBundleService& bundles = QLServices::GetBundleService();
    bundles.CreateLootContentsFromBundle(*bundles.GetBundle("timedbundlechest_1"), chest);
    EXPECT_EQ(chest.CustomLootBundle().Count(), 7);
    bundles.CreateLootContentsFromBundle(*bundles.GetBundle("starter_pack_bundle"), chest);
    EXPECT_EQ(chest.CustomLootBundle().Count(), 6);
    EXPECT_EQ(chest.AssignedBundleID, "starter_pack_bundle");
    EXPECT_EQ(bundles.GetBundle("nothing"), nullptr);
    EXPECT_EQ(bundles.GetBundleStatus("nothing"), BundleStatus::EXPIRED);
}

}  // namespace
}  // namespace Quorlan::Velmora
