/*
 * Decides whether a log entry is shown and builds its text. A LogFormatter only refers to its
 * configuration and category, so both must outlive it, and a rule set in the meantime already
 * counts for it. SetFilterRule changes the category's switches, which IsEnabled reads by level
 * number.
 */
#include "framework/logging/LogFormatter.h"

#include <ctime>

#include "engine/core/Log.h"
#include "framework/logging/LoggerRuleProcessor.h"

namespace Quorlan::Framework {

namespace {

std::string FormatTime(const std::string& format, double localSeconds) {
    // Drops the fraction of a second.
    const std::time_t seconds = static_cast<std::time_t>(localSeconds);
    std::tm parts{};
    // The seconds are local time already; localtime_r would add the zone's offset a second time.
    // So 3600 shows as 01:00:00 in every zone.
    gmtime_r(&seconds, &parts);
    std::array<char, 128> text{};
    // strftime returns 0 when the text and its end mark don't fit into the 128 bytes, and the
    // result is then empty.
    return {text.data(), std::strftime(text.data(), text.size(), format.c_str(), &parts)};
}

}  // namespace

bool LogCategory::SetFilterRule(const std::string& rule) {
    // An invalid rule throws here, before a switch has changed.
    const std::map<LogLevel, bool> levels = LoggerRuleProcessor::GetAffectedLogLevelsByRule(rule, category);
    for (const auto& [level, on] : levels) {
        const std::size_t index = static_cast<std::size_t>(level);
        activityStates[index] = on;
        Engine::Log::Info("[" + category + "] Setting Log Level: " + k_logLevelNames[index] + " -> " +
                          (on ? "YES" : "NO"));
    }
    return !levels.empty();
}

bool LogFormatter::IsEnabled() const {
    return configuration.enabled && category.activityStates[static_cast<std::size_t>(logLevel)];
}

std::string LogFormatter::BuildMessage() const {
    // Custom entries are labelled Debug, though IsEnabled goes by the switch of Custom itself.
    const LogLevel shown = logLevel == LogLevel::Custom ? LogLevel::Debug : logLevel;
    std::string text = "[QL] ";
    if (configuration.timestamp) text += FormatTime(configuration.timestampFormat, timestamp) + " ";
    text += std::string("[") + k_logLevelNames[static_cast<std::size_t>(shown)] + "] ";
    if (!configuration.formatCategoryManually) text += "[" + category.category + "] ";
    // Without a timestamp, "hi" at Info in the category net reads: [QL] [Info] [net] hi.
    text += message;
    if (logLevel == LogLevel::Custom && !color.empty()) text = "<color=" + color + ">" + text + "</color>";
    return text;
}

}  // namespace Quorlan::Framework
