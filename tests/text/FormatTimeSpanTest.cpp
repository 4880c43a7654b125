/*
 * Checks how seconds turn into text, with short terms provided first so that the expected strings
 * don't hang on the game's real texts.
 */
#include "text/FormatTimeSpan.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

TEST_F(GameTest, TimeSpansShowTheirTwoLargestUnits) {
    ProvideTerms(R"({"Script/Time_Day_Plural": "{0} d", "Script/Time_Hour_Plural": "{0} h",
                     "Script/Time_Minute_Plural": "{0} min", "Script/Time_Second_Plural": "{0} s",
                     "Script/Time_Hour_Unit": "{0}h", "Script/Time_Minute_Unit": "{0}m",
                     "Script/Time_Second_Unit": "{0}s"})");
    const struct {
        std::int64_t seconds;
        const char* text;
        const char* withUnits;
    } k_cases[] = {
        {-5, "0 s", "0s"},
        {59, "59 s", "59s"},
        {60, "1 min, 0 s", "1m 0s"},
        {3600 + 59, "1 h, 0 min", "1h 0m"},
        {3 * 86400 + 4 * 3600 + 300, "3 d, 4 h", "76h 5m"},
    };
    // Smaller units are dropped, not rounded: 3659 seconds give "1 h, 0 min". The form with units
    // has no days, so 3 days and 4 hours become 72 + 4 = 76h.
    for (const auto& [seconds, text, withUnits] : k_cases) {
        EXPECT_EQ(FormatTimeSpan(seconds), text);
        EXPECT_EQ(FormatTimeSpanWithUnits(seconds), withUnits);
    }
    EXPECT_EQ(FormatCountdown(42), "0m 42s");
    // The short countdown leaves out leading zero units but keeps those after the first.
    EXPECT_EQ(FormatShortCountdown(42), "42s");
    EXPECT_EQ(FormatShortCountdown(3600), "1h 0m 0s");
    EXPECT_EQ(FormatShortCountdown(-12), "0s");
}

}  // namespace
}  // namespace Quorlan::Velmora
