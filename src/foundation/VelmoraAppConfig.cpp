/*
 * Answers which features are on by reading the settings context, and turns the dragon sleep
 * version into two variant indices. The public methods go through Setting, which supplies the
 * default, except for the attribution token, which comes from BuildSettings. The only state kept
 * here is the set of errors already logged.
 */
#include "foundation/VelmoraAppConfig.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "framework/BuildSettings.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

using namespace VLConsts;

namespace {

constexpr int k_sleepingTimes = 3;
constexpr int k_sleepingVersions = 12;

/// These are asked every frame, so an error is told once.
std::set<std::string> s_toldErrors;

const StaticState::Registration s_resetAppConfigErrors(StaticState::Lifetime::Process, "app config errors",
                                                       [] { s_toldErrors.clear(); });

// The type of the fallback also decides the type that is asked for: false asks for a bool, 0 for
// an int.
template <class T>
T Setting(const char* key, T fallback) {
    return Framework::Context::GetInstance().Get<T>(VelmoraAppConfig::k_settingsContext, key,
                                                    std::move(fallback));
}

bool IsVersionDefined(int version, const char* variant) {
    if (version >= 1 && version <= k_sleepingVersions) return true;
    const std::string error =
        std::string(variant) + " variant not defined for version: " + std::to_string(version);
    // The text holds both the variant and the version, so each pair is logged once until the set
    // is cleared.
    if (s_toldErrors.insert(error).second) Engine::Log::Error(error);
    return false;
}

}  // namespace

std::string VelmoraAppConfig::APPLICATION_TOKEN_ADJUST() {
    return Framework::BuildSettings::Get("AttributionAppToken");
}

bool VelmoraAppConfig::REWARDED_VIDEO_ENABLED() {
    return Setting(SETTINGS__KEY__REWARDED_VIDEO_ENABLED, false);
}
bool VelmoraAppConfig::ALARM_BONUSES_ENABLED() {
    return Setting(SETTINGS__KEY__ALARM_BONUSES_ENABLED, false);
}
std::shared_ptr<const ChaliceTestData> VelmoraAppConfig::CUSTOM_CHALICE_DATA() {
    // The empty pointer is spelled out with its type because T is deduced from it; a bare nullptr
    // would ask for the wrong type.
    return Setting(SETTINGS__KEY__CHALICE_DATA, std::shared_ptr<const ChaliceTestData>());
}
bool VelmoraAppConfig::TIMED_BUNDLE_CHESTS_ENABLED() {
    return Setting(SETTINGS__KEY__TIMED_BUNDLES_ENABLED, false);
}
int VelmoraAppConfig::PREMIUM_TIMED_BUNDLE_CHESTS_STATE() {
    return Setting(SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE, 0);
}
int VelmoraAppConfig::DRAGON_SLEEPING_VERSION() {
    return Setting(SETTINGS__KEY__DRAGON_SLEEPING_VARIANT, 0);
}
int VelmoraAppConfig::PURPLE_STARS_AB_TEST() {
    return Setting(SETTINGS__KEY__PURPLE_STAR_DROP_RATE, 0);
}
bool VelmoraAppConfig::REMOTE_TIMED_BUNDLES_ENABLED() {
    return Setting(SETTINGS__KEY__REMOTE_TIMED_BUNDLES_ENABLED, false);
}

int VelmoraAppConfig::GetSleepingTimeVariant() {
    const int version = DRAGON_SLEEPING_VERSION();
    // Version 5 gives (5 - 1) % 3 = 1 and version 12 gives 2. Any version outside 1 to 12,
    // including the default 0, gives 2.
    return IsVersionDefined(version, "Sleeping time") ? (version - 1) % k_sleepingTimes : 2;
}

int VelmoraAppConfig::GetWorkCapacityVariant() {
    const int version = DRAGON_SLEEPING_VERSION();
    // Version 5 gives (5 - 1) / 3 = 1 and version 12 gives 3, so three neighbouring versions share
    // a capacity. Outside the range it is 1.
    return IsVersionDefined(version, "Work capacity") ? (version - 1) / k_sleepingTimes : 1;
}

}  // namespace Quorlan::Velmora
