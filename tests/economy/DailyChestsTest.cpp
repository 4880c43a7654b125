#include "economy/DailyChestDefinition.h"
#include "economy/QLDailyChestsManager.h"
#include "save/SaveData_PlayerData.h"
#include "tests/economy/EconomyTest.h"

namespace Quorlan::Velmora {
namespace {

using DailyChestsTest = EconomyTest;

TEST_F(DailyChestsTest, AFreeChestComesEvery23HoursAndTheRowStartsOver) {
    MakeBoard(8, 8, true);
    DailyChestDefinition::Definitions = {{1, "Daily_Chest_1"}, {2, "Daily_Chest_2"}};
    for (const int day : {0, 1, 2}) {
        const double noon = k_noon + day * QLDailyChestsManager::k_dailyChestInterval;
        Engine::Time::SetWallClock(noon);
        EXPECT_EQ(QLDailyChestsManager::IsDailyChestUnlocked(), day == 0) << "not before its time";
        Engine::Time::SetWallClock(noon + day);
        QLDailyChestsManager::TryClaimChest();
        QLDailyChestsManager::TryClaimChest();
        Frame();
        EXPECT_EQ(Count("Daily_Chest_1") + Count("Daily_Chest_2"), day + 1);
        EXPECT_NEAR(QLDailyChestsManager::GetFractionOfTimeLeft(), 0, 1e-4);
    }
    EXPECT_EQ(Count("Daily_Chest_1"), 2);
    EXPECT_EQ(QLDailyChestsManager::GetNextChestNumber(), 2);

    SaveData_PlayerData record;
    QLDailyChestsManager::OnSave(record);
    QLDailyChestsManager::OnLoad({});
    EXPECT_TRUE(QLDailyChestsManager::IsDailyChestUnlocked()) << "a new player finds one ready";
    QLDailyChestsManager::OnLoad(record);
    EXPECT_FALSE(QLDailyChestsManager::IsDailyChestUnlocked());
    EXPECT_EQ(QLDailyChestsManager::GetTotalChestsCollected(), 3);
}

}  // namespace
}  // namespace Quorlan::Velmora
