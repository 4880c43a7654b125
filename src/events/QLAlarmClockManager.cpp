#include "events/QLAlarmClockManager.h"

#include "engine/core/StaticState.h"
#include "save/SaveData_PlayerData.h"

namespace Quorlan::Velmora {

std::int32_t QLAlarmClockManager::totalSleepReduction = 0;
std::vector<std::string> QLAlarmClockManager::purchasedAlarmIds;
std::vector<std::int32_t> QLAlarmClockManager::spawnedStarGoals;

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Player, "alarm clocks",
                                                [] { QLAlarmClockManager::OnLoad({}); });

}  // namespace

void QLAlarmClockManager::OnSave(SaveData_PlayerData& data) {
    data.totalSleepReduction = totalSleepReduction;
    data.purchasedAlarmIds = purchasedAlarmIds;
    data.spawnedStarGoals = spawnedStarGoals;
}

void QLAlarmClockManager::OnLoad(const SaveData_PlayerData& data) {
    totalSleepReduction = data.totalSleepReduction;
    purchasedAlarmIds = data.purchasedAlarmIds;
    spawnedStarGoals = data.spawnedStarGoals;
}

}  // namespace Quorlan::Velmora
