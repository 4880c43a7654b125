/*
 * Keeps the texts of analytics events in one place, as constants without any logic or state. The
 * prefix tells the role: EVENT_NAME__ is what happened, EVENT_DATA_KEY__ names a field,
 * EVENT_DATA_VALUE__ is what stands in a field. The same text may occur under several constants,
 * so that each can be used by its meaning. All are const char pointers: the compiler can't tell a
 * key from a value, and == between two of them compares addresses, not letters.
 */
#pragma once

namespace Quorlan::Velmora {

/// The words of analytics events, also those that nothing sends; code takes them from here. Reports are
/// drawn up from them: one that changes is lost there. Those of shops and cloud saves stand in VLConsts.
struct AnalyticsWords {
    // --- events ---
    static constexpr const char* EVENT_NAME__ECON_SPEND = "econ_spend";
    static constexpr const char* EVENT_NAME__ECON_EARN = "econ_earn";
    static constexpr const char* EVENT_NAME__STORE_FUNNEL = "store_funnel";
    static constexpr const char* EVENT_NAME__OFFERS = "offers";
    static constexpr const char* EVENT_NAME__LEVEL_REWARD = "level_reward";
    // A different event from reward_chests further down. A filter that looks for the part "chest"
    // would catch both, so compare the whole name.
    static constexpr const char* EVENT_NAME__CHEST = "chest";
    static constexpr const char* EVENT_NAME__DISCOVER = "discover";
    // The same text as EVENT_DATA_VALUE__CHEST_DESTROY, but here it is the name of an event and
    // there a value within one. Changing one leaves the other as it was.
    static constexpr const char* EVENT_NAME__DESTROY = "destroy";
    static constexpr const char* EVENT_NAME__USE = "use";
    static constexpr const char* EVENT_NAME__MERGE = "merge";
    static constexpr const char* EVENT_NAME__PROGRESSION_DUPE_FUNNEL = "progression_dupe_funnel";
    static constexpr const char* EVENT_NAME__REWARD_CHESTS = "reward_chests";
    // EVENT_DATA_VALUE__CHALLENGE_START has this text too; which one is meant depends on whether
    // it stands as the name or in a field.
    static constexpr const char* EVENT_NAME__START = "start";
    static constexpr const char* EVENT_NAME__ENDGAME = "endgame";
    static constexpr const char* EVENT_NAME__UI = "ui";
    static constexpr const char* EVENT_NAME__TUTORIAL_FUNNEL = "tutorial_funnel";
    static constexpr const char* EVENT_NAME__FIRST_STEPS = "first_steps";
    // The second EVENT belongs to the word itself: only EVENT_NAME__ is the prefix, and the text
    // sent is "event_funnel". The three names after it are built the same way.
    static constexpr const char* EVENT_NAME__EVENT_FUNNEL = "event_funnel";
    static constexpr const char* EVENT_NAME__EVENT_REWARD = "event_reward";
    static constexpr const char* EVENT_NAME__EVENT_OVER_POPUP = "event_over_popup";
    static constexpr const char* EVENT_NAME__EVENT_DOUBLE_POPUP = "event_double_popup";
    static constexpr const char* EVENT_NAME__CHALLENGE_FUNNEL = "challenge_funnel";
    // Apart from the plain "endgame" above. Whoever wants the ends of all levels in a report has
    // to ask for both names.
    static constexpr const char* EVENT_NAME__SCORE_ATTACK_ENDGAME = "score_attack_endgame";
    static constexpr const char* EVENT_NAME__SCORE_ATTACK_OBJECT = "score_attack_object";
    static constexpr const char* EVENT_NAME__ALARM_FUNNEL = "alarm_funnel";
    static constexpr const char* EVENT_NAME__REWARDED_FUNNEL = "rewarded_funnel";
    static constexpr const char* EVENT_NAME__FB_CLOUD_FUNNEL = "fb_cloud_funnel";
    static constexpr const char* EVENT_NAME__FRIENDS = "friends";
    static constexpr const char* EVENT_NAME__FRIENDS_INVITE = "friends_invite";
    static constexpr const char* EVENT_NAME__PROFILE = "profile";
    // Event and field share this text: EVENT_DATA_KEY__NICKNAME is "nickname" as well. An event
    // with this name may therefore carry a field with this name.
    static constexpr const char* EVENT_NAME__NICKNAME = "nickname";
    static constexpr const char* EVENT_NAME__DAILY_QUEST = "daily_quest";
    static constexpr const char* EVENT_NAME__LOAD_FAILED = "load_failed";
    static constexpr const char* EVENT_NAME__CLOUD_MIGRATE = "cloud_migrate";
    // As with "nickname", a field of the same text exists, EVENT_DATA_KEY__FB_PROFILE.
    static constexpr const char* EVENT_NAME__FB_PROFILE = "fb_profile";

