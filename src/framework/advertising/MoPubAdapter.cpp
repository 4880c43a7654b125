/*
 * Passes the game's requests for banners, interstitials and rewarded videos on to the mediation
 * service, and remembers for each place what is loading or loaded. A request looks up its ad unit,
 * checks that state and hands the unit's id to the service; the answer comes back through the
 * listener set in Awake. Banner commands go through a queue, which stands still while a creation
 * is unanswered. Awake has to come before Start, as Start already sends requests whose answers
 * need the listener.
 */
#include "framework/advertising/MoPubAdapter.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

MoPubAdapter::MoPubAdapter(IAdMediation& mediation, const AdConfig& config)
    : ActiveBannerType(config.defaultBannerInfoId),
      m_mediation(mediation),
      m_adUnitIdStore(config.adUnitIds, config.testMode),
      m_logWriter(QLLogger::GetLogWriter("Quorlan.MoPub.Adapter")),
      m_interstitialsToPreload(config.interstitialsToPreload),
      m_rewardedVideosToPreload(config.rewardedVideosToPreload),
      m_rewardedVideosEnabled(config.usingRewardedVideo) {
    if (config.testMode && !config.customTestIdList.empty()) SetCustomTestModeIdList(config.customTestIdList);
}

void MoPubAdapter::Awake() {
    // Captures this, so the listener has to be taken away before the adapter goes; Destroy does
    // that, and the destructor calls it.
    m_mediation.SetListener([this](MediationEvent event, const MediationAd& ad) { OnEvent(event, ad); });
    ResetListeners();
    m_logWriter.Debug("MoPub Adapter awake!");
}

void MoPubAdapter::Start() {
    LoadPlugins(AdType::BANNER, "Banner");
    LoadPlugins(AdType::INTERSTITIAL, "Interstitial");
    LoadPlugins(AdType::REWARDED_VIDEO, "Rewarded Video");
    m_logWriter.Debug("MoPub Plugins loaded.");
    for (const std::string& infoId : m_interstitialsToPreload) PrepareInterstitial(infoId);
    if (m_rewardedVideosEnabled) {
        // Has to precede the preloads: without it MayUseRewardedVideo would turn them away and
        // report them as failed.
        EnableRewardedVideo();
        for (const std::string& infoId : m_rewardedVideosToPreload) PrepareRewardedVideo(infoId);
    }
    m_logWriter.Debug("MoPub Adapter initialized!");
}

void MoPubAdapter::Destroy() {
    m_mediation.SetListener(nullptr);
    // A reload may still be waiting and would otherwise call into this adapter afterwards.
    m_reload.Stop();
}

void MoPubAdapter::LoadPlugins(AdType type, const char* name) {
    const std::vector<std::string> ids = m_adUnitIdStore.GetAllAdUnitIds(type);
    if (ids.empty()) return;
    m_mediation.LoadPlugins(type, ids);
    m_logWriter.Debug(std::string("Loading ") + name + " Plugins with " + std::to_string(ids.size()) +
                      " ad unit id.");
}

const AdUnitInfo* MoPubAdapter::GetAdUnitInfo(const std::string& infoId) const {
    bool isKnown = false;
    const AdUnitInfo* unit = m_adUnitIdStore.GetAdUnitInfo(infoId, isKnown);
    // Null has two meanings: with isKnown set, the place is registered but has no unit to use, and
    // that gives no warning.
    if (!unit && !isKnown) {
        m_logWriter.Warning("This Info Id (" + infoId +
                            ") is not registered to AdUnitIDStore. Please check your code!");
    }
    return unit;
}

std::string MoPubAdapter::GetAbsoluteInfoId(const std::string& infoId) const {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    return unit ? unit->infoId : infoId;
}

MoPubAdapter::LoadState MoPubAdapter::StateOf(const LoadStates& states, const std::string& infoId) const {
    // Uses find, as operator[] would add an entry. A place without one reads as neither loaded nor
    // loading.
    const auto found = states.find(GetAbsoluteInfoId(infoId));
    return found == states.end() ? LoadState() : found->second;
}

void MoPubAdapter::AddListener(AdEvent event, const AdCallback& callback, bool singleFire) {
    if (!m_listeners.Has(event, callback, singleFire)) m_listeners.Add(event, callback, singleFire);
}

// --- banners ---

