#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

class SaveData_PlayerData;

/// The camp's plinth offers a free chest: the next of a row that starts over, 23 hours after the last.
class QLDailyChestsManager {
  public:
    /// Not a whole day, so that the hour at which one plays may shift.
    static constexpr std::int64_t k_dailyChestInterval = 23 * 3600;
    static constexpr const char* plinthID = "DailyChestPlinth_Root";

    static bool IsDailyChestUnlocked() { return GetTimeUntilDailyChestUnlocked() < 0; }
    /// In seconds; below 0 once it is there.
    static double GetTimeUntilDailyChestUnlocked();
    /// What has passed of the wait, not what is left: 0 right after a claim, 1 and more when it is over.
    static float GetFractionOfTimeLeft();
    static std::string GetIdOfNextDailyChest();
    /// Its place in the row, from 1.
    static std::int32_t GetNextChestNumber();
    static std::int32_t GetTotalChestsCollected();

    /// Drops the chest, unless the player still has to wait.
    static void TryClaimChest();
    /// The wait begins anew.
    static void ResetDailyChestTimer();

    static void OnLoad(const SaveData_PlayerData& data);
    static void OnSave(SaveData_PlayerData& data);

  private:
    static Engine::Vec2 GetStartingPointForChest();
};

}  // namespace Quorlan::Velmora