    // --- fields common to all ---
    static constexpr const char* EVENT_DATA_KEY__D_POWER = "d_power";
    static constexpr const char* EVENT_DATA_KEY__Q_STARS = "q_stars";
    // A field of its own beside q_stars; neither text can stand in for the other in a report.
    static constexpr const char* EVENT_DATA_KEY__TOTAL_STARS = "total_stars";
    static constexpr const char* EVENT_DATA_KEY__MS_TIMESTAMP = "ms_timestamp";
    static constexpr const char* EVENT_DATA_KEY__FPS = "fps";
    static constexpr const char* EVENT_DATA_KEY__CHALICE_AMOUNT = "chalice_amount";
    // The common amounts carry their currency in the key, because single events have a plain
    // "amount" and a "gem" of their own. Two fields with the same key in one event couldn't be
    // told apart.
    static constexpr const char* EVENT_DATA_KEY__GEM_AMOUNT = "gem_amount";

    // --- fields of a board object ---
    static constexpr const char* EVENT_DATA_KEY__ITEM = "item";
    static constexpr const char* EVENT_DATA_KEY__ITEM_LEVEL = "item_level";
    // This key and the next two differ from one another by a letter: item_fid, item_iid, item_id.
    // A mix-up compiles without a word, since they all have the same type, and only shows in the
    // reports.
    static constexpr const char* EVENT_DATA_KEY__ITEM_FID = "item_fid";
    static constexpr const char* EVENT_DATA_KEY__ITEM_IID = "item_iid";
    static constexpr const char* EVENT_DATA_KEY__ITEM_ID = "item_id";
    static constexpr const char* EVENT_DATA_KEY__ITEM_CO = "item_co";

    // --- fields of the dragons ---
    static constexpr const char* EVENT_DATA_KEY__STAMINA_TOTAL = "stamina_total";
    // Says little alone: 10 left may be a tenth of a stamina_total of 100 or all of a total of 10.
    static constexpr const char* EVENT_DATA_KEY__STAMINA_LEFT = "stamina_left";

