/*
 * Checks how values are put into terms, above all where a value looks like a placeholder itself.
 */
#include "text/TextFormat.h"

#include <gtest/gtest.h>

using namespace Quorlan::Velmora;

TEST(TextFormatTest, ValuesGoWhereTheTermWantsThem) {
    EXPECT_EQ(TextFormat::Fill("{1} of {0}, {1}!", {"5", "3"}), "3 of 5, 3!");
    // Values aren't searched again, so a "{1}" put in for {0} stays.
    EXPECT_EQ(TextFormat::Fill("{0} and {1}", {"{1}", "{0}"}), "{1} and {0}");
    // Placeholders without a value stay as they are.
    EXPECT_EQ(TextFormat::Fill("{2} {} {NAME} {0", {"5"}), "{2} {} {NAME} {0");
    EXPECT_EQ(TextFormat::Replaced("{NAME}, {NAME}!", "{NAME}", "a {NAME}"), "a {NAME}, a {NAME}!");
    EXPECT_EQ(TextFormat::Replaced("as it is", "", "x"), "as it is");
}

TEST(TextFormatTest, NoLineIsLeftEmptyAboveATermThatBeginsWithItsValue) {
    EXPECT_EQ(TextFormat::FillOnNewLine("Ready in {0}", "5h"), "Ready in \n5h");
    // A value that comes first gets no line break before it.
    EXPECT_EQ(TextFormat::FillOnNewLine("{0} sonra", "5sa"), "5sa sonra");
}
