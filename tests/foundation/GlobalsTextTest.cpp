/*
 * Checks the text and number helpers of Globals by comparing results with literal values, so
 * rounding, separators and escaping are pinned down exactly. Helpers that report a problem are
 * followed by TakeErrors, which hands over the messages to be compared.
 */
#include "engine/native/Links.h"
#include "foundation/Globals.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using GlobalsTextTest = GameTest;

TEST_F(GlobalsTextTest, NumbersAsTheirTexts) {
    EXPECT_EQ(Globals::FormatWithCommas(999), "999");
    EXPECT_EQ(Globals::FormatWithCommas(1234567), "1,234,567");
    EXPECT_EQ(Globals::FormatWithCommas(-123456), "-123,456");

    EXPECT_EQ(Globals::TruncateFloatString("3", 2), "3.00");
    EXPECT_EQ(Globals::TruncateFloatString("3.14159", 2), "3.14");
    // With no decimals wanted the point itself stays: "12.34" becomes "12.", not "12".
    EXPECT_EQ(Globals::TruncateFloatString("12.34", 0), "12.");
    // Truncating goes towards zero, so -1.99 gives -1.9 and not -2.0.
    EXPECT_FLOAT_EQ(Globals::Truncate(-1.99f, 1), -1.9f);
    EXPECT_FLOAT_EQ(Globals::GetRemainder(-2.25f), 0.25f);
    EXPECT_TRUE(Globals::IsOdd(-7));
}

TEST_F(GlobalsTextTest, PathsLoseTheirFoldersAndEndings) {
    EXPECT_EQ(Globals::StripPathAndFileExtension("a/b/c.d.e"), "c.d");
    EXPECT_EQ(Globals::StripPathAndFileExtension("c"), "c");
    // A path that ends in a slash still gives a name, but is reported.
    EXPECT_EQ(Globals::StripPathAndFileExtension("a.b/"), "a");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("a part of my reality: a.b/")));
}

TEST_F(GlobalsTextTest, ALetterReachesTheMailProgramWhole) {
    std::string opened;
    Engine::Links::SetOpener([&](const std::string& url) { opened = url; });
    Globals::SendFeedbackEmail_General("Größe & more");
    // The opener holds a reference to the local `opened`, so it must be taken out before this test
    // returns.
    Engine::Links::SetOpener(nullptr);
    EXPECT_THAT(opened, HasSubstr("?subject=Gr%C3%B6%C3%9Fe%20%26%20more&body=Hello%21%20I%20have"));
}

}  // namespace
}  // namespace Quorlan::Velmora
