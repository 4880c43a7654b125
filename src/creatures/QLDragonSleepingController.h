#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"
#include "foundation/TimeStamp.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class SaveData_PlayerData;

/// The sleep of the whole camp: all dragons work off one pool of actions. Once that is empty they all go to
/// sleep, and wake together with a full one. What it counts belongs to the player and goes on in every scene;
/// the component keeps an eye on it.
class QLDragonSleepingController : public Engine::Component {
  public:
    enum class DragonSleepingEnum { AWAKE, SLEEPING };

    // --- the pool ---
    static bool AreDragonsSleeping() { return _dragonSleepingState == DragonSleepingEnum::SLEEPING; }
    static std::int32_t GetActionsLeft() { return _totalActionsLeft; }
    static bool AreAnyActionsLeft() { return _totalActionsLeft > 0; }
    /// Of a full pool.
    static std::int32_t GetBaseActions();
    /// False when the pool is empty.
    static bool TryUseAction();
    /// Sends the camp to sleep, or wakes it, when it is time.
    static void RefreshDragonSleepStatus();
    static void AwakeAllDragons();

    // --- how long they sleep ---
    /// In seconds, before any discount.
    static std::int32_t GetTotalSecondsToWakeDragons();
    /// By the best home and by alarm clocks.
    static float GetCountdownDiscountMultiplier();
    static std::int32_t GetDiscountedSecondsToWakeDragons();
    /// Below 0 once that has passed.
    static std::int32_t GetTimeUntilDragonWakening() { return _timestampDragonWaking.SecondsLeft(); }
    static std::string GetFormattedTimeUntilDragonWakening();
    /// See foundation/Waits.h. It depends on the player's stars, so those must be there.
    static void LimitSleep();
    /// Of the undiscounted time, so it may begin below 1.
    static float GetFractionOfCountdownLeft();
    /// In gems.
    static std::int32_t GetAwakeNowCost();

    // --- the best home ---
    /// On this board.
    static std::string CalculateIdOfBestHome();
    static std::int32_t CalculateHomeDiscountFromLevel();
    /// For all other places; only in a camp.
    static void RefreshBestHomeSaveData();

    static void OnSave(SaveData_PlayerData& data);
    static void OnLoad(const SaveData_PlayerData& data);
    static void Reset();

    /// With that of the interface.
    static void CampEntered();
    /// From now on it keeps an eye on the camp, with the HUD's bar. A camp that is entered awake has nobody
    /// in bed.
    void Init(bool isHome);
    void OnUpdate() override;

  private:
    static TimeStamp _timestampDragonWaking;
    static DragonSleepingEnum _dragonSleepingState;
    /// Negative before it was ever filled.
    static std::int32_t _totalActionsLeft;

    bool m_isWatching = false;
    Timer m_refreshTimer{0.2f};
};

}  // namespace Quorlan::Velmora
