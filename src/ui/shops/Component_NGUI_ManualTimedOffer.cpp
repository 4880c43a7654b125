#include "ui/shops/Component_NGUI_ManualTimedOffer.h"

#include "backend/QLServices.h"
#include "economy/BundleData.h"
#include "economy/IBundleService.h"
#include "foundation/VLConsts.h"
#include "foundation/VelmoraAppConfig.h"
#include "game/Game.h"
#include "text/FormatTimeSpan.h"
#include "ui/events/EventHud.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_offer = VLConsts::BUNDLE__TIMED_REMOTE_TEST_ID;

IBundleService& Bundles() {
    return QLServices::GetBundleService();
}
ITimerService& Timers() {
    return QLServices::GetTimerService();
}

}  // namespace

void Component_NGUI_ManualTimedOffer::Describe(Engine::TypeDescriber<Component_NGUI_ManualTimedOffer>& type) {
    type.Required("CountdownLabel", &Component_NGUI_ManualTimedOffer::CountdownLabel);
    type.Method("OnButtonClicked", &Component_NGUI_ManualTimedOffer::OnButtonClicked);
}

void Component_NGUI_ManualTimedOffer::Init() {
    Object().SetActive(false);
    // In a level the button would only lie on the land, and nobody would see the first look.
    m_isOffered = !Game::InAwayLevel() && VelmoraAppConfig::REMOTE_TIMED_BUNDLES_ENABLED() &&
                  Bundles().GetBundleStatus(k_offer) == BundleStatus::ACTIVE;
    if (!m_isOffered) return;
    const bool isNew = !Timers().GetTimer(k_offer);
    if (isNew) {
        Bundles().SetBundleStatus(k_offer, BundleStatus::ACTIVE);
        Bundles().StartBundleTimer(k_offer, false);
    }
    // False when time ran out while the game was closed. The timer may outlive this scene.
    m_isOffered = Timers().AddListener(
        k_offer, [offer = Engine::Handle<Component_NGUI_ManualTimedOffer>(this)](
                     const std::string&, double, double remaining, EnumTimerStatus status) {
            if (offer) offer->TimerListener(remaining, status);
        });
    if (!m_isOffered) return;
    TimerListener(Timers().GetTimer(k_offer)->RemainingTime, EnumTimerStatus::STARTED);
    Object().SetActive(true);
    if (isNew) StartTask("first look", OpenWhenNothingElseDoes());
}

Engine::Task Component_NGUI_ManualTimedOffer::OpenWhenNothingElseDoes() {
    // News of the season, which looks more often, comes first.
    while (!EventHud::MayAnnounce()) co_await Engine::Seconds(2);
    OnButtonClicked();
}

void Component_NGUI_ManualTimedOffer::OnButtonClicked() {
    if (!m_isOffered) return;
    const BundleData* bundle = Bundles().GetBundle(k_offer);
    auto* dialog = InterfaceParts::Find<Modal_TimedBundle>();
    if (bundle && dialog) dialog->Show(*bundle);
}

void Component_NGUI_ManualTimedOffer::TimerListener(double remaining, EnumTimerStatus status) {
    if (status == EnumTimerStatus::EXPIRED) {
        StopTimerForCurrentBundle();
    } else {
        CountdownLabel->SetText(FormatTimeSpanWithUnits(static_cast<std::int64_t>(remaining)));
    }
}

void Component_NGUI_ManualTimedOffer::StopTimerForCurrentBundle() {
    if (!m_isOffered) return;
    Bundles().SetBundleStatus(k_offer, BundleStatus::EXPIRED);
    Bundles().StopBundleTimer(k_offer);
    m_isOffered = false;
    Object().SetActive(false);
}

void Component_NGUI_ManualTimedOffer::OnDestroy() {
    if (m_isOffered) Timers().RemoveListener(k_offer);
}

}  // namespace Quorlan::Velmora
