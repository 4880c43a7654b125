#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/advertising/AdUnits.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// Chooses the unit for a place. In test mode units of a second table stand in for the real ones.
class AdUnitIDStoreBackendAbstract {
  public:
    virtual ~AdUnitIDStoreBackendAbstract() = default;

    void SetAdUnitIdConfig(const std::vector<AdUnitInfo>& units);
    bool GetTestMode() const { return m_testAdUnitIdStack.has_value(); }
    void SetTestMode(bool testMode);
    /// Both switch the test mode on.
    void SetCustomTestModeIdList(const std::vector<AdUnitInfo>& units);
    void RestoreTestModeIdList();
    void SetScreenHasEnoughSpaceToShowBanner(bool hasSpace);

    /// A screen with a longer diagonal is a tablet's.
    virtual float GetTabletDiagonalInchesLimitRatio() const = 0;
    /// None when the place is unknown, or switched off; `foundMatch` tells which.
    const AdUnitInfo* GetAdUnitIdInfo(AdDeviceType deviceType, const std::string& infoId,
                                      bool& foundMatch) const;
    /// The real ones come first.
    const AdUnitInfo* GetAdUnitInfoByAdUnitId(const std::string& adUnitId) const;
    /// Without those that are switched off.
    std::vector<AdUnitInfo> GetAllAdInfo(AdDeviceType deviceType) const;

  protected:
    virtual const char* TAG() const { return "[AdUnitIDStoreBackendAbstract]"; }

  private:
    static AdUnitIDStoreStack MakeStack(const std::vector<AdUnitInfo>& units);
    const AdUnitInfo* TestUnitFor(const AdUnitInfo& unit, AdDeviceType deviceType) const;
    void DebugLog(const std::string& text) const;

    AdUnitIDStoreStack m_adUnitIdStack;
    /// Only in test mode.
    std::optional<AdUnitIDStoreStack> m_testAdUnitIdStack;
    bool m_screenHasEnoughSpaceToShowBanner = true;
};

class AdUnitIDStoreBackendAndroid : public AdUnitIDStoreBackendAbstract {
  public:
    float GetTabletDiagonalInchesLimitRatio() const override { return tabletDiagonalInchesLimit; }

  protected:
    const char* TAG() const override { return "[AdUnitIDStoreBackendAndroid]"; }

  private:
    static constexpr float tabletDiagonalInchesLimit = 6;
};

namespace AdUnitIDStoreBackendFactory {

inline std::unique_ptr<AdUnitIDStoreBackendAbstract> Create(bool testMode) {
    auto backend = std::make_unique<AdUnitIDStoreBackendAndroid>();
    backend->SetTestMode(testMode);
    return backend;
}

}  // namespace AdUnitIDStoreBackendFactory

}  // namespace Quorlan::Framework::inline Services::inline Advertising
