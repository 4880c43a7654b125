/*
 * Answers advertisement requests with a log line and, in several cases, fires the matching events
 * through m_listeners before the call returns. No request is remembered, so nothing has to be
 * prepared before it is shown. The events go out without a record, so a listener shared with a
 * real adapter has to manage without one.
 */
#include "framework/advertising/DummyAdAdapter.h"

#include "engine/core/Log.h"

namespace Quorlan::Framework::inline Services::inline Advertising {

namespace {

// Indexed by the value of BannerPosition, so both must keep the same order: BottomLeft is 4 and
// finds the fifth name.
constexpr const char* k_positions[] = {"TopLeft",    "TopCenter",    "TopRight",   "Centered",
                                       "BottomLeft", "BottomCenter", "BottomRight"};

void Log(const std::string& text) {
    Engine::Log::Info("[DummyAdAdapter] " + text);
}

}  // namespace

void DummyAdAdapter::RegisterProvider(IAnalyticsService* /*provider*/) {
    Log("Analytics disabled for editor!");
}

void DummyAdAdapter::ShowBanner() {
    Log("Showing banner");
    m_listeners.Fire(AdEvent::BANNER_SHOWN);
}

void DummyAdAdapter::HideBanner() {
    Log("Hiding banner");
    m_listeners.Fire(AdEvent::BANNER_DISMISSED);
}

void DummyAdAdapter::SetBannerPosition(BannerPosition position) {
    Log(std::string("Banner position is set to: ") + k_positions[static_cast<std::size_t>(position)]);
}

void DummyAdAdapter::ShowInterstitial(const std::string& infoId, bool /*reloadAfterDismiss*/) {
    Log("Showing interstitial of type: " + infoId);
    m_listeners.Fire(AdEvent::INTERSTITIAL_SHOWN);
    m_listeners.Fire(AdEvent::INTERSTITIAL_DISMISSED);
}

void DummyAdAdapter::PrepareInterstitial(const std::string& infoId) {
    Log("Preparing interstitial of type: " + infoId);
    m_listeners.Fire(AdEvent::INTERSTITIAL_LOADED);
}

void DummyAdAdapter::EnableRewardedVideo() {
    Log("Enabling rewarded video!");
}

void DummyAdAdapter::PrepareRewardedVideo(const std::string& /*infoId*/) {
    Log("Preparing rewarded video!");
}

void DummyAdAdapter::ShowRewardedVideo(const std::string& /*infoId*/, bool /*reloadAfterDismiss*/) {
    Log("Showing rewarded video!");
    m_listeners.Fire(AdEvent::REWARDED_SHOWN);
    m_listeners.Fire(AdEvent::REWARDED_DISMISSED);
    // Comes after the dismissal, so a listener can't take REWARDED_DISMISSED alone to mean there
    // was no reward.
    m_listeners.Fire(AdEvent::REWARDED_REWARD_RECEIVED);
}

}  // namespace Quorlan::Framework::inline Services::inline Advertising
