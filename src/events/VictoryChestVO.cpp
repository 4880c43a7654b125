#include "events/VictoryChestVO.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "foundation/Ticks.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/FormatTimeSpan.h"

namespace Quorlan::Velmora {

const MatchObjectDefinition* VictoryChestVO::Kind() const {
    return m_data.m_chestPrefabName == k_Empty ? nullptr
                                               : MatchObjectDefinition::Find(m_data.m_chestPrefabName);
}

VictoryChestState VictoryChestVO::GetState() const {
    if (!IsNotEmpty()) return VictoryChestState::Empty;
    if (!m_data.m_hasStartedUnlocking) return VictoryChestState::Locked;
    const bool isReady = TimeSinceUnlockStarted() >= static_cast<double>(TimeToUnlockFromDefinition());
    return isReady ? VictoryChestState::Ready : VictoryChestState::Unlocking;
}

std::int64_t VictoryChestVO::TimeToUnlockFromDefinition() const {
    const MatchObjectDefinition* kind = Kind();
    return kind ? static_cast<std::int64_t>(std::max(kind->TimedUnlockSeconds, 0.0f)) : 0;
}

double VictoryChestVO::TimeSinceUnlockStarted() const {
    return Engine::Time::Utc() - Ticks::FileTimeToUtc(m_data.m_timeUnlockStarted);
}

std::int32_t VictoryChestVO::TimeToUnlockInSeconds() const {
    const double left = static_cast<double>(TimeToUnlockFromDefinition()) - TimeSinceUnlockStarted();
    return static_cast<std::int32_t>(std::max(left, 0.0));
}

float VictoryChestVO::GetRemainingTimePercentage() const {
    const auto whole = static_cast<double>(std::max<std::int64_t>(TimeToUnlockFromDefinition(), 1));
    return static_cast<float>(std::clamp(TimeSinceUnlockStarted() / whole, 0.0, 1.0));
}

std::string VictoryChestVO::GetFormattedTimeRemaining() const {
    return FormatShortCountdown(TimeToUnlockInSeconds());
}

void VictoryChestVO::Fill(const std::string& chestPrefabName) {
    m_data = {chestPrefabName, Ticks::FileTimeNow(), false};
}

void VictoryChestVO::StartUnlocking() {
    m_data.m_hasStartedUnlocking = true;
    m_data.m_timeUnlockStarted = Ticks::FileTimeNow();
}

void VictoryChestVO::LimitWait() {
    if (m_data.m_hasStartedUnlocking && TimeSinceUnlockStarted() < 0) StartUnlocking();
}

void VictoryChestVO::Debug_LeaveSeconds(std::int64_t seconds) {
    m_data.m_timeUnlockStarted =
        Ticks::FileTimeNow() - (TimeToUnlockFromDefinition() - seconds) * Ticks::k_perSecond;
}

}  // namespace Quorlan::Velmora
