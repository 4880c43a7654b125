/*
 * Checks that the settings shipped as a sample load and have the right shape, and that a missing
 * or broken file leaves nothing set. Values are looked up by name after Load, whose result tells
 * whether the file could be read.
 */
#include "framework/BuildSettings.h"

#include "tests/TestPaths.h"
#include "tests/framework/FrameworkTest.h"

using namespace Quorlan::Framework;
using testing::MatchesRegex;

using BuildSettingsTest = FrameworkTest;

TEST_F(BuildSettingsTest, TheSampleHasEverythingInItsForm) {
    // Without the file each comparison below would fail for the same reason, so the test stops
    // here.
    ASSERT_TRUE(BuildSettings::Load(TestPaths::Source() + "/settings.sample.json"));
    const struct {
        const char* name;
        const char* form;
    } cases[] = {
        {"SharedSecret", "[A-Za-z0-9]{61}"},
        {"AttributionAppToken", "[a-z0-9]{12}"},
        {"AttributionRevenueToken", "[a-z0-9]{6}"},
        {"AttributionEventTokens/event_home_unlocked", "[a-z0-9]{6}"},
        {"BlockedDeviceId", "[0-9a-f]{32}"},
        {"KnownDuplicateUserId", "[0-9a-f]{32}"},
        {"AnalyticsAddress", "https://.+/"},
        {"AnalyticsStorageKey", "[0-9a-f]{32}"},
        {"AnalyticsStorageVector", "[0-9a-f]{32}"},
        {"FeedbackAddress", ".+@.+"},
        {"StoreLink", "https://.+"},
        {"PackageId", "[a-z.]+"},
    };
    // MatchesRegex compares the whole value, so a value that is too long fails as well as one too
    // short.
    for (const auto& [name, form] : cases) EXPECT_THAT(BuildSettings::Get(name), MatchesRegex(form)) << name;
}

TEST_F(BuildSettingsTest, WithoutAFileEverythingIsEmpty) {
    EXPECT_FALSE(BuildSettings::Load(Path("missing.json")));
    // The text breaks off after the colon, so it is not valid JSON.
    Quorlan::Engine::Files::WriteAtomically(Path("broken.json"), "{\"SharedSecret\":");
    EXPECT_FALSE(BuildSettings::Load(Path("broken.json")));
    for (const char* name : {"SharedSecret", "AttributionEventTokens/event_home_unlocked", ""}) {
        // A name that isn't there gives an empty text, even the empty name, so callers must check
        // for that.
        EXPECT_EQ(BuildSettings::Get(name), "");
    }
}
