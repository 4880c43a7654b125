#pragma once

#include <memory>
#include <string>

#include "foundation/VLConsts.h"

namespace Quorlan::Velmora {

struct ChaliceTestData;

/// Which features the game has. Some are fixed in the build; the others follow the settings of the running
/// A/B test at every call, and have their default without one.
class VelmoraAppConfig {
  public:
    static constexpr const char* APPLICATION_ID_HALCYX = "velmoraa";
    static constexpr const char* k_settingsContext = VLConsts::SETTINGS__CONTEXT_KEY;

    /// From the build's settings.
    static std::string APPLICATION_TOKEN_ADJUST();

    static constexpr bool PREMIUM_LAND_ENABLED() { return true; }
    static constexpr bool STARTER_PACK_ENABLED() { return true; }
    static constexpr bool LOCAL_NOTIFICATIONS_ENABLED() { return true; }
    static constexpr bool RETENTION_CHESTS_ENABLED() { return true; }
    static constexpr bool DAILY_QUEST_ENABLED() { return true; }
    static constexpr bool CHALLENGE_LEVELS_ENABLED() { return true; }
    static constexpr int PREMIUM_LAND_2_STATE() { return 2; }
    static constexpr int PREMIUM_SHOP_2_STATE() { return 1; }
    static constexpr bool CHALLENGE_LEVEL_VERSION_2_ACTIVE() { return true; }
    static constexpr int CHALLENGE_LEVEL_VERSION_2_VARIANT() { return 1; }
    static constexpr int CHALLENGE_LEVEL_VARIANT() { return 0; }
    static constexpr bool TESSEL_ENABLED() { return false; }

    static bool REWARDED_VIDEO_ENABLED();
    static bool ALARM_BONUSES_ENABLED();
    /// None without a test.
    static std::shared_ptr<const ChaliceTestData> CUSTOM_CHALICE_DATA();
    static bool TIMED_BUNDLE_CHESTS_ENABLED();
    static int PREMIUM_TIMED_BUNDLE_CHESTS_STATE();
    static int DRAGON_SLEEPING_VERSION();
    static bool IS_NEW_DRAGON_SLEEPING_ACTIVE() { return DRAGON_SLEEPING_VERSION() != 0; }
    static int PURPLE_STARS_AB_TEST();
    static bool REMOTE_TIMED_BUNDLES_ENABLED();

    /// The twelve versions of dragon sleep combine four work capacities with three sleeping times.
    static int GetSleepingTimeVariant();
    static int GetWorkCapacityVariant();
};

}  // namespace Quorlan::Velmora
