#include "text/FormatTimeSpan.h"

#include <algorithm>

#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

std::string Part(const std::string& unit, std::int64_t number) {
    return TextFormat::Fill(unit, {std::to_string(number)});
}

}  // namespace

std::string FormatTimeSpan(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    const std::int64_t minutes = seconds / 60;
    const std::int64_t hours = minutes / 60;
    const std::int64_t days = hours / 24;
    if (days > 0)
        return Part(Script::Time_Day_Plural(), days) + ", " + Part(Script::Time_Hour_Plural(), hours % 24);
    if (hours > 0) {
        return Part(Script::Time_Hour_Plural(), hours) + ", " +
               Part(Script::Time_Minute_Plural(), minutes % 60);
    }
    const std::string rest = Part(Script::Time_Second_Plural(), seconds % 60);
    return minutes > 0 ? Part(Script::Time_Minute_Plural(), minutes) + ", " + rest : rest;
}

std::string FormatTimeSpanWithUnits(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    const std::int64_t minutes = seconds / 60;
    if (minutes >= 60) {
        return Part(Script::Time_Hour_Unit(), minutes / 60) + " " +
               Part(Script::Time_Minute_Unit(), minutes % 60);
    }
    const std::string rest = Part(Script::Time_Second_Unit(), seconds % 60);
    return minutes > 0 ? Part(Script::Time_Minute_Unit(), minutes) + " " + rest : rest;
}

std::string FormatCountdown(std::int64_t seconds) {
    const std::string rest = Part(Script::Time_Second_Unit(), std::max<std::int64_t>(seconds, 0) % 60);
    if (seconds <= 0) return rest;
    const std::string text = Part(Script::Time_Minute_Unit(), seconds / 60 % 60) + " " + rest;
    return seconds >= 3600 ? Part(Script::Time_Hour_Unit(), seconds / 3600) + " " + text : text;
}

std::string FormatShortCountdown(std::int64_t seconds) {
    return seconds >= 60 ? FormatCountdown(seconds)
                         : Part(Script::Time_Second_Unit(), std::max<std::int64_t>(seconds, 0));
}

}  // namespace Quorlan::Velmora
