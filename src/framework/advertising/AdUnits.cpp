/*
 * Holds ad units in a deque and searches it from the front, by device and place or by the
 * service's id. Add uses the first search to keep each place unique per device. The service's ids
 * aren't checked for duplicates, so the unit added first wins.
 */
#include "framework/advertising/AdUnits.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

namespace Quorlan::Framework::inline Services::inline Advertising {

const char* NameOf(AdType type) {
    // Indexed by the enum's value, so the order has to match AdType, and a new type needs its name
    // here.
    static constexpr const char* k_names[] = {"UNKOWN", "BANNER", "INTERSTITIAL", "REWARDED_VIDEO"};
    return k_names[static_cast<std::size_t>(type)];
}

void AdUnitIDStoreStack::Add(const AdUnitInfo& unit) {
    if (GetAdUnitInfo(unit.deviceType, unit.infoId)) {
        throw std::invalid_argument("The place for advertisements \"" + unit.infoId +
                                    "\" is there twice for " +
                                    (unit.deviceType == AdDeviceType::TABLET ? "tablets." : "phones."));
    }
    // push_back on a deque moves no elements, so pointers from earlier lookups stay valid.
    m_units.push_back(unit);
}

const AdUnitInfo* AdUnitIDStoreStack::GetAdUnitInfo(AdDeviceType deviceType, std::string_view infoId) const {
    const auto found = std::ranges::find_if(m_units, [deviceType, infoId](const AdUnitInfo& unit) {
        return unit.deviceType == deviceType && unit.infoId == infoId;
    });
    return found == m_units.end() ? nullptr : &*found;
}

const AdUnitInfo* AdUnitIDStoreStack::GetAdUnitInfoByAdUnitId(std::string_view adUnitId) const {
    // An empty id would match the first place that is switched off, so the backend turns it away
    // beforehand.
    const auto found = std::ranges::find(m_units, adUnitId, &AdUnitInfo::adUnitId);
    return found == m_units.end() ? nullptr : &*found;
}

std::vector<AdUnitInfo> TestAdConfig::IDs() {
    using enum AdDeviceType;
    using enum AdType;
    // BANNER and INTERSTITIAL are also names in AdType, so both uses are qualified.
    return {{MOBILE, TestAdConfig::BANNER, "00000000000000000000000000000a01", AdType::BANNER},
            {MOBILE, TestAdConfig::INTERSTITIAL, "00000000000000000000000000000a02", AdType::INTERSTITIAL},
            {MOBILE, REWARDED_VID, "00000000000000000000000000000a03", REWARDED_VIDEO},
            {TABLET, TestAdConfig::BANNER, "00000000000000000000000000000b01", AdType::BANNER},
            {TABLET, TestAdConfig::INTERSTITIAL, "00000000000000000000000000000b02", AdType::INTERSTITIAL},
            {TABLET, REWARDED_VID, "00000000000000000000000000000b03", REWARDED_VIDEO}};
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
