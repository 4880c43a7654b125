/*
 * Puts the wall clock back under the game and checks that no wait comes out longer than its full
 * length. The test starts a year ahead, sends the dragons to sleep, unlocks a chest and spends
 * energy. Then the clock goes back three times: without focus, while the game plays on, and before
 * a second start. After each step ExpectWholeLengths() pairs Waits() with Lengths() by index, so
 * both lists must keep the same order.
 */
#include "start/PlayersWaits.h"

#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "events/VictoryChestManager.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/context/Context.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

using Chests = VictoryChestManager;

class PlayersWaitsTest : public WholeGameTest {
  protected:
    static constexpr double k_year = 365.0 * 24 * 3600;

    /// What the player waits for by the clock, in seconds.
    static std::vector<std::int64_t> Waits() {
        std::vector<std::int64_t> waits{Currencies::s_nextEnergyTime->SecondsLeft(),
                                        Currencies::s_nextLifeTime->SecondsLeft(),
                                        Chests::Slot(0).TimeToUnlockInSeconds()};
        // Dragons come last, so leaving them out while they are awake shifts no other index.
        if (QLDragonSleepingController::AreDragonsSleeping())
            waits.push_back(QLDragonSleepingController::GetTimeUntilDragonWakening());
        return waits;
    }
    static std::vector<std::int64_t> Lengths() {
        return {Currencies::k_energyEveryNSeconds, Currencies::k_lifeEveryNSeconds,
                Chests::Slot(0).TimeToUnlockFromDefinition(),
                QLDragonSleepingController::GetDiscountedSecondsToWakeDragons()};
    }
    // The loop runs over the waits, since there may be three of them against four lengths.
    static void ExpectWholeLengths() {
        const auto waits = Waits();
        const auto lengths = Lengths();
        for (std::size_t i = 0; i < waits.size(); ++i) {
            // Up to a minute may have gone by: a length of 1800 passes with 1741 to 1800 seconds
            // left. A failure prints the index: 0 energy, 1 life, 2 chest, 3 dragons.
            EXPECT_GT(waits[i], lengths[i] - 60) << i;
            EXPECT_LE(waits[i], lengths[i]) << i;
        }
    }
    static void SendCampToSleep() {
        // Uses up actions until one is refused, and only then refreshes the status.
        while (QLDragonSleepingController::TryUseAction()) {
        }
        QLDragonSleepingController::RefreshDragonSleepStatus();
    }
};

TEST_F(PlayersWaitsTest, AfterAClockThatWasAheadNothingIsFurtherOffThanItsLength) {
    const double now = Engine::Time::Utc();
    Engine::Time::SetWallClock(now + k_year);
    Start(k_levelID);
    constexpr int k_campSleepsTogether = 1;
    Framework::Context::GetInstance().PutData(VelmoraAppConfig::k_settingsContext,
                                              "sttg/dragonsleepingversion", k_campSleepsTogether, true);
    QLDragonSleepingController::RefreshDragonSleepStatus();
    SendCampToSleep();
    Chests::AddNewChestToInventory("Victory_Chest_T1");
    Chests::KeepNewChest();
    Chests::StartUnlocking(0);
    Currencies::Charge(CurrencyID::Energy, 3);
    // Taken after the charge, so energy handed out for the moved clock would show in the last
    // check.
    const std::int32_t energy = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    SaveSet::SaveNow();

    // The player looks elsewhere, and puts it right.
    Engine::Input::SetFocus(false);
    Run(1);
    Engine::Time::SetWallClock(now);
    Engine::Input::SetFocus(true);
    Run(1);
    ASSERT_TRUE(QLDragonSleepingController::AreDragonsSleeping());
    ExpectWholeLengths();

    // While he looks on, it is noticed within a minute.
    Engine::Time::SetWallClock(now - k_year);
    // 61 * 60 frames of 1/60 second make 61 seconds, just over the minute allowed.
    Run(61 * 60);
    ExpectWholeLengths();

    Engine::Time::SetWallClock(now - 2 * k_year);
    Start();
    EXPECT_FALSE(QLDragonSleepingController::AreDragonsSleeping()) << "each dragon sleeps for itself again";
    ExpectWholeLengths();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), energy) << "putting it back gives nothing";
}

}  // namespace
}  // namespace Quorlan::Velmora
