#pragma once

#include <cstdint>

#include "foundation/TimeStamp.h"

/// A clock that was wrong once must not stop the game: after one that was ahead, what the player waits for
/// may lie years off.
namespace Quorlan::Velmora::Waits {

/// Nothing is further off than its own whole length, in seconds. What is comes after one such length from
/// now: putting a clock back gives nothing.
inline void Limit(TimeStamp& appointment, std::int64_t wholeLength) {
    if (appointment.SecondsLeft() > wholeLength) appointment.ResetTo(wholeLength);
}

}  // namespace Quorlan::Velmora::Waits
