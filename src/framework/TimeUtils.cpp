/*
 * Converts between seconds since 1970 and ISO 8601 text in UTC. The C calendar functions handle
 * the whole seconds; the fraction is written and read by hand, since std::tm has no field for it.
 */
#include "framework/TimeUtils.h"

#include <array>
#include <cstdio>
#include <ctime>

namespace Quorlan::Framework {

std::string TimeUtils::ToIso8601(double date) {
    const std::int64_t microseconds = static_cast<std::int64_t>(std::floor(date * 1e6));
    const std::int64_t seconds = ToEpochSeconds(date);
    const std::time_t moment = static_cast<std::time_t>(seconds);
    std::tm parts{};
    gmtime_r(&moment, &parts);
    std::array<char, 64> text{};
    const std::size_t length = std::strftime(text.data(), text.size(), "%Y-%m-%dT%H:%M:%S", &parts);
    // Both numbers are rounded down, so -0.25 gives -250000 - (-1 * 1000000) = 750000, printed as
    // 23:59:59.750000 of the day before.
    const int fraction = static_cast<int>(microseconds - seconds * 1000000);
    std::snprintf(text.data() + length, text.size() - length, ".%06dZ", fraction);
    return text.data();
}

std::optional<double> TimeUtils::FromIso8601(const std::string& text) {
    std::tm parts{};
    const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts);
    if (!rest) return std::nullopt;
    double fraction = 0;
    if (*rest == '.') {
        double unit = 0.1;
        for (++rest; *rest >= '0' && *rest <= '9'; ++rest, unit /= 10) fraction += (*rest - '0') * unit;
    }
    if (std::string_view(rest) != "Z") return std::nullopt;
    // timegm takes the parts as UTC, where mktime would apply the local time zone.
    return static_cast<double>(timegm(&parts)) + fraction;
}

}  // namespace Quorlan::Framework
