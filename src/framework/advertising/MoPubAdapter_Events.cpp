/*
 * Turns the mediation service's answers into load state, analytics and events for listeners.
 * OnEvent finds the unit an answer belongs to and hands it to the handler of its kind, which
 * updates the state, may track the event and fires an AdEvent with a record of unit and network.
 * Load state is settled before listeners hear of it, so a callback may ask the adapter what is
 * loaded. A banner that loads or fails also releases the queue of banner commands.
 */
#include "framework/advertising/MoPubAdapter.h"
#include "framework/http/SceneAttachment.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

namespace {

/// The video's own screen needs a moment to go.
constexpr float k_secondsUntilReload = 1;

// Indexed by the value of AdEvent, so a new event needs its name at the same position:
// REWARDED_FAILED is 13 and finds the fourteenth entry.
constexpr const char* k_eventNames[] = {"INTERSTITIAL_LOADED",
                                        "INTERSTITIAL_SHOWN",
                                        "INTERSTITIAL_DISMISSED",
                                        "INTERSTITIAL_FAILED",
                                        "INTERSTITIAL_EXPIRED",
                                        "INTERSTITIAL_CLICKED",
                                        "BANNER_SHOWN",
                                        "BANNER_DISMISSED",
                                        "BANNER_FAILED",
                                        "BANNER_CLICKED",
                                        "REWARDED_LOADED",
                                        "REWARDED_SHOWN",
                                        "REWARDED_DISMISSED",
                                        "REWARDED_FAILED",
                                        "REWARDED_FAILED_TO_PLAY",
                                        "REWARDED_REWARD_RECEIVED",
                                        "REWARDED_EXPIRED",
                                        "REWARDED_CLICKED"};

}  // namespace

void MoPubAdapter::OnEvent(MediationEvent event, const MediationAd& ad) {
    const AdUnitInfo* found = m_adUnitIdStore.GetAdUnitInfoByAdUnitId(ad.adUnitId);
    // Somebody else's.
    if (!found) return;
    // A listener may change the tables.
    const AdUnitInfo unit = *found;
    // Relies on the order of MediationEvent: 0 to 4 are banners, 5 to 10 interstitials, the rest
    // rewarded videos. InterstitialFailed, 6, fails the first test and meets the second. A new
    // value has to stand within its group and needs its own case, or the handler's default would
    // take it for a click or an expiry.
    if (event <= MediationEvent::BannerCollapsed) {
        OnBannerEvent(event, unit, ad);
    } else if (event <= MediationEvent::InterstitialExpired) {
        OnInterstitialEvent(event, unit, ad);
    } else {
        OnRewardedVideoEvent(event, unit, ad);
    }
}

void MoPubAdapter::Track(const char* type, const AdUnitInfo& unit, const MediationAd& ad) const {
    m_adUtility.TrackAdEvent(type, unit.infoId, ad.networkName, ad.networkData);
}

void MoPubAdapter::TellListeners(AdEvent event, const AdEventData* record) {
    m_logWriter.Debug(std::string("Firing ") + k_eventNames[static_cast<std::size_t>(event)] + " event!");
    m_listeners.Fire(event, record);
}

void MoPubAdapter::Fire(AdEvent event, const AdUnitInfo& unit, const MediationAd& ad) {
    // Lives on the stack for the length of the call; a listener that wants to keep the data has to
    // copy it, not the pointer.
    const AdEventData record(unit, ad.networkName, ad.networkData);
    TellListeners(event, &record);
}

void MoPubAdapter::FireError(AdEvent event, const AdUnitInfo& unit, const MediationAd& ad) {
    AdErrorEventData record(unit, ad.networkName, ad.networkData);
    record.errorString = ad.error;
    TellListeners(event, &record);
}

// --- banners ---

void MoPubAdapter::UnlockBanner() {
    m_bannerLock = false;
    RunBannerCommands();
}

void MoPubAdapter::OnBannerLoaded(const AdUnitInfo& unit, const MediationAd& ad) {
    AdBannerShownEventData record(unit, ad.networkName, ad.networkData);
    record.width = ad.width;
    record.height = ad.height;
    // On a first load the queue is still locked here, so a HideBanner from a callback waits its
    // turn behind the pending show.
    TellListeners(AdEvent::BANNER_SHOWN, &record);
    UnlockBanner();
    // Has to follow UnlockBanner: on a first load the show queued by ShowBanner waits until then,
    // and m_bannerVisible is still false. Tested earlier, the banner would be taken for an
    // unwanted one and hidden.
    if (m_bannerVisible) return Track("impression", unit, ad);
    m_logWriter.Warning(
        "Banner tried to be loaded. Banner wanted to be remain hidden by the developer. So gonna hide "
        "again.");
    HideBanner();
}

void MoPubAdapter::OnBannerEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad) {
    switch (event) {
        case MediationEvent::BannerLoaded:
            return OnBannerLoaded(unit, ad);
        case MediationEvent::BannerFailed:
            m_logWriter.Warning("Banner failed to load!");
            FireError(AdEvent::BANNER_FAILED, unit, ad);
            // A failure releases the queue as well, or the commands behind the creation would wait
            // for good.
            return UnlockBanner();
        case MediationEvent::BannerCollapsed:
            // The adapter's own HideBanner fires no event; a collapse is what brings
            // BANNER_DISMISSED.
            return Fire(AdEvent::BANNER_DISMISSED, unit, ad);
        default:  // clicked, or expanded by a click
            Track("click", unit, ad);
            m_logWriter.Debug("Banner clicked for unit id: '" + unit.infoId +
                              "' with network name: " + ad.networkName);
            return Fire(AdEvent::BANNER_CLICKED, unit, ad);
    }
}

