#pragma once

#include <cstdint>

/// The one clock. Everything in the game asks here, so a test, or a replay, can set it.
namespace Quorlan::Engine::Time {

/// A stalled frame counts at most this long.
inline constexpr float k_longestFrame = 0.1f;

/// Seconds since the last frame, times the time scale.
float Delta();
float UnscaledDelta();
/// Game seconds since the start, summed from Delta().
double Now();
double UnscaledNow();
std::int64_t FrameCount();

float Scale();
void SetScale(float scale);

/// Wall clock in seconds since 1970, UTC.
double Utc();
/// What has to be added to UTC for local wall time, at that moment: summer has another time than winter.
std::int64_t LocalOffsetSeconds(double atUtc);
inline std::int64_t LocalOffsetSeconds() {
    return LocalOffsetSeconds(Utc());
}

/// The frame loop calls this once a frame with the real seconds that passed.
void Advance(float realSeconds);

/// From now on the wall clock starts at this moment and moves only with the frames.
void SetWallClock(double utcSeconds);
/// From now on local time is this far from UTC, whatever the machine says.
void SetLocalOffsetSeconds(std::int64_t seconds);
/// Back to a fresh start, with the machine's wall clock and zone.
void Reset();

}  // namespace Quorlan::Engine::Time
