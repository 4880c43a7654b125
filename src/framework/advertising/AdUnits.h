#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

/// Places for advertisements, as the game names them and as the service that fills them does.
namespace Quorlan::Framework::inline Services::inline Advertising {

enum class AdDeviceType : std::int32_t { MOBILE, TABLET };
enum class AdType : std::int32_t { UNKOWN, BANNER, INTERSTITIAL, REWARDED_VIDEO };
const char* NameOf(AdType type);

struct AdUnitInfo {
    AdDeviceType deviceType = AdDeviceType::MOBILE;
    /// The game's name of the place.
    std::string infoId;
    /// The service's. Empty switches the place off.
    std::string adUnitId;
    AdType adType = AdType::UNKOWN;

    bool IsOn() const { return !adUnitId.empty(); }
    bool operator==(const AdUnitInfo&) const = default;
};

/// In the order in which they were added. A device has each place once.
class AdUnitIDStoreStack {
  public:
    /// Throws std::invalid_argument for a place that the device has already.
    void Add(const AdUnitInfo& unit);
    /// None when there is none.
    const AdUnitInfo* GetAdUnitInfo(AdDeviceType deviceType, std::string_view infoId) const;
    const AdUnitInfo* GetAdUnitInfoByAdUnitId(std::string_view adUnitId) const;
    const std::deque<AdUnitInfo>& GetAllAdUnitInfo() const { return m_units; }

  private:
    /// What was handed out stays where it is.
    std::deque<AdUnitInfo> m_units;
};

/// Places that only show test advertisements, one for each type and device.
namespace TestAdConfig {

inline constexpr const char* BANNER = "TEST_BANNER";
inline constexpr const char* INTERSTITIAL = "TEST_INTERSTITIAL";
inline constexpr const char* REWARDED_VID = "TEST_REWARDED_VID";

std::vector<AdUnitInfo> IDs();

}  // namespace TestAdConfig

}  // namespace Quorlan::Framework::inline Services::inline Advertising
