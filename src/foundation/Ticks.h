#pragma once

#include <cstdint>

#include "engine/core/Time.h"

/// Moments in units of 100 nanoseconds, as some save records keep them.
namespace Quorlan::Velmora::Ticks {

constexpr std::int64_t k_perSecond = 10'000'000;
constexpr std::int64_t k_secondsFromYear1To1970 = 62'135'596'800;
constexpr std::int64_t k_secondsFromYear1601To1970 = 11'644'473'600;
/// The end of the year 9999.
constexpr std::int64_t k_lastDate = 3'155'378'975'999'999'999;

/// Since the year 1.
inline std::int64_t UtcNow() {
    return static_cast<std::int64_t>(Engine::Time::Utc() * k_perSecond) +
           k_secondsFromYear1To1970 * k_perSecond;
}
inline std::int64_t LocalNow() {
    return UtcNow() + Engine::Time::LocalOffsetSeconds() * k_perSecond;
}
constexpr bool IsDate(std::int64_t ticks) {
    return ticks >= 0 && ticks <= k_lastDate;
}

/// UTC, since the year 1601.
constexpr std::int64_t FileTimeFromUtc(double secondsSince1970) {
    return static_cast<std::int64_t>(secondsSince1970 * k_perSecond) +
           k_secondsFromYear1601To1970 * k_perSecond;
}
inline std::int64_t FileTimeNow() {
    return FileTimeFromUtc(Engine::Time::Utc());
}

/// In seconds since 1970.
constexpr double FileTimeToUtc(std::int64_t ticks) {
    return static_cast<double>(ticks) / k_perSecond - static_cast<double>(k_secondsFromYear1601To1970);
}

}  // namespace Quorlan::Velmora::Ticks
