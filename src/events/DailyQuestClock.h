#pragma once

#include <cstdint>

#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

/// When the camp's daily quest and the daily shop change: with the first visit after 7 in the morning, local
/// time, of the day after the last change.
class DailyQuestClock {
  public:
    /// What is saved of the quest; whoever runs it reads and writes the other fields here.
    static SaveData_DailyQuest& Data();

    /// Counts the visits.
    static void OnEnterCamp();
    static bool ShouldRefresh();
    /// From now on the next day counts.
    static void Refresh();
    /// In seconds; below 0 when the change is overdue, or when the clock was set back.
    static std::int64_t GetTimeRemaining();
};

}  // namespace Quorlan::Velmora
