/*
 * Holds the switches for what the program makes up in place of a server, shared by the whole
 * process and off at the start. SwitchOn turns them on together, and ChangeSettings then adjusts
 * the settings context to match.
 */
#include "backend/LocalBackend.h"

#include "engine/core/StaticState.h"
#include "foundation/VLConsts.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

std::string LocalBackend::LiveEvent;
bool LocalBackend::HasLeaderboard = false;
bool LocalBackend::HasFriends = false;
bool LocalBackend::HasAllOffers = false;
bool LocalBackend::HasCloud = false;

namespace {

// Repeats the initial values above, so a new switch has to be added in both places or it would
// outlive a reset.
const StaticState::Registration s_resetLocalBackend(StaticState::Lifetime::Process, "local backend", [] {
    LocalBackend::LiveEvent.clear();
    LocalBackend::HasLeaderboard = false;
    LocalBackend::HasFriends = false;
    LocalBackend::HasAllOffers = false;
    LocalBackend::HasCloud = false;
});

}  // namespace

void LocalBackend::SwitchOn(const std::string& season) {
    LiveEvent = season;
    HasLeaderboard = HasFriends = HasAllOffers = HasCloud = true;
}

void LocalBackend::ChangeSettings() {
    // Leaves the settings as they were read unless the offers are switched on.
    if (!HasAllOffers) return;
    using namespace VLConsts;
    Framework::ContextBuilder::Create()
        .BeginContext(SETTINGS__CONTEXT_KEY)
        .PutData(SETTINGS__KEY__ALARM_BONUSES_ENABLED, true, /* update */ true)
        .PutData(SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, 1, true)
        .PutData(SETTINGS__KEY__REMOTE_TIMED_BUNDLES_ENABLED, true, /* update */ true);
}

}  // namespace Quorlan::Velmora