    // --- fields of single events ---
    static constexpr const char* EVENT_DATA_KEY__CURRENCY = "currency";
    // The general key. Where a field has a more exact one, such as store_type, offer_type,
    // chest_type or rewarded_type, that is a separate column, and a value put under "type" isn't
    // found there.
    static constexpr const char* EVENT_DATA_KEY__TYPE = "type";
    // Not to be confused with item_level, which belongs to a board object, nor with level_index
    // below.
    static constexpr const char* EVENT_DATA_KEY__LEVEL = "level";
    static constexpr const char* EVENT_DATA_KEY__AMOUNT = "amount";
    static constexpr const char* EVENT_DATA_KEY__REDEEMED_CODE = "redeemed_code";
    static constexpr const char* EVENT_DATA_KEY__REDEEMED_GIFT_ID = "redeemed_gift_id";
    static constexpr const char* EVENT_DATA_KEY__STORE_TYPE = "store_type";
    static constexpr const char* EVENT_DATA_KEY__SCREEN = "screen";
    static constexpr const char* EVENT_DATA_KEY__OFFER_TYPE = "offer_type";
    // Funnel events need a key for how far the player got. The value sections below offer matching
    // sets of words, such as visible, click and purchase_success for offers.
    static constexpr const char* EVENT_DATA_KEY__STEP = "step";
    static constexpr const char* EVENT_DATA_KEY__CHEST_ID = "chest_id";
    static constexpr const char* EVENT_DATA_KEY__CHEST_COOLDOWN = "chest_cooldown";
    static constexpr const char* EVENT_DATA_KEY__TAKEN = "taken";
    static constexpr const char* EVENT_DATA_KEY__PRICE = "price";
    static constexpr const char* EVENT_DATA_KEY__COUNT = "count";
    static constexpr const char* EVENT_DATA_KEY__COMBO = "combo";
    // The shorter of two keys: chest_cooldown above is a different field, though its text ends in
    // this word.
    static constexpr const char* EVENT_DATA_KEY__COOLDOWN = "cooldown";
    static constexpr const char* EVENT_DATA_KEY__CHEST_TYPE = "chest_type";
    static constexpr const char* EVENT_DATA_KEY__CHEST_SLOT = "chest_slot";
    static constexpr const char* EVENT_DATA_KEY__LEVEL_INDEX = "level_index";
    static constexpr const char* EVENT_DATA_KEY__GAME_INDEX = "game_index";
    static constexpr const char* EVENT_DATA_KEY__COIN = "coin";
    // One of three keys, coin, gem and stone, that have counterparts in coin_earned, gem_earned
    // and stone_earned. An event can carry both sets without one overwriting the other.
    static constexpr const char* EVENT_DATA_KEY__GEM = "gem";
    static constexpr const char* EVENT_DATA_KEY__STONE = "stone";
    static constexpr const char* EVENT_DATA_KEY__SECRET = "secret";
    static constexpr const char* EVENT_DATA_KEY__CHALLENGE = "challenge";
    static constexpr const char* EVENT_DATA_KEY__DURATION = "duration";
    static constexpr const char* EVENT_DATA_KEY__SCORE = "score";
    static constexpr const char* EVENT_DATA_KEY__MERGE_COUNT = "merge_count";
    static constexpr const char* EVENT_DATA_KEY__MOVES_COUNT = "moves_count";
    static constexpr const char* EVENT_DATA_KEY__ORDER_COUNT = "order_count";
    static constexpr const char* EVENT_DATA_KEY__COMBO_COUNT = "combo_count";
    // Quests are numbered from 1 in the key. Code that walks a list from 0 has to add one: index 0
    // belongs to quest_1, index 2 to quest_3.
    static constexpr const char* EVENT_DATA_KEY__QUEST_1 = "quest_1";
    static constexpr const char* EVENT_DATA_KEY__QUEST_2 = "quest_2";
    static constexpr const char* EVENT_DATA_KEY__QUEST_3 = "quest_3";
    static constexpr const char* EVENT_DATA_KEY__COIN_EARNED = "coin_earned";
    static constexpr const char* EVENT_DATA_KEY__GEM_EARNED = "gem_earned";
    static constexpr const char* EVENT_DATA_KEY__STONE_EARNED = "stone_earned";
    static constexpr const char* EVENT_DATA_KEY__LH_MERGE = "lh_merge";
    static constexpr const char* EVENT_DATA_KEY__LH_HEART = "lh_heart";
    static constexpr const char* EVENT_DATA_KEY__LH_BOOST = "lh_boost";
    static constexpr const char* EVENT_DATA_KEY__LH_END = "lh_end";
    // The only key here in camel case. Bringing it into line with the others would make a new
    // field, and what was gathered under the old one would no longer join up with it.
    static constexpr const char* EVENT_DATA_KEY__ALL_HEALED = "allHealed";
    static constexpr const char* EVENT_DATA_KEY__TUTORIAL_ID = "tutorial_id";
    static constexpr const char* EVENT_DATA_KEY__STEP_NUMBER = "step_number";
    // A field within an event, in spite of its text. The name under which an event itself is
    // tracked comes from the EVENT_NAME__ constants.
    static constexpr const char* EVENT_DATA_KEY__EVENT_NAME = "event_name";
    static constexpr const char* EVENT_DATA_KEY__TIER_ID = "tier_id";
    // The key speaks of a fraction, so a half is 0.5 and not 50.
    static constexpr const char* EVENT_DATA_KEY__FRACTION_OF_TIER_COMPLETE = "fraction_of_tier_complete";
    static constexpr const char* EVENT_DATA_KEY__SPIN_NUMBER = "spin_number";
    static constexpr const char* EVENT_DATA_KEY__TOTAL_OBJECTS = "total_objects";
    // Numbered from 1, like the quests, and ending at 3. A fourth object has no key of its own;
    // total_objects is there for the full number.
    static constexpr const char* EVENT_DATA_KEY__OBJECT_1 = "object_1";
    static constexpr const char* EVENT_DATA_KEY__OBJECT_2 = "object_2";
    static constexpr const char* EVENT_DATA_KEY__OBJECT_3 = "object_3";
    static constexpr const char* EVENT_DATA_KEY__SHOVELS_USED = "shovels_used";
    static constexpr const char* EVENT_DATA_KEY__BOMBS_USED = "bombs_used";
    static constexpr const char* EVENT_DATA_KEY__SWAPPERS_USED = "swappers_used";
    static constexpr const char* EVENT_DATA_KEY__ALARM_ID = "alarm_id";
    static constexpr const char* EVENT_DATA_KEY__ALARM_INDEX = "alarm_index";
    static constexpr const char* EVENT_DATA_KEY__REWARDED_TYPE = "rewarded_type";
    static constexpr const char* EVENT_DATA_KEY__HALCYX_ID = "halcyx_id";
    static constexpr const char* EVENT_DATA_KEY__ADD_FRIEND_TYPE = "add_friend_type";
    static constexpr const char* EVENT_DATA_KEY__INVITED_USER_FB_ID = "invited_user_fb_id";
    static constexpr const char* EVENT_DATA_KEY__NAME = "name";
    static constexpr const char* EVENT_DATA_KEY__NICKNAME = "nickname";
    static constexpr const char* EVENT_DATA_KEY__QUEST_ID = "quest_id";
    static constexpr const char* EVENT_DATA_KEY__DEVICE_ID = "device_id";
    static constexpr const char* EVENT_DATA_KEY__FACEBOOK_ID = "facebook_id";
    static constexpr const char* EVENT_DATA_KEY__FB_PROFILE = "fb_profile";

