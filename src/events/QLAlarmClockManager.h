#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

class SaveData_PlayerData;

/// The player's alarm clocks; they shorten the dragons' sleep.
class QLAlarmClockManager {
  public:
    /// In percent.
    static std::int32_t totalSleepReduction;
    static std::vector<std::string> purchasedAlarmIds;
    /// The star counts that have given their clock.
    static std::vector<std::int32_t> spawnedStarGoals;

    static void OnSave(SaveData_PlayerData& data);
    static void OnLoad(const SaveData_PlayerData& data);
};

}  // namespace Quorlan::Velmora
