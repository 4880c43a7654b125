/*
 * Numbers the log levels from 0; these numbers index the names and each category's switches, so
 * enum, count and names must change together.
 */
#pragma once

#include <array>
#include <cstddef>

namespace Quorlan::Framework {

enum class LogLevel { Verbose, Debug, Info, Warning, Critical, Fatal, Custom };

inline constexpr std::size_t k_logLevelCount = 7;

inline constexpr std::array<const char*, k_logLevelCount> k_logLevelNames{
    "Verbose", "Debug", "Info", "Warning", "Critical", "Fatal", "Custom"};

}  // namespace Quorlan::Framework
