#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/advertising/IAdvertising.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

enum class MediationEvent {
    BannerLoaded,
    BannerFailed,
    BannerClicked,
    BannerExpanded,
    BannerCollapsed,
    InterstitialLoaded,
    InterstitialFailed,
    InterstitialShown,
    InterstitialClicked,
    InterstitialDismissed,
    InterstitialExpired,
    RewardedVideoLoaded,
    RewardedVideoFailed,
    RewardedVideoShown,
    RewardedVideoFailedToPlay,
    RewardedVideoReceivedReward,
    RewardedVideoClosed,
    RewardedVideoExpired,
};

/// What the service tells of an advertisement, as far as it concerns the event.
struct MediationAd {
    std::string adUnitId;
    std::string networkName;
    AdNetworkData networkData;
    float width = 0;
    float height = 0;
    std::string error;
    std::string currencyType;
    float amount = 0;
};

/// The service that finds a network for each advertisement. Answers come later, on the main thread.
class IAdMediation {
  public:
    using Listener = std::function<void(MediationEvent event, const MediationAd& ad)>;

    virtual ~IAdMediation() = default;
    /// Hears everything; null ends it.
    virtual void SetListener(Listener listener) = 0;
    virtual void LoadPlugins(AdType type, const std::vector<std::string>& adUnitIds) = 0;

    virtual void RequestInterstitial(const std::string& adUnitId) = 0;
    virtual void ShowInterstitial(const std::string& adUnitId) = 0;

    virtual void InitializeRewardedVideo() = 0;
    virtual void RequestRewardedVideo(const std::string& adUnitId) = 0;
    virtual bool HasRewardedVideo(const std::string& adUnitId) const = 0;
    virtual void ShowRewardedVideo(const std::string& adUnitId) = 0;

    virtual void CreateBanner(const std::string& adUnitId, BannerPosition position) = 0;
    virtual void ShowBanner(const std::string& adUnitId, bool isShown) = 0;
    virtual void DestroyBanner(const std::string& adUnitId) = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
