#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

/// The two largest units that count: "3 d, 4 h", "59 min, 3 s". Time that has run out is 0 seconds.
std::string FormatTimeSpan(std::int64_t seconds);

/// The same in short, with hours as the largest unit: "76h 5m".
std::string FormatTimeSpanWithUnits(std::int64_t seconds);

/// To the second, with hours as the largest unit: "26h 5m 3s", "0m 42s".
std::string FormatCountdown(std::int64_t seconds);

/// The same without minutes that are 0: "42s".
std::string FormatShortCountdown(std::int64_t seconds);

}  // namespace Quorlan::Velmora
