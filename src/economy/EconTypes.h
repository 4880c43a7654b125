/*
 * Names the reasons for gaining and for spending currency as 32-bit numbers, for code that credits
 * a purse or reports a payment.
 */
#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

/// Why the player got currency.
enum class EnumEconEarnType : std::int32_t {
    COLLECT,
    SELL,
    IAP,
    DAILY,
    TIME_PASS,
    BUY_ENERGY,
    BUY_STONE,
    BUY_COIN,
    CRM_CODE_REDEEM,
    // Shares the value 8 with the line above, so the two can't be told apart by number.
    CRM_GIFT_REDEEM = CRM_CODE_REDEEM,
};

/// What the player spent currency on.
enum class EnumEconSpendType : std::int32_t {
    SPEEDUP,
    // Leaves 1 unused, so LEVEL_REWARD is 3 and BUY_ITEM is 8.
    UNLOCK = 2,
    LEVEL_REWARD,
    WAKE_UP,
    BUY_ENERGY,
    BUY_STONE,
    BUY_COIN,
    BUY_ITEM,
    PLAY_LEVEL,
    BUY_GACHA,
    BUY_TIME,
    DOUBLE_REWARD,
    DUPLICATE,
    SPIN,
    RESPIN,
    EVENT_FINAL_ITEM,
    BUY_HEART,
    PLAY_SCORE_ATTACK,
    BOOSTER_PURCHASE,
    SPINNER_STANDARD,
    SPINNER_PREMIUM,
    BUY_BUNDLE,
    BUY_ITEM_DUZE,
};

}  // namespace Quorlan::Velmora
