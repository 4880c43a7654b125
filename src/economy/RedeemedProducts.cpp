#include "economy/RedeemedProducts.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "engine/core/Log.h"
#include "events/DailyPass.h"
#include "game/Game.h"
#include "game/QLUtils.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_coins = "velmora_coin";
constexpr const char* k_gems = "velmora_gem";
constexpr const char* k_stone = "velmora_stone";
constexpr const char* k_gemsFor30Days = "velmora_gempack30day";

constexpr const char* k_isWaiting = "WAITING";

/// Gives back what counts as earned.
std::int32_t Grant(CurrencyID currency, std::int32_t amount) {
    const std::int32_t refused =
        Currencies::Credit(currency, amount, EnumEconEarnType::CRM_CODE_REDEEM, nullptr);
    SaveSet::SaveNow();
    // Coins and stone that were refused have come as things.
    return currency == CurrencyID::Premium ? amount - refused : amount;
}

bool GrantCurrencyGift(const RedeemGiftData& gift, CurrencyID currency) {
    if (gift.Amount <= 0) {
        Engine::Log::Error("A gift has no amount that can be given: " + std::to_string(gift.Amount));
        return false;
    }
    QLAnalyticsHelper::SendCRMGiftRedeemEconEarnEvent(currency, Grant(currency, gift.Amount), gift.ID);
    const auto amountOf = [&](CurrencyID given) { return given == currency ? gift.Amount : 0; };
    Game::WhenPlaying(
        [gems = amountOf(CurrencyID::Premium), coins = amountOf(CurrencyID::Emblems),
         stone = amountOf(CurrencyID::Stone)] { QLUtils::ShowGemsAwardedPopup(gems, coins, stone, false); });
    return true;
}

/// The first day's gems come at once.
bool GrantDaysOfGems() {
    const std::int32_t before = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    DailyPass::CRM_CreditDailyGemPack();
    if (!DailyPass::Instance()) return false;
    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium) - before;
    Game::WhenPlaying([gems] { QLUtils::ShowGemsAwardedPopup(gems, 0, 0, true); });
    return true;
}

bool GrantGift(const RedeemGiftData& gift) {
    if (gift.Product == k_gems) return GrantCurrencyGift(gift, CurrencyID::Premium);
    if (gift.Product == k_coins) return GrantCurrencyGift(gift, CurrencyID::Emblems);
    if (gift.Product == k_stone) return GrantCurrencyGift(gift, CurrencyID::Stone);
    if (gift.Product == k_gemsFor30Days) return GrantDaysOfGems();
    Engine::Log::Warning("Nobody knows the gift \"" + gift.Product + "\".");
    return false;
}

}  // namespace

bool CRMServiceCurrencyRedeemCodeImpl::CompleteRedeem(const RedeemedCodeData& code) {
    if (code.Product != m_product || code.Amount <= 0) return false;
    QLAnalyticsHelper::SendCRMCodeRedeemEconEarnEvent(m_currency, Grant(m_currency, code.Amount), code.Code);
    return true;
}

CRMServiceCurrencyGemRedeemCodeImpl::CRMServiceCurrencyGemRedeemCodeImpl()
    : CRMServiceCurrencyRedeemCodeImpl(k_gems, CurrencyID::Premium) {}
CRMServiceCurrencyEmblemRedeemCodeImpl::CRMServiceCurrencyEmblemRedeemCodeImpl()
    : CRMServiceCurrencyRedeemCodeImpl(k_coins, CurrencyID::Emblems) {}
CRMServiceCurrencyStoneRedeemCodeImpl::CRMServiceCurrencyStoneRedeemCodeImpl()
    : CRMServiceCurrencyRedeemCodeImpl(k_stone, CurrencyID::Stone) {}

bool CRMServiceRedeemGiftImpl::CompleteRedeem(const std::vector<RedeemGiftData>& gifts) {
    bool isAnyGranted = false;
    for (const RedeemGiftData& gift : gifts) {
        if (gift.Status == k_isWaiting && GrantGift(gift)) isAnyGranted = true;
    }
    return isAnyGranted;
}

}  // namespace Quorlan::Velmora
