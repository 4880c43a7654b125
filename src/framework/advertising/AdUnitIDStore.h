#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/advertising/AdUnitIDStoreBackend.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// The units for this device. Whether it is a tablet, and whether a tablet's banner fits on its screen, is
/// decided once.
class AdUnitIDStore {
  public:
    AdUnitIDStore(const std::vector<AdUnitInfo>& adUnitIdInfoList, bool testMode);

    bool GetTestMode() const { return m_backend->GetTestMode(); }
    void SetTestMode(bool testMode) { m_backend->SetTestMode(testMode); }
    void SetCustomTestModeIdList(const std::vector<AdUnitInfo>& units) {
        m_backend->SetCustomTestModeIdList(units);
    }
    void RestoreTestModeIdList() { m_backend->RestoreTestModeIdList(); }

    /// None when the place is unknown, or switched off; `foundMatch` tells which.
    const AdUnitInfo* GetAdUnitInfo(const std::string& infoId, bool& foundMatch) const;
    const AdUnitInfo* GetAdUnitInfo(const std::string& infoId) const;
    const AdUnitInfo* GetAdUnitInfoByAdUnitId(const std::string& adUnitId) const {
        return m_backend->GetAdUnitInfoByAdUnitId(adUnitId);
    }
    std::vector<AdUnitInfo> GetAllAdInfo(AdDeviceType deviceType) const {
        return m_backend->GetAllAdInfo(deviceType);
    }
    /// Of this device. `UNKOWN` gives all types.
    std::vector<std::string> GetAllAdUnitIds(AdType adTypeFilter) const;
    /// Empty, and logged, for an unknown one.
    std::string GetStringTypeOfAdUnit(const std::string& adUnitId) const;

    static float GetDeviceDiagonalSizeInInches();
    /// The screen's width in points of 1/160 inch.
    static double GetCanvasWidth();

  private:
    void DetectTablet();
    AdDeviceType DeviceType() const { return m_isTablet ? AdDeviceType::TABLET : AdDeviceType::MOBILE; }

    bool m_isTablet = false;
    std::unique_ptr<AdUnitIDStoreBackendAbstract> m_backend;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
