#pragma once

#include "framework/advertising/AdListeners.h"
#include "framework/advertising/IAdProvider.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// For the editor: everything is there at once, and only the log tells of it. Listeners hear what they would
/// hear of a real advertisement that was watched to its end.
class DummyAdAdapter : public IAdProvider {
  public:
    void Awake() override {}
    void Start() override { ResetListeners(); }
    void Destroy() override {}
    void RegisterProvider(IAnalyticsService* provider) override;

    bool IsBannerShown() const override { return true; }
    void ShowBanner() override;
    void HideBanner() override;
    void SetBannerPosition(BannerPosition position) override;

    void ShowInterstitial(const std::string& infoId, bool reloadAfterDismiss) override;
    void PrepareInterstitial(const std::string& infoId) override;
    bool IsInterstitialLoaded(const std::string& /*infoId*/) const override { return true; }
    bool IsInterstitialLoading(const std::string& /*infoId*/) const override { return false; }
    bool CanShowInterstitial(const std::string& /*infoId*/) const override { return true; }

    void EnableRewardedVideo() override;
    void PrepareRewardedVideo(const std::string& infoId) override;
    void ShowRewardedVideo(const std::string& infoId, bool reloadAfterDismiss) override;
    bool IsRewardedVideoLoaded(const std::string& /*infoId*/) const override { return true; }
    bool IsRewardedVideoLoading(const std::string& /*infoId*/) const override { return false; }
    bool CanShowRewardedVideo(const std::string& /*infoId*/) const override { return true; }

    void ResetListeners() override { m_listeners.Reset(); }
    void AddListener(AdEvent event, const AdCallback& callback, bool singleFire) override {
        m_listeners.Add(event, callback, singleFire);
    }
    void RemoveListener(AdEvent event, const AdCallback& callback) override {
        m_listeners.Remove(event, callback);
    }

  private:
    AdListeners m_listeners;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