    // --- values: screens ---
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_IN_GAME = "in_game";
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_IN_CAMP = "in_camp";
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_MAP = "map";
    // Shares its text with nothing else among the values, but is easily taken for a key; it names
    // a screen, as the lines around it do.
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_EVENT = "event";
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_GAME_LOADER = "game_loader";
    static constexpr const char* EVENT_DATA_VALUE__SCREEN_SCENE_SWITCH = "scene_switch";

    // --- values: timed offers ---
    static constexpr const char* EVENT_DATA_VALUE__OFFER_STARTER_PACK = "starter_pack_2";
    static constexpr const char* EVENT_DATA_VALUE__OFFER_TIMED_BUNDLE = "timed_bundle";
    // From here on the words tell a step, while the two before tell which offer. The text of the
    // starter pack ends in _2, which its constant doesn't show, so look for the text and not for
    // the constant's name in a report.
    static constexpr const char* EVENT_DATA_VALUE__OFFER_VISIBLE = "visible";
    static constexpr const char* EVENT_DATA_VALUE__OFFER_CLICK = "click";
    static constexpr const char* EVENT_DATA_VALUE__OFFER_PURCHASE_SUCCESS = "purchase_success";
    static constexpr const char* EVENT_DATA_VALUE__OFFER_PURCHASE_FAIL = "purchase_fail";
    static constexpr const char* EVENT_DATA_VALUE__OFFER_EXPIRED = "expired";

    // --- values: chests on the board ---
    static constexpr const char* EVENT_DATA_VALUE__CHEST_GET = "get";
    static constexpr const char* EVENT_DATA_VALUE__CHEST_UNLOCK = "unlock";
    static constexpr const char* EVENT_DATA_VALUE__CHEST_SELL = "sell";
    // Chests have separate words for being sold and being destroyed, so a chest that leaves the
    // board by sale doesn't count as destroyed.
    static constexpr const char* EVENT_DATA_VALUE__CHEST_DESTROY = "destroy";

    // --- values: the chest room ---
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_VICTORY = "victory";
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_LOYALTY = "loyalty";
    // The two values before this one tell the kind of chest; this one and those after it tell what
    // happened to it.
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_RECEIVED = "received";
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_UNLOCK_STARTED = "unlock_started";
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_UNLOCK_SKIPPED = "unlock_skipped";
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_COLLECTED = "collected";
    static constexpr const char* EVENT_DATA_VALUE__REWARD_CHEST_PURCHASED = "purchased";

    // --- values: doubles under glass ---
    static constexpr const char* EVENT_DATA_VALUE__DUPE_VISIBLE = "visible";
    static constexpr const char* EVENT_DATA_VALUE__DUPE_CLICK = "click";
    static constexpr const char* EVENT_DATA_VALUE__DUPE_PURCHASE = "purchase";
    // Without a final d, unlike the "expired" of the timed offers. A query over both has to name
    // both spellings.
    static constexpr const char* EVENT_DATA_VALUE__DUPE_EXPIRE = "expire";

    // --- values: live events and competitions ---
    static constexpr const char* EVENT_DATA_VALUE__EVENT_VISIBLE = "visible";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_CLICK = "click";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_PRE_EVENT = "pre_event";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_OVER = "over";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_OFFLINE = "offline";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_CONFIRM_OKAY = "confirm_okay";
    static constexpr const char* EVENT_DATA_VALUE__EVENT_CONFIRM_CANCEL = "confirm_cancel";
    // Plain "success", where the timed offers say "purchase_success"; the alarm clocks use the
    // same short form.
    static constexpr const char* EVENT_DATA_VALUE__EVENT_SUCCESS = "success";
    static constexpr const char* EVENT_DATA_VALUE__WHEEL_PREMIUM = "premium";
    static constexpr const char* EVENT_DATA_VALUE__WHEEL_STANDARD = "standard";
    static constexpr const char* EVENT_DATA_VALUE__DOUBLE_SPIN = "spin";
    // A word apart from "spin", so that first and repeated spins can be counted separately: one
    // spin and two respins make three turns.
    static constexpr const char* EVENT_DATA_VALUE__DOUBLE_RESPIN = "respin";
    static constexpr const char* EVENT_DATA_VALUE__DOUBLE_COLLECT = "collect";
    static constexpr const char* EVENT_DATA_VALUE__DOUBLE_REJECT = "reject";

