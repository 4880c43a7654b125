#include "events/Boosters.h"

#include <iterator>

#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "fx/Sounds.h"

namespace Quorlan::Velmora {

namespace {

struct Offer {
    CurrencyID currency;
    std::int32_t one;
    std::int32_t bundle;
};

/// Prices come from the global sheet.
Offer OfferOf(QLBoosterType booster) {
    switch (booster) {
        case QLBoosterType::ShovelSelected:
            return {CurrencyID::Booster_Shovel, Currencies::k_PremiumCostShovel,
                    Currencies::k_PremiumCostBundleShovel};
        case QLBoosterType::BombSelected:
            return {CurrencyID::Booster_Bomb, Currencies::k_PremiumCostBomb,
                    Currencies::k_PremiumCostBundleBomb};
        case QLBoosterType::SwapperSelected:
            return {CurrencyID::Booster_Swapper, Currencies::k_PremiumCostSwapper,
                    Currencies::k_PremiumCostBundleSwapper};
        case QLBoosterType::None:
            break;
    }
    return {CurrencyID::NONE, 0, 0};
}

}  // namespace

CurrencyID Boosters::CurrencyOf(QLBoosterType booster) {
    return OfferOf(booster).currency;
}
std::int32_t Boosters::CostOfOne(QLBoosterType booster) {
    return OfferOf(booster).one;
}
std::int32_t Boosters::CostOfBundle(QLBoosterType booster) {
    return OfferOf(booster).bundle;
}

bool Boosters::PurchaseAndCredit(QLBoosterType booster, std::int32_t quantity, std::int32_t cost) {
    const CurrencyID currency = CurrencyOf(booster);
    const Purchase purchase{.Currency = CurrencyID::Premium,
                            .Cost = cost,
                            .SpendType = EnumEconSpendType::BOOSTER_PURCHASE,
                            .PlaceOutsideLevels = Purchase::k_worldMap};
    const PurchaseResult result = purchase.Make([&] {
        // What was paid for never falls off a full purse.
        Currencies::MakeSureCapIsAtLeast(currency, Currencies::GetCurrencyAmount(currency) + quantity);
        return Currencies::Credit(currency, quantity) == 0;
    });
    if (result == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
    if (result != PurchaseResult::Bought) return false;
    Sounds::Play(&AudioManager::SFX_BuyBoost);
    return true;
}

}  // namespace Quorlan::Velmora
