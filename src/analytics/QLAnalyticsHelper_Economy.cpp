#include "analytics/GameEvent.h"
#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/Log.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora {

namespace {

const char* TextOf(EnumEconSpendType type) {
    switch (type) {
        case EnumEconSpendType::SPEEDUP:
            return "speedup";
        case EnumEconSpendType::UNLOCK:
            return "unlock";
        case EnumEconSpendType::LEVEL_REWARD:
            return "level_reward";
        case EnumEconSpendType::WAKE_UP:
            return "wake_up";
        case EnumEconSpendType::BUY_ENERGY:
            return "buy_energy";
        case EnumEconSpendType::BUY_STONE:
            return "buy_stone";
        case EnumEconSpendType::BUY_COIN:
            return "buy_coin";
        case EnumEconSpendType::BUY_ITEM:
            return "buy_item";
        case EnumEconSpendType::PLAY_LEVEL:
            return "play_level";
        case EnumEconSpendType::BUY_GACHA:
            return "buy_gacha";
        case EnumEconSpendType::BUY_TIME:
            return "buy_time";
        case EnumEconSpendType::DOUBLE_REWARD:
            return "double_reward";
        case EnumEconSpendType::DUPLICATE:
            return "duplicate";
        case EnumEconSpendType::SPIN:
            return "spin";
        case EnumEconSpendType::RESPIN:
            return "respin";
        case EnumEconSpendType::EVENT_FINAL_ITEM:
            return "final_item";
        case EnumEconSpendType::BUY_HEART:
            return "buy_heart";
        case EnumEconSpendType::PLAY_SCORE_ATTACK:
            return "score_attack";
        case EnumEconSpendType::BOOSTER_PURCHASE:
            return "booster";
        case EnumEconSpendType::SPINNER_STANDARD:
            return "standard_spinner";
        case EnumEconSpendType::SPINNER_PREMIUM:
            return "premium_spinner";
        case EnumEconSpendType::BUY_ITEM_DUZE:
            return "buy_item_duze";
        case EnumEconSpendType::BUY_BUNDLE:
            break;
    }
    return "";
}

const char* TextOf(EnumEconEarnType type) {
    switch (type) {
        case EnumEconEarnType::COLLECT:
            return "collect";
        case EnumEconEarnType::SELL:
            return "sell";
        case EnumEconEarnType::IAP:
            return "iap";
        case EnumEconEarnType::DAILY:
            return "daily";
        case EnumEconEarnType::TIME_PASS:
            return "time_pass";
        case EnumEconEarnType::BUY_ENERGY:
            return "buy_energy";
        case EnumEconEarnType::BUY_STONE:
            return "stone";
        case EnumEconEarnType::BUY_COIN:
            return "buy_coin";
        case EnumEconEarnType::CRM_CODE_REDEEM:
            return "redeemed_code";
    }
    return "";
}

void SendRedeemed(CurrencyID currency, std::int32_t amount, const char* idKey, const std::string& id) {
    using Words = AnalyticsWords;
    GameEvent(Words::EVENT_NAME__ECON_EARN)
        .Add(Words::EVENT_DATA_KEY__CURRENCY, QLAnalyticsHelper::getCurrencyStrValue(currency))
        .Add(Words::EVENT_DATA_KEY__TYPE, TextOf(EnumEconEarnType::CRM_CODE_REDEEM))
        .Add(idKey, id)
        .Add(Words::EVENT_DATA_KEY__AMOUNT, amount)
        .AddCommon()
        .Send();
}

}  // namespace

void QLAnalyticsHelper::SendEconSpendEvent(CurrencyID currency, EnumEconSpendType type,
                                           const std::string& levelID,
                                           const MatchObjectDefinition* definition, std::int64_t instanceID,
                                           std::int32_t amount) {
    GameEvent(EVENT_NAME__ECON_SPEND)
        .Add(EVENT_DATA_KEY__CURRENCY, getCurrencyStrValue(currency))
        .Add(EVENT_DATA_KEY__TYPE, TextOf(type))
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__AMOUNT, amount)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendEconEarnEvent(CurrencyID currency, EnumEconEarnType type,
                                          const std::string& levelID, const MatchObjectDefinition* definition,
                                          std::int64_t instanceID, std::int32_t amount,
                                          const std::string& redeemedCode,
                                          const std::string& /*redeemedGiftID*/) {
    if (type == EnumEconEarnType::CRM_CODE_REDEEM) {
        SendCRMCodeRedeemEconEarnEvent(currency, amount, redeemedCode);
        return;
    }
    GameEvent(EVENT_NAME__ECON_EARN)
        .Add(EVENT_DATA_KEY__CURRENCY, getCurrencyStrValue(currency))
        .Add(EVENT_DATA_KEY__TYPE, TextOf(type))
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__AMOUNT, amount)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendCRMCodeRedeemEconEarnEvent(CurrencyID currency, std::int32_t amount,
                                                       const std::string& code) {
    SendRedeemed(currency, amount, EVENT_DATA_KEY__REDEEMED_CODE, code);
}