    // --- values: challenge levels ---
    static constexpr const char* EVENT_DATA_VALUE__CHALLENGE_START = "start";
    static constexpr const char* EVENT_DATA_VALUE__CHALLENGE_ADD_TIME = "add_time";
    static constexpr const char* EVENT_DATA_VALUE__CHALLENGE_STUCK = "stuck";
    // The same text as the victory chest's value. The event or field it stands in has to tell the
    // two apart.
    static constexpr const char* EVENT_DATA_VALUE__CHALLENGE_VICTORY = "victory";

    // --- values: alarm clocks ---
    static constexpr const char* EVENT_DATA_VALUE__ALARM_GET = "get";
    static constexpr const char* EVENT_DATA_VALUE__ALARM_CLICK = "click";
    static constexpr const char* EVENT_DATA_VALUE__ALARM_CLOSE = "close";
    // The only value here in camel case. It has to stay so, for the same reason as allHealed among
    // the keys.
    static constexpr const char* EVENT_DATA_VALUE__ALARM_BUY_CLICK = "buyClick";
    static constexpr const char* EVENT_DATA_VALUE__ALARM_SUCCESS = "success";

    // --- values: rewarded videos ---
    static constexpr const char* EVENT_DATA_VALUE__REWARDED_WAKE_UP = "wake_up";
    static constexpr const char* EVENT_DATA_VALUE__REWARDED_CHALICE = "chalice";
    static constexpr const char* EVENT_DATA_VALUE__REWARDED_CANCEL = "cancel";

    // --- values: friends ---
    static constexpr const char* EVENT_DATA_VALUE__ADD_FRIEND = "add_friend";
    static constexpr const char* EVENT_DATA_VALUE__ACCEPT_FRIEND = "accept_friend";
    static constexpr const char* EVENT_DATA_VALUE__REJECT_FRIEND = "reject_friend";
    static constexpr const char* EVENT_DATA_VALUE__BLOCK_FRIEND = "block_friend";
    // Gifts and friends have accept and reject words of their own, so an answer can be read
    // without knowing what was asked.
    static constexpr const char* EVENT_DATA_VALUE__ACCEPT_GIFT = "accept_gift";
    static constexpr const char* EVENT_DATA_VALUE__REJECT_GIFT = "reject_gift";
    static constexpr const char* EVENT_DATA_VALUE__SEND_GIFT = "send_gift";
    static constexpr const char* EVENT_DATA_VALUE__VISIT = "visit";
    static constexpr const char* EVENT_DATA_VALUE__GET_SOCIAL_DRAGON = "get_social_dragon";
    static constexpr const char* EVENT_DATA_VALUE__NATIVE_MESSAGE = "native_message";

    // --- values: daily quests ---
    static constexpr const char* EVENT_DATA_VALUE__QUEST_VISIBLE = "visible";
    // Two words with an underscore; the offers' "expired" and the doubles' "expire" are other
    // texts for running out.
    static constexpr const char* EVENT_DATA_VALUE__QUEST_TIME_OUT = "time_out";
    static constexpr const char* EVENT_DATA_VALUE__QUEST_CLICK = "click";
    static constexpr const char* EVENT_DATA_VALUE__QUEST_COLLECT = "collect";
};

/// A second set of steps for doubles under glass, which nothing sends.
struct QLAnalyticsProgressionDupe {
    static constexpr const char* VISIBLE = "visible";
    static constexpr const char* CLICK = "click";
    // Here this set parts from the EVENT_DATA_VALUE__DUPE_ words: those say "purchase" and
    // "expire", these "purchase_success" and "expired", and only these know a failed purchase.
    // VISIBLE and CLICK are alike in both. Swapping one set for the other would therefore change
    // what reports receive.
    static constexpr const char* PURCHASE_SUCCESS = "purchase_success";
    static constexpr const char* EXPIRED = "expired";
    static constexpr const char* PURCHASE_FAIL = "purchase_fail";
};

}  // namespace Quorlan::Velmora
