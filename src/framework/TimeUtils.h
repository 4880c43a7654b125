#pragma once

#include <cmath>
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Time.h"

/// Whole seconds since 1970-01-01 00:00:00 UTC. A date and time is the same with a fraction, as the engine's
/// clock tells it.
namespace Quorlan::Framework::TimeUtils {

inline double GetCurrentDate() {
    return Engine::Time::Utc();
}
/// Rounded down, also before 1970.
inline std::int64_t ToEpochSeconds(double date) {
    return static_cast<std::int64_t>(std::floor(date));
}
inline double FromEpochSeconds(std::int64_t seconds) {
    return static_cast<double>(seconds);
}
inline std::int64_t GetEpochTimestamp() {
    return ToEpochSeconds(GetCurrentDate());
}
inline std::int64_t GetTime() {
    return GetEpochTimestamp();
}

/// "2026-12-18T14:05:09.250000Z"
std::string ToIso8601(double date);
/// Nothing for any other text; the fraction may have any length, or be left out.
std::optional<double> FromIso8601(const std::string& text);

}  // namespace Quorlan::Framework::TimeUtils