void QLAnalyticsHelper::SendCRMGiftRedeemEconEarnEvent(CurrencyID currency, std::int32_t amount,
                                                       const std::string& giftID) {
    SendRedeemed(currency, amount, EVENT_DATA_KEY__REDEEMED_GIFT_ID, giftID);
}

void QLAnalyticsHelper::SendStoreFunnelEvent(const std::string& storeType, const std::string& eventType,
                                             const MatchObjectDefinition* definition, std::int64_t instanceID,
                                             const std::string& screen) {
    GameEvent(EVENT_NAME__STORE_FUNNEL)
        .Add(EVENT_DATA_KEY__STORE_TYPE, storeType)
        .Add(EVENT_DATA_KEY__TYPE, eventType)
        .Add(EVENT_DATA_KEY__SCREEN, screen)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendStoreFunnelIAPEvent(const std::string& storeType,
                                                const std::string& /*eventType*/,
                                                const PremiumCurrencyPackDefinition* /*pack*/,
                                                const std::string& /*screen*/) {
    Engine::Log::Info("SendStoreFunnelIAPEvent+" + storeType);
}

void QLAnalyticsHelper::SendTimedBundleEvent(const std::string& offerType, const std::string& step,
                                             const std::string& chestID, double secondsLeft) {
    Engine::Log::Info("SendTimedBundleEvent+" + offerType);
    GameEvent(EVENT_NAME__OFFERS)
        .Add(EVENT_DATA_KEY__OFFER_TYPE, offerType)
        .Add(EVENT_DATA_KEY__STEP, step)
        .Add(EVENT_DATA_KEY__CHEST_ID, Framework::StringUtils::ToLower(chestID))
        .Add(EVENT_DATA_KEY__CHEST_COOLDOWN, secondsLeft)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendLevelRewardEvent(const std::string& levelID,
                                             const MatchObjectDefinition* definition, std::int64_t instanceID,
                                             bool taken, CurrencyID currency, std::int32_t price) {
    GameEvent(EVENT_NAME__LEVEL_REWARD)
        .Add(EVENT_DATA_KEY__LEVEL, levelID)
        .Add(EVENT_DATA_KEY__TAKEN, taken)
        .Add(EVENT_DATA_KEY__CURRENCY, getCurrencyStrValue(currency))
        .Add(EVENT_DATA_KEY__PRICE, price)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Send();
}

void QLAnalyticsHelper::SendProgressionDupeEvent(const std::string& step,
                                                 const MatchObjectDefinition* definition,
                                                 std::int64_t instanceID, double secondsLeft,
                                                 std::int64_t gemAmount) {
    GameEvent(EVENT_NAME__PROGRESSION_DUPE_FUNNEL)
        .Add(EVENT_DATA_KEY__STEP, step)
        .Add(EVENT_DATA_KEY__COOLDOWN, secondsLeft)
        .AddCommon()
        .AddItem(definition, instanceID)
        .Add(EVENT_DATA_KEY__AMOUNT, gemAmount)
        .Send();
}

void QLAnalyticsHelper::SendRewardChestEvent(const std::string& chestType, const std::string& step,
                                             const std::string& chestID, std::int32_t slot,
                                             std::int32_t secondsLeft) {
    GameEvent(EVENT_NAME__REWARD_CHESTS)
        .Add(EVENT_DATA_KEY__CHEST_TYPE, chestType)
        .Add(EVENT_DATA_KEY__STEP, step)
        .Add(EVENT_DATA_KEY__CHEST_ID, chestID)
        .Add(EVENT_DATA_KEY__CHEST_SLOT, slot)
        .Add(EVENT_DATA_KEY__CHEST_COOLDOWN, secondsLeft)
        .AddCommon()
        .Send();
}

}  // namespace Quorlan::Velmora