void MoPubAdapter::SetBannerPosition(BannerPosition position) {
    // A value past BottomRight, which is 6, becomes TopLeft: 7 does, for example. CreateBannerNow
    // reads the result, so a banner that already exists stays where it is.
    m_bannerPosition = position <= BannerPosition::BottomRight ? position : BannerPosition::TopLeft;
}

void MoPubAdapter::ShowBanner() {
    if (!AdsEnabled) return;
    // With no banner yet, the creation locks the queue and the second command waits for the
    // service's answer. With one that exists, the creation is refused without a lock and the
    // second command runs at once, which is how a hidden banner comes back.
    m_bannerCommandQueue.push_back([this] { CreateBannerNow(); });
    m_bannerCommandQueue.push_back([this] { SetBannerVisibleNow(true); });
    RunBannerCommands();
}

void MoPubAdapter::HideBanner() {
    m_bannerCommandQueue.push_back([this] { SetBannerVisibleNow(false); });
    RunBannerCommands();
}

// Hides first, so that m_bannerVisible is false once the banner is gone. During a creation both
// commands wait for the answer.
void MoPubAdapter::DestroyBanner() {
    m_bannerCommandQueue.push_back([this] { SetBannerVisibleNow(false); });
    m_bannerCommandQueue.push_back([this] { DestroyBannerNow(); });
    RunBannerCommands();
}

void MoPubAdapter::RunBannerCommands() {
    while (!m_bannerCommandQueue.empty() && !m_bannerLock) {
        // Taken off the queue before it runs, because a command can lead back here: if the service
        // answers CreateBanner at once, UnlockBanner calls this method again, and a command still
        // in front would run twice. The lock is tested anew each round, so a creation holds back
        // what is queued behind it.
        const std::function<void()> command = std::move(m_bannerCommandQueue.front());
        m_bannerCommandQueue.pop_front();
        command();
    }
}

void MoPubAdapter::CreateBannerNow() {
    if (ActiveBannerType.empty()) {
        m_logWriter.Critical(
            "Trying to display a banner without setting the banner type! Please set "
            "MoPubAdapter.ActiveBannerType to the banner unit ID you wish to use!");
        return;
    }
    const AdUnitInfo* unit = GetAdUnitInfo(ActiveBannerType);
    if (!unit) return;
    if (m_bannerExists) {
        m_logWriter.Warning("Trying to create a banner when one already exists! Ignoring request...");
        return;
    }
    // First, as the service may answer at once.
    m_bannerExists = m_bannerLock = true;
    m_mediation.CreateBanner(unit->adUnitId, m_bannerPosition);
}

void MoPubAdapter::SetBannerVisibleNow(bool isVisible) {
    const AdUnitInfo* unit = GetAdUnitInfo(ActiveBannerType);
    if (!unit) return;
    // Records what the game wants, not what the service did; OnBannerLoaded goes by it.
    m_bannerVisible = isVisible;
    m_mediation.ShowBanner(unit->adUnitId, isVisible);
}

void MoPubAdapter::DestroyBannerNow() {
    const AdUnitInfo* unit = GetAdUnitInfo(ActiveBannerType);
    if (!unit) return;
    m_mediation.DestroyBanner(unit->adUnitId);
    m_bannerExists = false;
}

// --- interstitials ---

void MoPubAdapter::PrepareInterstitial(const std::string& infoId) {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    if (!unit) return;
    // Keyed by the unit's own infoId rather than the one passed in, so places that share a unit in
    // test mode share one state.
    LoadState& state = m_interstitials[unit->infoId];
    if (state.isLoading) {
        m_logWriter.Debug("Already loading interstitial for type: " + unit->infoId +
                          ", skipping prepare request...");
        return;
    }
    m_logWriter.Debug("Loading interstitial: " + unit->infoId);
    // isLoaded stays as it is, so an interstitial that is already there can be shown while the
    // next one loads.
    state.isLoading = true;
    m_mediation.RequestInterstitial(unit->adUnitId);
}

