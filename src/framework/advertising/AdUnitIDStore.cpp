/*
 * Answers questions about ad units for the device at hand and leaves the choice of the unit to a
 * backend. The constructor creates the backend, fills its table and measures the screen; later
 * lookups reuse the device type found then. Changes of the test mode go straight to the backend
 * and need no new measurement.
 */
#include "framework/advertising/AdUnitIDStore.h"

#include <cmath>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/input/Input.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

namespace {

constexpr double k_tabletBannerWidth = 728;
constexpr float k_pointsPerInch = 160;

// Streams the parts from left to right, so text and numbers can be mixed.
template <class... Parts>
void DebugLog(const Parts&... parts) {
    std::ostringstream text;
    ((text << "[AdUnitIDStore] ") << ... << parts);
    Engine::Log::Info(text.str());
}

}  // namespace

AdUnitIDStore::AdUnitIDStore(const std::vector<AdUnitInfo>& adUnitIdInfoList, bool testMode)
    : m_backend(AdUnitIDStoreBackendFactory::Create(testMode)) {
    m_backend->SetAdUnitIdConfig(adUnitIdInfoList);
    DetectTablet();
}

void AdUnitIDStore::DetectTablet() {
    // 1200x1920 pixels at 320 dpi are 3.75x6 inches with a diagonal of about 7.1, a tablet if the
    // limit is 6. Its canvas is 600 points wide, too narrow for a banner of 728.
    m_isTablet = GetDeviceDiagonalSizeInInches() > m_backend->GetTabletDiagonalInchesLimitRatio();
    m_backend->SetScreenHasEnoughSpaceToShowBanner(!m_isTablet || GetCanvasWidth() >= k_tabletBannerWidth);
    DebugLog(m_isTablet ? "We are tablet!" : "We are not a tablet!");
}

float AdUnitIDStore::GetDeviceDiagonalSizeInInches() {
    const Engine::Vec2 screen = Engine::Input::ScreenSize();
    const float dpi = Engine::Input::DotsPerInch();
    const float diagonal = (screen / dpi).Length();
    DebugLog("Screen DPI: ", dpi, ", WxH: ", screen.x, "x", screen.y);
    DebugLog("Screen DP: Width: ", screen.x * k_pointsPerInch / dpi);
    DebugLog("Device diagonal inches: ", diagonal);
    DebugLog("Canvas Width: ", GetCanvasWidth());
    return diagonal;
}

double AdUnitIDStore::GetCanvasWidth() {
    // Pixels become points by 160 / dpi: 1200 pixels at 320 dpi are 600 points.
    return double{k_pointsPerInch / Engine::Input::DotsPerInch()} * double{Engine::Input::ScreenSize().x};
}

const AdUnitInfo* AdUnitIDStore::GetAdUnitInfo(const std::string& infoId, bool& foundMatch) const {
    foundMatch = false;
    // An empty name counts as unknown, and the backend isn't asked.
    return infoId.empty() ? nullptr : m_backend->GetAdUnitIdInfo(DeviceType(), infoId, foundMatch);
}

const AdUnitInfo* AdUnitIDStore::GetAdUnitInfo(const std::string& infoId) const {
    bool foundMatch = false;
    return GetAdUnitInfo(infoId, foundMatch);
}

std::vector<std::string> AdUnitIDStore::GetAllAdUnitIds(AdType adTypeFilter) const {
    std::vector<std::string> ids;
    // In test mode these are the test units, and on a narrow tablet phone banners are among them.
    for (const AdUnitInfo& unit : GetAllAdInfo(DeviceType())) {
        if (adTypeFilter == AdType::UNKOWN || unit.adType == adTypeFilter) ids.push_back(unit.adUnitId);
    }
    return ids;
}

// Searches the units of both device types, and the test units too while test mode is on.
std::string AdUnitIDStore::GetStringTypeOfAdUnit(const std::string& adUnitId) const {
    if (const AdUnitInfo* unit = GetAdUnitInfoByAdUnitId(adUnitId)) return NameOf(unit->adType);
    DebugLog("Cannot found AdUnitInfo of ad unit id: ", adUnitId);
    return "";
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
