#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "framework/advertising/AdUnits.h"
#include "framework/events/Callback.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

/// What listeners hear, with the record that comes along. Placeholders send none.
enum class AdEvent : std::int32_t {
    INTERSTITIAL_LOADED,
    INTERSTITIAL_SHOWN,
    INTERSTITIAL_DISMISSED,
    INTERSTITIAL_FAILED,   // AdErrorEventData
    INTERSTITIAL_EXPIRED,  // AdErrorEventData
    INTERSTITIAL_CLICKED,
    BANNER_SHOWN,  // AdBannerShownEventData
    BANNER_DISMISSED,
    BANNER_FAILED,  // AdErrorEventData
    BANNER_CLICKED,
    REWARDED_LOADED,
    REWARDED_SHOWN,
    REWARDED_DISMISSED,
    REWARDED_FAILED,
    REWARDED_FAILED_TO_PLAY,
    REWARDED_REWARD_RECEIVED,  // RewardReceivedEventData
    REWARDED_EXPIRED,          // AdErrorEventData
    REWARDED_CLICKED,          // nobody sends it yet
};

enum class BannerPosition : std::int32_t {
    TopLeft,
    TopCenter,
    TopRight,
    Centered,
    BottomLeft,
    BottomCenter,
    BottomRight,
};

/// What a network tells beyond its name.
using AdNetworkData = std::map<std::string, std::string>;

struct AdEventData {
    AdEventData(AdUnitInfo unit, std::string network, AdNetworkData data)
        : adUnitInfo(std::move(unit)), networkName(std::move(network)), networkData(std::move(data)) {}
    virtual ~AdEventData() = default;

    AdUnitInfo adUnitInfo;
    /// That served the advertisement.
    std::string networkName;
    AdNetworkData networkData;
};

struct AdBannerShownEventData : AdEventData {
    using AdEventData::AdEventData;
    float width = 0;
    float height = 0;
};

struct AdErrorEventData : AdEventData {
    using AdEventData::AdEventData;
    std::string errorString;
};

struct RewardReceivedEventData : AdEventData {
    using AdEventData::AdEventData;
    std::string currencyType;
    float amount = 0;
};

using AdCallback = Callback<AdEvent, const AdEventData*>;

/// Banners, interstitials and rewarded videos, each asked for by the game's name of its place.
class IAdvertising {
  public:
    virtual ~IAdvertising() = default;

    virtual bool IsBannerShown() const = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    /// Of the next banner.
    virtual void SetBannerPosition(BannerPosition position) = 0;

    virtual void ShowInterstitial(const std::string& infoId, bool reloadAfterDismiss) = 0;
    virtual void PrepareInterstitial(const std::string& infoId) = 0;
    virtual bool IsInterstitialLoaded(const std::string& infoId) const = 0;
    virtual bool IsInterstitialLoading(const std::string& infoId) const = 0;
    virtual bool CanShowInterstitial(const std::string& infoId) const = 0;

    virtual void EnableRewardedVideo() = 0;
    virtual void PrepareRewardedVideo(const std::string& infoId) = 0;
    virtual void ShowRewardedVideo(const std::string& infoId, bool reloadAfterDismiss) = 0;
    virtual bool IsRewardedVideoLoaded(const std::string& infoId) const = 0;
    virtual bool IsRewardedVideoLoading(const std::string& infoId) const = 0;
    virtual bool CanShowRewardedVideo(const std::string& infoId) const = 0;

    virtual void ResetListeners() = 0;
    /// With `singleFire` it hears the next one only.
    virtual void AddListener(AdEvent event, const AdCallback& callback, bool singleFire) = 0;
    /// Only one that hears all.
    virtual void RemoveListener(AdEvent event, const AdCallback& callback) = 0;
};

}  // namespace Quorlan::Framework::inline Services::inline Advertising
