/*
 * Checks how a store picks ad units from one list by the size of the screen and by test mode. Each
 * case first sets the screen and then builds a store from the same list, so the differences come
 * from inches, width and mode alone.
 */
#include "framework/advertising/AdUnitIDStore.h"

#include "engine/input/Input.h"
#include "tests/framework/FrameworkTest.h"

namespace Quorlan::Framework {
namespace {

using testing::ElementsAre;
using enum AdDeviceType;
using enum AdType;

// "Later" has empty unit ids, which means it is switched off, and "Only" exists for tablets alone.
const std::vector<AdUnitInfo> k_units = {
    {MOBILE, "Bottom", "phone banner", BANNER},  {MOBILE, "Pause", "phone break", INTERSTITIAL},
    {TABLET, "Bottom", "tablet banner", BANNER}, {TABLET, "Pause", "tablet break", INTERSTITIAL},
    {MOBILE, "Later", "", REWARDED_VIDEO},       {TABLET, "Later", "", REWARDED_VIDEO},
    {TABLET, "Only", "tablet only", BANNER},
};

/// Wide, and high enough to be so many inches from corner to corner.
AdUnitIDStore StoreOn(float inches, float width, float dotsPerInch, bool testMode = false) {
    // The height follows from Pythagoras: 5.9 inches at 160 dots make a diagonal of 944, and with
    // a width of 600 a height of about 729. The diagonal must not be shorter than the width, or
    // the root is not a number.
    const float diagonal = inches * dotsPerInch;
    Engine::Input::SetScreen({width, std::sqrt(diagonal * diagonal - width * width)}, dotsPerInch);
    return AdUnitIDStore(k_units, testMode);
}

std::string UnitFor(const AdUnitIDStore& store, const char* infoId) {
    const AdUnitInfo* unit = store.GetAdUnitInfo(infoId);
    return unit ? unit->adUnitId : "(none)";
}

class AdUnitIDStoreTest : public FrameworkTest {};

TEST_F(AdUnitIDStoreTest, TheScreenChoosesTheUnits) {
    const AdUnitIDStore phone = StoreOn(5.9f, 600, 160);
    EXPECT_EQ(UnitFor(phone, "Bottom"), "phone banner");
    EXPECT_EQ(UnitFor(phone, "Only"), "(none)");

    const AdUnitIDStore tablet = StoreOn(8, 1000, 160);
    EXPECT_EQ(UnitFor(tablet, "Bottom"), "tablet banner");

    // Still eight inches, but 727 dots wide instead of 1000: banners now come from the phone's
    // units, the rest from the tablet's.
    const AdUnitIDStore narrow = StoreOn(8, 727, 160);
    EXPECT_EQ(UnitFor(narrow, "Bottom"), "phone banner");
    EXPECT_EQ(UnitFor(narrow, "Pause"), "tablet break");
    EXPECT_EQ(UnitFor(narrow, "Only"), "(none)") << "a phone has no such banner";
    EXPECT_THAT(narrow.GetAllAdUnitIds(UNKOWN), ElementsAre("tablet break", "phone banner"));
    EXPECT_THAT(narrow.GetAllAdUnitIds(BANNER), ElementsAre("phone banner"));

    // Both lookups return null; the flag tells a unit that is switched off from an id that is not
    // in the list.
    bool isKnown = false;
    EXPECT_EQ(phone.GetAdUnitInfo("Later", isKnown), nullptr);
    EXPECT_TRUE(isKnown) << "it is switched off";
    EXPECT_EQ(phone.GetAdUnitInfo("Never", isKnown), nullptr);
    EXPECT_FALSE(isKnown);
    // The type is found even for a unit of the other device.
    EXPECT_EQ(phone.GetStringTypeOfAdUnit("tablet break"), "INTERSTITIAL");
    EXPECT_EQ(phone.GetStringTypeOfAdUnit("?"), "");
    EXPECT_THROW(AdUnitIDStore({k_units[0], k_units[0]}, false), std::invalid_argument);
}

TEST_F(AdUnitIDStoreTest, TestsStandInForAllUnitsOfTheirType) {
    AdUnitIDStore store = StoreOn(5, 600, 160, true);
    EXPECT_EQ(store.GetAdUnitInfo("Pause")->infoId, "TEST_INTERSTITIAL");
    EXPECT_EQ(store.GetAdUnitInfo("TEST_BANNER")->infoId, "TEST_BANNER");
    EXPECT_EQ(store.GetAllAdUnitIds(UNKOWN).size(), 3u);
    EXPECT_EQ(UnitFor(store, "Later"), "(none)") << "what is switched off has no test";

    // The custom list replaces the built-in tests as a whole, so "Bottom" has no unit until test
    // mode ends.
    store.SetCustomTestModeIdList({{MOBILE, "TEST_INTERSTITIAL", "mine", INTERSTITIAL}});
    EXPECT_EQ(UnitFor(store, "Pause"), "mine");
    EXPECT_EQ(UnitFor(store, "Bottom"), "(none)");
    store.SetTestMode(false);
    EXPECT_EQ(UnitFor(store, "Pause"), "phone break");
    // Turning test mode on again brings back the built-in tests, not the custom list.
    store.SetTestMode(true);
    EXPECT_NE(UnitFor(store, "Pause"), "mine");
}

}  // namespace
}  // namespace Quorlan::Framework
