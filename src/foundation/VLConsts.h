/*
 * Defines the game's shared numbers and text keys as compile-time constants, and declares two
 * functions for the store links. Because the constants are inline, each is a single object for the
 * whole program and needs no source file of its own. The texts are plain character pointers, so ==
 * between two of them compares addresses; compare them through std::string or std::string_view.
 * VelmoraAppConfig takes its settings context and setting keys from here, so a changed text makes
 * its lookups ask for a different entry.
 */
#pragma once

#include <string>

/// Names and numbers that several parts of the game must agree on.
namespace Quorlan::Velmora::VLConsts {

// Live events and their spinning wheels. Costs are by spins already made; the last one repeats.
inline constexpr const char* EVENT_UNLOCK_LEVEL = "Level_Grove_1";
// Gems for one unit of event currency, so 100 units come to 15 gems. As a float, 0.15 is stored
// slightly too high: 20 units multiplied in double give about 3.0000001, which rounding up would
// turn into 4 gems.
inline constexpr float GEM_COST_PER_EVENT_CURRENCY_EVENT_OVER_OFFER = 0.15f;
inline constexpr int NUMBER_OF_REWARDS_TO_UNLOCK_EVENT_OVER_OFFER = 3;
inline constexpr int RIGGED_VICTORY_MIN = 0;
inline constexpr int RIGGED_VICTORY_MAX = 5;
inline constexpr int RIGGED_VICTORY_SLOT = 4;
// The index is the number of spins already made: the first costs 170, the second 20, and from
// there the price doubles up to 320. The index has to be held at 5, the last entry, because
// reading past the end of the array is undefined; after seven spins the price is still 320.
inline constexpr int EVENT_DOUBLE_SPIN_COSTS[] = {170, 20, 40, 80, 160, 320};
// The leading 0 makes the first spin free. The second costs 3, and from the sixth on each costs
// 12.
inline constexpr int CHALLENGE_SPINNER_1_COSTS[] = {0, 3, 5, 7, 10, 12};
// Also free at first, then 10 more for each spin until 50. It has six entries like the two tables
// above, so the same highest index of 5 holds for it.
inline constexpr int CHALLENGE_SPINNER_2_COSTS[] = {0, 10, 20, 30, 40, 50};

// The game's own pages in the two stores; the build supplies them.
std::string GOOGLE_PLAY_LINK();
// Both links are functions since their text is known only at run time, unlike the constants around
// them. They return a string by value, so keep that string in a variable before taking its
// c_str(); the pointer into a temporary dies with the statement.
std::string APPLE_STORE_LINK();

// Stores, as the analytics of purchases name them.
inline constexpr const char* STORE_TYPE__EGG = "egg_shop";
inline constexpr const char* STORE_TYPE__IAP = "iap";
inline constexpr const char* STORE_TYPE__BUILD = "build_shop";
inline constexpr const char* STORE_TYPE__SHOP = "shop";
inline constexpr const char* STORE_TYPE__PREMIUM_LAND = "premium_land";
// This text is also the beginning of the 2a and 2b texts below, and "premium_land" begins all
// five. Telling these stores apart needs a comparison of the whole text, not of a prefix.
inline constexpr const char* STORE_TYPE__PREMIUM_LAND_2 = "premium_land_2";
inline constexpr const char* STORE_TYPE__PREMIUM_LAND_2a = "premium_land_2a";
inline constexpr const char* STORE_TYPE__PREMIUM_LAND_2b = "premium_land_2b";
inline constexpr const char* STORE_TYPE__PREMIUM_LAND_3 = "premium_land_3";
// The text ends in _2 although the name does not. It equals BUNDLE__STARTER_PACK__PREMIUM_PACK_ID
// further down, but the two are separate constants, and changing one leaves the other as it was.
inline constexpr const char* STORE_TYPE__STARTER_PACK = "starter_pack_2";
inline constexpr const char* STORE_TYPE__GACHA = "gacha";
inline constexpr const char* STORE_TYPE__EVENT_TIMED_OFFER = "event_offer_2";
inline constexpr const char* STORE_TYPE__TIMEDBUNDLECHEST = "timedbundlechest";

// Steps of a purchase.
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__STORE_OPEN = "storeOpen";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__ITEM_CLICKED = "itemClicked";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__CANCEL = "cancel";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__FAIL = "fail";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__SUCCESS = "success";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__ACHIEVE = "achieve";
inline constexpr const char* STORE_FUNNEL_EVENT_TYPE__STARTER_PACK_CLICKED = "starterPackClicked";

// Steps of connecting to the cloud save.
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__OPEN_SETTINGS = "open";
// The texts in this group follow no single pattern: this one has no "fb_" while the next two do.
// Use the constants and don't build a text from a name.
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__FB_CONNECT = "connect";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__FB_SUCCESS = "fb_success";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__FB_FAIL = "fb_fail";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__CLOUD_SUCCESS = "cloud_success";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__CLOUD_FAIL = "cloud_fail";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__GIFT_REWARDED = "claim_gift";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__CLOUD_LOGOUT = "cloud_logout";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__CLOUD_DEACTIVATE = "deactivate";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__REMOTE_SAVE_FOUND = "save_found";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE = "retrieve_save";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CONFIRM = "retrieve_save_confirm";
// The second confirmation has a text of its own, as the second cancellation has below, so the two
// rounds of the question can be counted apart.
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CONFIRM2 =
    "retrieve_save_confirm2";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CANCEL = "retrieve_save_cancel";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SAVE_CANCEL2 = "retrieve_save_cancel2";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_SUCCESS = "retrieve_success";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__RETRIEVE_REMOTE_FAIL = "retrieve_fail";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__KEEP_LOCAL_SAVE = "keep_current";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE = "upload_save";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE_CONFIRM = "upload_save_confirm";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__UPLOAD_LOCAL_TO_REMOTE_CANCEL = "upload_save_cancel";
inline constexpr const char* CLOUD_FUNNEL_EVENT_TYPE__DONT_UPLOAD_LOCAL_TO_REMOTE = "dont_upload";

// The screens on which they happen.
inline constexpr const char* CLOUD_FUNNEL_SCREEN__MAP = "map";
inline constexpr const char* CLOUD_FUNNEL_SCREEN__SETTINGS = "cloud_settings";
inline constexpr const char* CLOUD_FUNNEL_SCREEN__SAVE_FOUND = "cloud_save_found";
inline constexpr const char* CLOUD_FUNNEL_SCREEN__UPLOAD_CHOICE = "cloud_upload_choice";

// The context of the game's remote settings, and its keys.
inline constexpr const char* SETTINGS__CONTEXT_KEY = "vlsettingsctx";
// The "sttg/" belongs to the key itself, so the whole constant is passed to a lookup. The context
// above is a separate argument and is not put in front of it.
inline constexpr const char* SETTINGS__KEY__IAP_ACTIVE_ITEMS_FILTER_ENABLED = "sttg/iapitemfilterenabled";
inline constexpr const char* SETTINGS__KEY__IAP_ACTIVE_ITEMS_LIST = "sttg/iapactiveilist";
// VelmoraAppConfig answers STARTER_PACK_ENABLED with a constant true and does not read this key,
// so a value stored under it does not change that answer. The same goes there for premium land,
// local notifications, retention chests, quests, challenge levels and tessel.
inline constexpr const char* SETTINGS__KEY__STARTER_PACK_ENABLED = "sttg/starterpackenabled";
inline constexpr const char* SETTINGS__KEY__PREMIUM_LAND_ENABLED = "sttg/premiumlandenabled";
inline constexpr const char* SETTINGS__KEY__LOCAL_NOTIF_ENABLED = "sttg/localnotifenabled";
// VelmoraAppConfig reads this one at every call and takes false when it is not set.
inline constexpr const char* SETTINGS__KEY__REWARDED_VIDEO_ENABLED = "sttg/rewardedenabled";
inline constexpr const char* SETTINGS__KEY__CHALICE_DATA = "sttg/chalicedata";
inline constexpr const char* SETTINGS__KEY__ALARM_BONUSES_ENABLED = "sttg/alarmbonusenabled";
inline constexpr const char* SETTINGS__KEY__RETENTION_CHESTS_ENABLED = "sttg/retentionchestsenabled";
inline constexpr const char* SETTINGS__KEY__QUEST_ENABLED = "sttg/questenabled";
inline constexpr const char* SETTINGS__KEY__TIMED_BUNDLES_ENABLED = "sttg/timedchestbundlesenabled";
inline constexpr const char* SETTINGS__KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE =
    "sttg/premiumtimedbundlecheststate";
inline constexpr const char* SETTINGS__KEY__CHALLENGE_LEVELS_ENABLED = "sttg/challengelevelsenabled";
inline constexpr const char* SETTINGS__KEY__PREMIUM_LAND_2_STATE = "sttg/premiumland2state";
inline constexpr const char* SETTINGS__KEY__PREMIUM_SHOP_2_STATE = "sttg/premiumshop2state";
inline constexpr const char* SETTINGS__KEY__CHALLENGE_LEVEL_2_VARIANT = "sttg/challengeversion2";
// Holds a number, not a switch: VelmoraAppConfig takes 0 when it is not set, and splits 1 to 12
// into a work capacity and a sleeping time.
inline constexpr const char* SETTINGS__KEY__DRAGON_SLEEPING_VARIANT = "sttg/dragonsleepingversion";
inline constexpr const char* SETTINGS__KEY__LOCKED_CHEST_MERGE_VARIANT = "sttg/lockedchestmerge";
inline constexpr const char* SETTINGS__KEY__PURPLE_STAR_DROP_RATE = "sttg/purplestardroprate";
inline constexpr const char* SETTINGS__KEY__TESSEL_ENABLED = "sttg/tesselenabled";
inline constexpr const char* SETTINGS__KEY__REMOTE_TIMED_BUNDLES_ENABLED = "sttg/remotetimedbundlesenabled";
// This key and the two for active purchase items above are the only settings with no counterpart
// among the A/B test variables below.
inline constexpr const char* SETTINGS__KEY__HOME_CAP_VALUE_FIX_EXECUTED = "sttg/homecapvaluefixexecuted";
inline constexpr const char* SETTINGS__KEY__INITIAL_GEM_AMOUNT = "sttg/initialgemamount";

// The same settings as variables of A/B tests.
inline constexpr const char* AB_TEST_KEY__STARTER_PACK_ENABLED = "sp_enabled";
// The variable names can't be derived from the setting keys: "sttg/premiumlandenabled" is
// "pl_enabled" here. A new setting that a test should control needs a constant in both groups, and
// the pair has to be matched by hand.
inline constexpr const char* AB_TEST_KEY__PREMIUM_LAND_ENABLED = "pl_enabled";
inline constexpr const char* AB_TEST_KEY__LOCAL_NOTIF_ENABLED = "ln_enabled";
inline constexpr const char* AB_TEST_KEY__REWARDED_VIDEO_ENABLED = "rv_enabled";
inline constexpr const char* AB_TEST_KEY__CHALICE_DATA = "chalice_data";
inline constexpr const char* AB_TEST_KEY__ALARM_BONUSES_ENABLED = "abonus_enabled";
inline constexpr const char* AB_TEST_KEY__RETENTION_CHESTS_ENABLED = "retention_chests_enabled";
inline constexpr const char* AB_TEST_KEY__QUEST_ENABLED = "dq_enabled";
inline constexpr const char* AB_TEST_KEY__TIMED_BUNDLES_ENABLED = "timed_bundle_chests_enabled";
inline constexpr const char* AB_TEST_KEY__PREMIUM_TIMED_BUNDLE_CHESTS_STATE =
    "premium_timed_bundle_chests_state";
inline constexpr const char* AB_TEST_KEY__CHALLENGE_LEVELS_ENABLED = "challenge_levels_enabled";
inline constexpr const char* AB_TEST_KEY__PREMIUM_LAND_2_STATE = "premium_land_2_state";
inline constexpr const char* AB_TEST_KEY__PREMIUM_SHOP_2_STATE = "premium_shop_2_state";
inline constexpr const char* AB_TEST_KEY__CHALLENGE_VERSION_2 = "challenge_version_2";
inline constexpr const char* AB_TEST_KEY__DRAGON_SLEEPING_VARIANT = "dragon_sleeping_variant";
inline constexpr const char* AB_TEST_KEY__LOCKED_CHEST_MERGE_VARIANT = "local_chest_merge_variant";
inline constexpr const char* AB_TEST_KEY__PURPLE_STAR_DROP_RATE = "purple_star_drop_rate";
inline constexpr const char* AB_TEST_KEY__TESSEL_ENABLED = "tessel_enabled";
inline constexpr const char* AB_TEST_KEY__REMOTE_TIMED_BUNDLES_ENABLED = "remote_bundles_enabled";
inline constexpr const char* AB_TEST_KEY__INITIAL_GEM_AMOUNT = "initial_gem_amount";

// Stored keys, and bundle ids.
inline constexpr const char* PERSISTENCY_KEY__BUNDLE_STATUS_KEY_PREFIX = "bundlestatus/";
inline constexpr const char* PERSISTENCY_KEY__TIMER_MANAGER_DATA = "vl__timermanager";
inline constexpr const char* BUNDLE__STARTER_PACK__ID = "starter_pack_bundle";
inline constexpr const char* BUNDLE__STARTER_PACK__PREMIUM_PACK_ID = "starter_pack_2";
inline constexpr const char* BUNDLE__STARTER_PACK_EXPIRED__ID = "starter_pack_expired_bundle";
inline constexpr const char* BUNDLE__STARTER_PACK_GOLDCHEST__ID = "starter_pack_goldchest_bundle";
// These ids differ in capitals and style from the starter pack ids above, and comparing strings is
// case-sensitive. The nine differ only in their last digit.
inline constexpr const char* BUNDLE__TIMED_BUNDLE_1__ID = "TimedBundleChest_1";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_2__ID = "TimedBundleChest_2";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_3__ID = "TimedBundleChest_3";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_4__ID = "TimedBundleChest_4";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_5__ID = "TimedBundleChest_5";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_6__ID = "TimedBundleChest_6";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_7__ID = "TimedBundleChest_7";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_8__ID = "TimedBundleChest_8";
inline constexpr const char* BUNDLE__TIMED_BUNDLE_9__ID = "TimedBundleChest_9";
inline constexpr const char* BUNDLE__TIMED_REMOTE_TEST_ID = "remotetimedbundle_test";
inline constexpr const char* BUNDLE__PREMIUM_BUNDLE_TEST__ID = "PremiumBundleTest_1";

// Tags of store items.
inline constexpr const char* TAG_FIELD_DEFAULT = "a2p";
inline constexpr const char* IAP_AB_TEST_DATA_KEY = "iap_tags";

}  // namespace Quorlan::Velmora::VLConsts
