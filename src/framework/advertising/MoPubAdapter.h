#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Task.h"
#include "framework/advertising/AdListeners.h"
#include "framework/advertising/AdUnitIDStore.h"
#include "framework/advertising/AdUtility.h"
#include "framework/advertising/IAdMediation.h"
#include "framework/advertising/IAdProvider.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// What a game shows advertisements of, and where.
struct AdConfig {
    std::vector<AdUnitInfo> adUnitIds;
    std::string defaultBannerInfoId;
    bool usingRewardedVideo = false;
    std::vector<std::string> interstitialsToPreload;
    std::vector<std::string> rewardedVideosToPreload;
    bool testMode = false;
    /// In test mode these stand in for the real ones; empty for the usual tests.
    std::vector<AdUnitInfo> customTestIdList;
};

/// Advertisements of many networks, through a mediation service: keeps track of what is loaded, and shows one
/// banner at a time.
class MoPubAdapter : public IAdProvider {
  public:
    /// The service has to outlive it.
    MoPubAdapter(IAdMediation& mediation, const AdConfig& config);
    ~MoPubAdapter() override { Destroy(); }

    void Awake() override;
    void Start() override;
    void Destroy() override;
    void RegisterProvider(IAnalyticsService* provider) override { m_adUtility.RegisterProvider(provider); }
    void SetExtraAnalyticParameters(std::shared_ptr<const AnalyticsParameters> parameters) {
        m_adUtility.SetExtraAnalyticParameters(std::move(parameters));
    }

    /// Off, there are neither banners nor interstitials.
    bool AdsEnabled = true;
    /// The place of the next banner.
    std::string ActiveBannerType;

    // --- test mode ---
    bool TestMode() const { return m_adUnitIdStore.GetTestMode(); }
    void SetTestMode(bool testMode) { m_adUnitIdStore.SetTestMode(testMode); }
    void SetCustomTestModeIdList(const std::vector<AdUnitInfo>& units) {
        m_adUnitIdStore.SetCustomTestModeIdList(units);
    }
    void RestoreTestModeIdList() { m_adUnitIdStore.RestoreTestModeIdList(); }
    /// The place whose unit is used: in test mode all places of a type share one.
    std::string GetAbsoluteInfoId(const std::string& infoId) const;

    // --- banners ---
    bool IsBannerShown() const override { return m_bannerVisible; }
    void ShowBanner() override;
    void HideBanner() override;
    void DestroyBanner();
    void SetBannerPosition(BannerPosition position) override;

    // --- interstitials ---
    void ShowInterstitial(const std::string& infoId, bool reloadAfterDismiss) override;
    void PrepareInterstitial(const std::string& infoId) override;
    void ResetInterstitial(const std::string& infoId);
    bool IsInterstitialLoaded(const std::string& infoId) const override;
    bool IsInterstitialLoading(const std::string& infoId) const override;
    bool CanShowInterstitial(const std::string& infoId) const override;

    // --- rewarded videos ---
    bool RewardedVideosInitialized() const { return m_rewardedVideosInitialized; }
    void EnableRewardedVideo() override;
    void PrepareRewardedVideo(const std::string& infoId) override;
    void ShowRewardedVideo(const std::string& infoId, bool reloadAfterDismiss) override;
    bool IsRewardedVideoLoaded(const std::string& infoId) const override;
    bool IsRewardedVideoLoading(const std::string& infoId) const override;
    bool CanShowRewardedVideo(const std::string& infoId) const override;

    void ResetListeners() override { m_listeners.Reset(); }
    /// Once is enough: the same again changes nothing.
    void AddListener(AdEvent event, const AdCallback& callback, bool singleFire) override;
    void RemoveListener(AdEvent event, const AdCallback& callback) override {
        m_listeners.Remove(event, callback);
    }

  private:
    struct LoadState {
        bool isLoaded = false;
        /// It may be loaded already: then another one is on its way.
        bool isLoading = false;
    };
    /// By absolute info id.
    using LoadStates = std::map<std::string, LoadState>;

    LoadState StateOf(const LoadStates& states, const std::string& infoId) const;
    /// None, with a warning for an unknown place, when nothing can show there.
    const AdUnitInfo* GetAdUnitInfo(const std::string& infoId) const;
    void LoadPlugins(AdType type, const char* name);
    /// Before they are enabled, whoever asks hears that it failed.
    bool MayUseRewardedVideo(const AdUnitInfo& unit);

    void RunBannerCommands();
    void CreateBannerNow();
    void SetBannerVisibleNow(bool isVisible);
    void DestroyBannerNow();

    // --- what the service tells: MoPubAdapter_Events.cpp ---
    void OnEvent(MediationEvent event, const MediationAd& ad);
    void OnBannerLoaded(const AdUnitInfo& unit, const MediationAd& ad);
    void OnBannerEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad);
    void OnInterstitialEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad);
    void OnRewardedVideoEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad);
    void Track(const char* type, const AdUnitInfo& unit, const MediationAd& ad) const;
    void TellListeners(AdEvent event, const AdEventData* record);
    void Fire(AdEvent event, const AdUnitInfo& unit, const MediationAd& ad);
    void FireError(AdEvent event, const AdUnitInfo& unit, const MediationAd& ad);
    void UnlockBanner();
    Engine::Task ReloadRewardedVideo(std::string infoId);

    IAdMediation& m_mediation;
    AdUtility m_adUtility;
    AdUnitIDStore m_adUnitIdStore;
    LogWriter m_logWriter;
    AdListeners m_listeners;

    bool m_bannerVisible = false;
    /// Created and not destroyed, though nothing may have come of it.
    bool m_bannerExists = false;
    /// The service is still busy with the last one: further commands wait.
    bool m_bannerLock = false;
    std::deque<std::function<void()>> m_bannerCommandQueue;
    BannerPosition m_bannerPosition = BannerPosition::TopCenter;

    LoadStates m_interstitials;
    std::vector<std::string> m_interstitialsToPreload;
    bool m_loadInterstitialOnDismissed = false;

    LoadStates m_rewardedVideos;
    std::vector<std::string> m_rewardedVideosToPreload;
    bool m_rewardedVideosEnabled = false;
    bool m_rewardedVideosInitialized = false;
    bool m_loadRewardedVideoOnDismissed = false;
    Engine::TaskHandle m_reload;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
