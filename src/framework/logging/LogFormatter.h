#pragma once

#include <array>
#include <atomic>
#include <string>

#include "framework/logging/LogLevel.h"

namespace Quorlan::Framework {

/// How every writer writes.
struct LogConfiguration {
    bool timestamp = true;
    /// As for strftime, given the local time.
    std::string timestampFormat = "[%Y-%m-%d %H:%M:%S]";
    bool enabled = true;
    /// The outputs write the category themselves.
    bool formatCategoryManually = false;
};

/// What one category writes: everything but Verbose at first. Writers on other threads read it meanwhile.
struct LogCategory {
    explicit LogCategory(std::string name) : category(std::move(name)) {
        for (std::atomic<bool>& state : activityStates) state = true;
        activityStates[static_cast<std::size_t>(LogLevel::Verbose)] = false;
    }

    /// True when the rule concerns this category.
    bool SetFilterRule(const std::string& rule);

    const std::string category;
    std::array<std::atomic<bool>, k_logLevelCount> activityStates;
};

/// One log entry on its way to the outputs.
struct LogFormatter {
    bool IsEnabled() const;
    std::string BuildMessage() const;

    const LogConfiguration& configuration;
    const LogCategory& category;
    LogLevel logLevel = LogLevel::Info;
    std::string message;
    /// Only shown with Custom entries; empty for none.
    std::string color;
    /// Local wall time in seconds since 1970.
    double timestamp = 0;
};

}  // namespace Quorlan::Framework