// When nothing is loaded, this becomes a request to load, and the caller has to ask again later.
// When one is loaded but AdsEnabled is off, nothing happens and nothing is logged.
// reloadAfterDismiss is remembered only if the interstitial is passed on for showing.
void MoPubAdapter::ShowInterstitial(const std::string& infoId, bool reloadAfterDismiss) {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    if (!unit) return;
    if (!m_interstitials[unit->infoId].isLoaded) {
        m_logWriter.Warning("Can't show interstitial of type " + unit->infoId +
                            " as it hasn't been loaded yet, retrying the load...");
        PrepareInterstitial(unit->infoId);
    } else if (AdsEnabled) {
        m_logWriter.Debug("Showing interstital of type: " + unit->infoId);
        m_loadInterstitialOnDismissed = reloadAfterDismiss;
        m_mediation.ShowInterstitial(unit->adUnitId);
    }
}

void MoPubAdapter::ResetInterstitial(const std::string& infoId) {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    if (!unit || m_interstitials[unit->infoId].isLoading) return;
    m_interstitials[unit->infoId].isLoaded = false;
    // One flag serves all interstitials, and exchange clears it while reading, so one show leads
    // to at most one such reload.
    if (std::exchange(m_loadInterstitialOnDismissed, false)) PrepareInterstitial(unit->infoId);
}

bool MoPubAdapter::IsInterstitialLoaded(const std::string& infoId) const {
    return StateOf(m_interstitials, infoId).isLoaded;
}
bool MoPubAdapter::IsInterstitialLoading(const std::string& infoId) const {
    return StateOf(m_interstitials, infoId).isLoading;
}
bool MoPubAdapter::CanShowInterstitial(const std::string& infoId) const {
    return AdsEnabled && IsInterstitialLoaded(infoId);
}

// --- rewarded videos ---

void MoPubAdapter::EnableRewardedVideo() {
    if (m_rewardedVideosInitialized) {
        m_logWriter.Debug("Rewarded videos already enabled!");
        return;
    }
    m_logWriter.Debug("Rewarded videos enabled!");
    m_mediation.InitializeRewardedVideo();
    m_rewardedVideosInitialized = true;
}

bool MoPubAdapter::MayUseRewardedVideo(const AdUnitInfo& unit) {
    if (m_rewardedVideosInitialized) return true;
    m_logWriter.Warning("Can't perform rewarded operations when rewarded videos aren't initialized!");
    // Reports the refusal as if the service had sent it: the place's state is cleared and
    // listeners hear REWARDED_FAILED before this returns.
    OnRewardedVideoEvent(MediationEvent::RewardedVideoFailed, unit, {.adUnitId = unit.adUnitId});
    return false;
}

void MoPubAdapter::PrepareRewardedVideo(const std::string& infoId) {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    if (!unit || !MayUseRewardedVideo(*unit)) return;
    LoadState& state = m_rewardedVideos[unit->infoId];
    if (state.isLoading) {
        m_logWriter.Debug("Already loading rewarded video for ad unit: " + unit->infoId +
                          "! Skipping prepare request...");
        return;
    }
    m_logWriter.Debug("Preparing rewarded video: '" + unit->infoId + "'!");
    state.isLoading = true;
    m_mediation.RequestRewardedVideo(unit->adUnitId);
}

void MoPubAdapter::ShowRewardedVideo(const std::string& infoId, bool reloadAfterDismiss) {
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    if (!unit || !MayUseRewardedVideo(*unit)) return;
    if (!m_rewardedVideos[unit->infoId].isLoaded) {
        m_logWriter.Warning("[MoPubAdapter] Can't show rewarded of type " + unit->infoId +
                            " as it hasn't been loaded yet, retrying the load...");
        PrepareRewardedVideo(unit->infoId);
        return;
    }
    m_logWriter.Debug("Showing rewarded video: '" + unit->infoId + "'!");
    m_loadRewardedVideoOnDismissed = reloadAfterDismiss;
    m_mediation.ShowRewardedVideo(unit->adUnitId);
}

bool MoPubAdapter::IsRewardedVideoLoaded(const std::string& infoId) const {
    return StateOf(m_rewardedVideos, infoId).isLoaded;
}
bool MoPubAdapter::IsRewardedVideoLoading(const std::string& infoId) const {
    return StateOf(m_rewardedVideos, infoId).isLoading;
}
bool MoPubAdapter::CanShowRewardedVideo(const std::string& infoId) const {
    if (!m_rewardedVideosInitialized) return false;
    const AdUnitInfo* unit = GetAdUnitInfo(infoId);
    // Asks the service instead of the kept state, so the answer may differ from the isLoaded that
    // ShowRewardedVideo goes by.
    return unit && m_mediation.HasRewardedVideo(unit->adUnitId);
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
