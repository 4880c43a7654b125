#include <cmath>
#include <limits>

#include "engine/core/Time.h"
#include "events/DailyQuestManager.h"
#include "foundation/Ticks.h"
#include "text/FormatTimeSpan.h"

/// A new day begins with the first visit after 7 in the morning, local time, of the day after the last
/// change.
namespace Quorlan::Velmora {

namespace {

constexpr std::int64_t k_secondsOfADay = 24 * 3600;

/// Seconds since 1970 on the clock that the player sees.
std::int64_t Local(double utc) {
    return static_cast<std::int64_t>(std::floor(utc)) + Engine::Time::LocalOffsetSeconds(utc);
}
std::int64_t LocalNow() {
    return Local(Engine::Time::Utc());
}
std::int64_t LastRefresh() {
    return Local(Ticks::FileTimeToUtc(DailyQuestManager::GetSaveDataObject().lastRefreshTime));
}
/// Records say so with the first day of 1970, or with nothing.
bool NeverRefreshed() {
    return LastRefresh() < 2 * k_secondsOfADay;
}
std::int64_t NextRefresh() {
    return (LastRefresh() / k_secondsOfADay + 1) * k_secondsOfADay +
           DailyQuestManager::DAILY_QUEST_REFRESH_TIME * 3600;
}

}  // namespace

bool DailyQuestManager::ShouldRefresh() {
    return NeverRefreshed() || LocalNow() > NextRefresh();
}

std::int64_t DailyQuestManager::GetTimeRemaining() {
    return LocalNow() > LastRefresh() ? NextRefresh() - LocalNow() : std::numeric_limits<std::int64_t>::min();
}

std::string DailyQuestManager::GetTimeRemainingFormatted() {
    return FormatTimeSpan(GetTimeRemaining());
}

}  // namespace Quorlan::Velmora
