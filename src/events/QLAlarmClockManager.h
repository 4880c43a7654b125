#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Quorlan::Velmora {

class Component_AlarmBonus;
class SaveData_PlayerData;

/// An offer to shorten the dragons' sleep for good.
struct QLAlarmClock {
    /// Also of its row among the premium packs.
    std::string id;
    /// In percent points.
    std::int32_t sleepReduction = 0;
    /// Seconds that the offer lasts.
    std::int32_t timeout = 0;
    /// In percent.
    std::int32_t discount = 0;
};

/// Some star goals of the camp let an alarm fall, which offers a clock for a while. Clocks shorten the
/// dragons' sleep. All of it is switched off unless a setting says otherwise.
class QLAlarmClockManager {
  public:
    static const std::vector<QLAlarmClock> alarmClocks;
    /// The numbers of stars that bring an alarm.
    static const std::vector<std::int32_t> starGoals;

    /// In percent.
    static std::int32_t totalSleepReduction;
    static std::vector<std::string> purchasedAlarmIds;
    /// The star counts that have given their alarm.
    static std::vector<std::int32_t> spawnedStarGoals;

    static void OnSave(SaveData_PlayerData& data);
    static void OnLoad(const SaveData_PlayerData& data);

    static bool IsEnabled();
    /// The camp may have more stars than before.
    static void OnStarCountUpdated();
    /// Stars that were earned elsewhere count late, or not at all.
    static void OnEnterHome();

    /// Null when all are taken or on offer.
    static const QLAlarmClock* GetNextAlarmClock();
    static const QLAlarmClock* GetAlarmClockWithId(std::string_view id);
    /// The player takes the offer. Nothing happens when he has that clock.
    static void Grant(const QLAlarmClock& clock);
    /// Clocks were merged.
    static void OnAlarmsMerge();
    /// The alarm on the board that offers the clock is named in the statistics.
    static void SendFunnelEvent(const char* step, const QLAlarmClock& clock);

  private:
    static std::int32_t GetStarCount();
    static std::int32_t GetAlarmBonusCountOnBoard();
    static bool CanSpawnAlarm();
    static std::vector<std::int32_t> GetAwardingStarGoals(std::int32_t starCount);
    static void SpawnFor(std::int32_t starGoal);
    static Component_AlarmBonus* FindAlarmWith(const QLAlarmClock& clock);
};

}  // namespace Quorlan::Velmora