// --- interstitials ---

void MoPubAdapter::OnInterstitialEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad) {
    // The reference holds through the calls below, as inserting into a std::map leaves its other
    // elements in place.
    LoadState& state = m_interstitials[unit.infoId];
    const std::string& place = unit.infoId;
    switch (event) {
        case MediationEvent::InterstitialLoaded:
            m_logWriter.Debug("Interstitial of type '" + place + "' loaded and ready!");
            // Clears isLoading along with setting isLoaded, so that the next PrepareInterstitial
            // isn't skipped.
            state = {.isLoaded = true};
            return Fire(AdEvent::INTERSTITIAL_LOADED, unit, ad);
        case MediationEvent::InterstitialFailed:
            m_logWriter.Warning("Failed to load interstitial of type: " + place + " error: " + ad.error);
            state = {};
            return FireError(AdEvent::INTERSTITIAL_FAILED, unit, ad);
        case MediationEvent::InterstitialShown:
            Track("impression", unit, ad);
            return Fire(AdEvent::INTERSTITIAL_SHOWN, unit, ad);
        case MediationEvent::InterstitialExpired:
            m_logWriter.Warning("Interstitial of type: " + place + " expired!");
            state.isLoaded = false;
            // Loads again whatever reloadAfterDismiss was, and before listeners hear of it: a
            // PrepareInterstitial from a callback finds isLoading set and is skipped.
            PrepareInterstitial(place);
            return FireError(AdEvent::INTERSTITIAL_EXPIRED, unit, ad);
        case MediationEvent::InterstitialDismissed:
            m_logWriter.Debug("Interstitial of type " + place + " dismissed!");
            state.isLoaded = false;
            if (std::exchange(m_loadInterstitialOnDismissed, false)) PrepareInterstitial(place);
            return Fire(AdEvent::INTERSTITIAL_DISMISSED, unit, ad);
        default:  // clicked
            Track("click", unit, ad);
            m_logWriter.Debug("Interstitial of type " + place + " clicked!");
            return Fire(AdEvent::INTERSTITIAL_CLICKED, unit, ad);
    }
}

// --- rewarded videos ---

void MoPubAdapter::OnRewardedVideoEvent(MediationEvent event, const AdUnitInfo& unit, const MediationAd& ad) {
    LoadState& state = m_rewardedVideos[unit.infoId];
    const std::string video = "Rewarded video for unit id: '" + unit.infoId + "' ";
    switch (event) {
        case MediationEvent::RewardedVideoLoaded:
            m_logWriter.Debug(video + "loaded and ready!");
            state = {.isLoaded = true};
            return Fire(AdEvent::REWARDED_LOADED, unit, ad);
        case MediationEvent::RewardedVideoFailed:
            m_logWriter.Debug(video + "failed!");
            state = {};
            // A plain record without the error text, so a listener must not cast it to
            // AdErrorEventData. MayUseRewardedVideo also leads here, with no network name.
            return Fire(AdEvent::REWARDED_FAILED, unit, ad);
        case MediationEvent::RewardedVideoFailedToPlay:
            Track("failedToPlay", unit, ad);
            m_logWriter.Warning(video + "failed to play!");
            state = {};
            return Fire(AdEvent::REWARDED_FAILED_TO_PLAY, unit, ad);
        case MediationEvent::RewardedVideoShown:
            m_logWriter.Debug("Rewarded video shown for unit id: '" + ad.adUnitId + "'");
            Track("impression", unit, ad);
            return Fire(AdEvent::REWARDED_SHOWN, unit, ad);
        case MediationEvent::RewardedVideoReceivedReward: {
            m_logWriter.Debug(video + "returned a reward!");
            RewardReceivedEventData record(unit, ad.networkName, ad.networkData);
            record.currencyType = ad.currencyType;
            record.amount = ad.amount;
            return TellListeners(AdEvent::REWARDED_REWARD_RECEIVED, &record);
        }
        case MediationEvent::RewardedVideoClosed:
            m_logWriter.Debug(video + "closed!");
            state.isLoaded = false;
            Fire(AdEvent::REWARDED_DISMISSED, unit, ad);
            if (!m_loadRewardedVideoOnDismissed) return;
            // Listeners have been told by now, and the flag stays set until the coroutine has made
            // its request. The handle is kept so that Destroy can stop the wait.
            m_reload =
                SceneAttachment::AttachCoroutine("reload rewarded video", ReloadRewardedVideo(unit.infoId));
            return;
        default:  // expired
            Track("expire", unit, ad);
            m_logWriter.Debug("Rewarded of type: " + unit.infoId + " expired!");
            state.isLoaded = false;
            PrepareRewardedVideo(unit.infoId);
            return FireError(AdEvent::REWARDED_EXPIRED, unit, ad);
    }
}

// Takes infoId by value: the coroutine goes on after OnEvent has returned and its copy of the unit
// is gone, so a reference would dangle. PrepareRewardedVideo makes its usual checks after the
// wait, so a video that is already loading by then isn't requested twice.
Engine::Task MoPubAdapter::ReloadRewardedVideo(std::string infoId) {
    co_await Engine::Seconds(k_secondsUntilReload);
    PrepareRewardedVideo(infoId);
    m_loadRewardedVideoOnDismissed = false;
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
