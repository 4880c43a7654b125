#pragma once

#include <cstdlib>
#include <string>

namespace Quorlan::Velmora {

/// How a season is played: in the suite for one day, by tools/simulate_season for as many as it lasts.
struct SeasonWeek {
    static constexpr int k_wholeWeek = 7;
    static constexpr double k_minutesADay = 20;
    static constexpr double k_someEvening = 1780336800;
    static constexpr double k_day = 86400;

    static int Days() {
        const char* days = std::getenv("DAYS");
        return days ? std::atoi(days) : 1;
    }
    /// Thinks before he moves; others do what catches the eye.
    static bool HasPlan() {
        const char* player = std::getenv("PLAYER");
        return !player || player == std::string("plan");
    }
};

}  // namespace Quorlan::Velmora
