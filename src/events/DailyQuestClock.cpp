#include "events/DailyQuestClock.h"

#include <cmath>
#include <limits>

#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "foundation/Ticks.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int64_t k_day = 24 * 3600;
constexpr std::int64_t k_refreshTime = 7 * 3600;

SaveData_DailyQuest s_data;

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Player, "daily quest",
                                                [] { s_data = {}; });

/// Seconds since 1970 on the clock that the player sees.
std::int64_t Local(double utc) {
    return static_cast<std::int64_t>(std::floor(utc)) + Engine::Time::LocalOffsetSeconds();
}
std::int64_t LocalNow() {
    return Local(Engine::Time::Utc());
}
std::int64_t LastRefresh() {
    return Local(Ticks::FileTimeToUtc(s_data.lastRefreshTime));
}
/// Records say so with the first day of 1970, or with nothing.
bool NeverRefreshed() {
    return LastRefresh() < 2 * k_day;
}
std::int64_t NextRefresh() {
    return (LastRefresh() / k_day + 1) * k_day + k_refreshTime;
}

}  // namespace

SaveData_DailyQuest& DailyQuestClock::Data() {
    return s_data;
}

void DailyQuestClock::OnEnterCamp() {
    ++s_data.numOfTimesPlayerEnteredCamp;
}

bool DailyQuestClock::ShouldRefresh() {
    return NeverRefreshed() || LocalNow() > NextRefresh();
}

void DailyQuestClock::Refresh() {
    s_data.lastRefreshTime = Ticks::FileTimeNow();
}

std::int64_t DailyQuestClock::GetTimeRemaining() {
    return LocalNow() > LastRefresh() ? NextRefresh() - LocalNow() : std::numeric_limits<std::int64_t>::min();
}

}  // namespace Quorlan::Velmora
