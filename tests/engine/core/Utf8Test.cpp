#include "engine/core/Utf8.h"

#include <gtest/gtest.h>

namespace Quorlan::Engine {

TEST(Utf8Test, LettersOfEveryLengthSurviveBothWays) {
    const std::string text = "aß€🐉";
    EXPECT_EQ(Utf8::Decode(text), U"aß€🐉");
    EXPECT_EQ(Utf8::Encode(Utf8::Decode(text)), text);
    EXPECT_EQ(Utf8::Truncated(text, 3), "aß€");
    EXPECT_EQ(Utf8::Truncated(text, 9), text);
}

TEST(Utf8Test, BrokenBytesAreReplacedAndNothingBehindThemIsLost) {
    // A stray continuation, an overlong slash, a surrogate, a cut-off letter.
    EXPECT_EQ(Utf8::Decode("\x80z"), U"\uFFFDz");
    EXPECT_EQ(Utf8::Decode("\xC0\xAFz"), U"\uFFFD\uFFFDz");
    EXPECT_EQ(Utf8::Decode("\xED\xA0\x80z"), U"\uFFFD\uFFFD\uFFFDz");
    EXPECT_EQ(Utf8::Decode("z\xE2\x82"), U"z\uFFFD\uFFFD");
}

}  // namespace Quorlan::Engine
