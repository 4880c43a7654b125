/*
 * Picks the ad unit for a place, taking account of switched-off places, narrow tablet screens and
 * test mode. A lookup starts with the configured table, may fall back from a tablet's banner to
 * the phone's, and in test mode exchanges the result for the test unit of the same type. Test mode
 * is on exactly while the test table exists, so there is no separate flag to keep in step. Banners
 * count as fitting until the owner reports otherwise.
 */
#include "framework/advertising/AdUnitIDStoreBackend.h"

#include "engine/core/Log.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

namespace {

std::string TextOf(bool value) {
    return value ? "True" : "False";
}

/// None for a type that has no test.
const char* TestInfoIdFor(AdType type) {
    switch (type) {
        case AdType::REWARDED_VIDEO:
            return TestAdConfig::REWARDED_VID;
        case AdType::INTERSTITIAL:
            return TestAdConfig::INTERSTITIAL;
        case AdType::BANNER:
            return TestAdConfig::BANNER;
        // Listed instead of a default, so that the compiler can warn when a new type has no case.
        case AdType::UNKOWN:
            break;
    }
    return nullptr;
}

}  // namespace

void AdUnitIDStoreBackendAbstract::DebugLog(const std::string& text) const {
    Engine::Log::Info(std::string(TAG()) + " " + text);
}

// Builds the whole table before the caller assigns it, so a duplicate place throws while the old
// table is still intact.
AdUnitIDStoreStack AdUnitIDStoreBackendAbstract::MakeStack(const std::vector<AdUnitInfo>& units) {
    AdUnitIDStoreStack stack;
    for (const AdUnitInfo& unit : units) stack.Add(unit);
    return stack;
}

// Adds to the table and doesn't replace it: a place that the device already has throws, and the
// units before it stay added.
void AdUnitIDStoreBackendAbstract::SetAdUnitIdConfig(const std::vector<AdUnitInfo>& units) {
    for (const AdUnitInfo& unit : units) m_adUnitIdStack.Add(unit);
}

void AdUnitIDStoreBackendAbstract::SetTestMode(bool testMode) {
    // Asking again for the current mode keeps a custom test list. A real change drops or builds
    // the test table, and dropping it ends the pointers to its units.
    if (testMode == GetTestMode()) return;
    DebugLog("Test Mode Value Has Changed: " + TextOf(testMode));
    m_testAdUnitIdStack.reset();
    if (testMode) m_testAdUnitIdStack = MakeStack(TestAdConfig::IDs());
}

void AdUnitIDStoreBackendAbstract::SetCustomTestModeIdList(const std::vector<AdUnitInfo>& units) {
    SetTestMode(true);
    DebugLog("Setting custom test mode id list.");
    m_testAdUnitIdStack = MakeStack(units);
}

void AdUnitIDStoreBackendAbstract::RestoreTestModeIdList() {
    // Switching the mode on already loads the built-in list.
    if (!GetTestMode()) return SetTestMode(true);
    DebugLog("Restoring actual test mode id list.");
    m_testAdUnitIdStack = MakeStack(TestAdConfig::IDs());
}

void AdUnitIDStoreBackendAbstract::SetScreenHasEnoughSpaceToShowBanner(bool hasSpace) {
    if (hasSpace == m_screenHasEnoughSpaceToShowBanner) return;
    m_screenHasEnoughSpaceToShowBanner = hasSpace;
    DebugLog("Screen Has Enough Space To Show Banner Value Has Changed: " + TextOf(hasSpace));
}

const AdUnitInfo* AdUnitIDStoreBackendAbstract::GetAdUnitIdInfo(AdDeviceType deviceType,
                                                                const std::string& infoId,
                                                                bool& foundMatch) const {
    const AdUnitInfo* unit = m_adUnitIdStack.GetAdUnitInfo(deviceType, infoId);
    // Tells of the first search alone. It stays true when the unit is switched off or a phone
    // banner is lacking, and is false when only the test table knows the place.
    foundMatch = unit != nullptr;
    // A tablet banner that is switched off doesn't count as too wide, so the phone's unit can't
    // bring it back.
    const bool isTooWide = unit && deviceType == AdDeviceType::TABLET && unit->adType == AdType::BANNER &&
                           unit->IsOn() && !m_screenHasEnoughSpaceToShowBanner;
    if (isTooWide) {
        // The test unit is then looked up for phones as well, so its banner fits too.
        deviceType = AdDeviceType::MOBILE;
        unit = m_adUnitIdStack.GetAdUnitInfo(deviceType, infoId);
        if (!unit) return nullptr;
        DebugLog(
            "[Fallback] Replacing Tablet Unit ID with Mobile Unit ID, because we don't have enough space to "
            "show banner. Replaced AdUnitID: " +
            unit->adUnitId);
    }
    if (unit && !unit->IsOn()) return nullptr;
    if (!GetTestMode()) return unit;
    // Lets a test place such as "TEST_BANNER" be asked for by its own name.
    if (!unit) unit = m_testAdUnitIdStack->GetAdUnitInfo(deviceType, infoId);
    return unit ? TestUnitFor(*unit, deviceType) : nullptr;
}

const AdUnitInfo* AdUnitIDStoreBackendAbstract::TestUnitFor(const AdUnitInfo& unit,
                                                            AdDeviceType deviceType) const {
    // The type decides, not the place: any banner becomes "TEST_BANNER". A custom list therefore
    // has to use these fixed names, or the result is null.
    const char* infoId = TestInfoIdFor(unit.adType);
    if (!infoId) return nullptr;
    const AdUnitInfo* test = m_testAdUnitIdStack->GetAdUnitInfo(deviceType, infoId);
    DebugLog("[TestMode] We are replacing current ad unit " + unit.infoId + " (" + unit.adUnitId + ") with " +
             infoId + " (" + (test ? test->adUnitId : "") + ")");
    return test;
}

const AdUnitInfo* AdUnitIDStoreBackendAbstract::GetAdUnitInfoByAdUnitId(const std::string& adUnitId) const {
    if (adUnitId.empty()) return nullptr;
    const AdUnitInfo* unit = m_adUnitIdStack.GetAdUnitInfoByAdUnitId(adUnitId);
    // The condition is (unit || !GetTestMode()), so the test table is read only when it exists.
    return unit || !GetTestMode() ? unit : m_testAdUnitIdStack->GetAdUnitInfoByAdUnitId(adUnitId);
}

// Returns copies, which outlive a change of the test mode. On a narrow tablet, a tablet banner, a
// tablet interstitial and a phone banner, all switched on, give the interstitial and then the
// phone banner.
std::vector<AdUnitInfo> AdUnitIDStoreBackendAbstract::GetAllAdInfo(AdDeviceType deviceType) const {
    const auto& all = (GetTestMode() ? *m_testAdUnitIdStack : m_adUnitIdStack).GetAllAdUnitInfo();
    const bool isShort = deviceType == AdDeviceType::TABLET && !m_screenHasEnoughSpaceToShowBanner;
    std::vector<AdUnitInfo> units;
    const auto add = [&](AdDeviceType device, const auto& isWanted) {
        for (const AdUnitInfo& unit : all) {
            if (unit.deviceType == device && unit.IsOn() && isWanted(unit)) units.push_back(unit);
        }
    };
    add(deviceType, [isShort](const AdUnitInfo& unit) { return !isShort || unit.adType != AdType::BANNER; });
    // Phone banners fit in.
    if (isShort)
        add(AdDeviceType::MOBILE, [](const AdUnitInfo& unit) { return unit.adType == AdType::BANNER; });
    return units;
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
