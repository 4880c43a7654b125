/*
 * Writes a duration as localized hours, minutes and seconds, cut to the wanted number of parts.
 * Times under a minute return early; longer ones are split into units, and the last shown unit is
 * raised when smaller ones are left out.
 */
#include <cmath>
#include <cstdint>

#include "engine/core/DeveloperErrors.h"
#include "foundation/Timer.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

namespace {

// The unit completes the localization key, so it must match a key's ending exactly.
std::string Part(std::int64_t number, bool addLeadingZero, const char* unit) {
    const std::string zero = addLeadingZero && number < 10 ? "0" : "";
    return zero + std::to_string(number) +
           ScriptLocalization::Get(std::string("Script/Time_Abbreviation_") + unit);
}

}  // namespace

std::string Timer::GetDisplayString(int numberOfSignificantSections) const {
    return GetDisplayString(m_timeLeft, false, numberOfSignificantSections);
}

std::string Timer::GetDisplayString(double totalSeconds, bool addLeadingZeros,
                                    int numberOfSignificantSections) {
    const int parts = numberOfSignificantSections;
    if (parts < 1 || parts > 3) {
        Engine::DeveloperErrors::Report(
            "Timer.GetDisplayString() only handles 1-3 significant sections. You are asking for: " +
            std::to_string(parts));
    }
    // The fraction is dropped and not rounded: 59.9 reads as 59 seconds, and so does -59.9.
    std::int64_t seconds = std::llabs(static_cast<std::int64_t>(totalSeconds));
    if (seconds < 60) return Part(seconds, addLeadingZeros, "Seconds");

    // A shown unit that isn't the last possible one counts what is left over as one more.
    std::int64_t hours = seconds / 3600;
    std::int64_t minutes = seconds / 60 % 60;
    // Has to follow the two lines above, which need the full count.
    seconds %= 60;
    if (hours > 0 && parts == 1) return Part(hours + 1, false, "Hours");
    // Minutes come last with two parts when there are hours, with one when there are none. 3725
    // seconds in two parts read "1h 3m", but 125 seconds in two parts keep their seconds: "2m 5s".
    const bool roundsMinutes = parts == (hours > 0 ? 2 : 1);
    // A carry into the hours avoids "60m": 7170 seconds, 1h 59m 30s, read "2h 0m" in two parts,
    // and 3570 seconds read "1h" in one.
    if (roundsMinutes && ++minutes == 60) {
        minutes = 0;
        ++hours;
        if (parts == 1) return Part(hours, false, "Hours");
    }

    std::string text = hours > 0 ? Part(hours, false, "Hours") + " " : "";
    text += Part(minutes, addLeadingZeros, "Minutes");
    if (!roundsMinutes) text += " " + Part(seconds, addLeadingZeros, "Seconds");
    return text;
}

}  // namespace Quorlan::Velmora
