#pragma once

#include "framework/advertising/IAdProvider.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// For devices without advertisements: nothing ever shows, and nobody hears anything.
class DummyAndroidAdAdapter : public IAdProvider {
  public:
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}
    void RegisterProvider(IAnalyticsService* /*provider*/) override {}

    bool IsBannerShown() const override { return false; }
    void ShowBanner() override {}
    void HideBanner() override {}
    void SetBannerPosition(BannerPosition /*position*/) override {}

    void ShowInterstitial(const std::string& /*infoId*/, bool /*reloadAfterDismiss*/) override {}
    void PrepareInterstitial(const std::string& /*infoId*/) override {}
    bool IsInterstitialLoaded(const std::string& /*infoId*/) const override { return false; }
    bool IsInterstitialLoading(const std::string& /*infoId*/) const override { return false; }
    bool CanShowInterstitial(const std::string& /*infoId*/) const override { return false; }

    void EnableRewardedVideo() override {}
    void PrepareRewardedVideo(const std::string& /*infoId*/) override {}
    void ShowRewardedVideo(const std::string& /*infoId*/, bool /*reloadAfterDismiss*/) override {}
    bool IsRewardedVideoLoaded(const std::string& /*infoId*/) const override { return false; }
    bool IsRewardedVideoLoading(const std::string& /*infoId*/) const override { return false; }
    bool CanShowRewardedVideo(const std::string& /*infoId*/) const override { return false; }

    void ResetListeners() override {}
    void AddListener(AdEvent /*event*/, const AdCallback& /*callback*/, bool /*singleFire*/) override {}
    void RemoveListener(AdEvent /*event*/, const AdCallback& /*callback*/) override {}
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
