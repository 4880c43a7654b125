#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "economy/ShopSaveManager.h"
#include "economy/ShopStock.h"
#include "economy/TimedShop.h"

namespace Quorlan::Velmora {

/// Something that the camp's shops sell for coins.
struct CoinWish {
    std::int32_t cost = 0;
    const MatchObjectDefinition* kind = nullptr;
    std::function<PurchaseResult(DrawnObject*&)> buy;

    /// All of them, the cheapest first. Locks that wait for a tap get it.
    static std::vector<CoinWish> All() {
        std::vector<CoinWish> wishes;
        for (const ShopButtonID shop : {ShopButtonID::EggShop, ShopButtonID::ChestShop}) {
            for (const auto* item : ShopStock::GetCandidateShopItemDefinitions(shop)) {
                if (item->ReadyToUnlock()) ShopSaveManager::NewUnlockActivated(item->SaveID);
                if (!item->Unlocked() || item->CurrencyType != CurrencyID::Emblems) continue;
                const std::int32_t cost = item->GetCurrentCost();
                wishes.push_back({cost, item->ObjectDef,
                                  [=](DrawnObject*& bought) { return item->Buy(cost, {}, bought); }});
            }
        }
        for (std::size_t slot = 0; slot < TimedShop::k_mysterySlot; ++slot) {
            const TimedShop::Offer offer = TimedShop::GetOffer(slot);
            if (offer.SoldOut() || offer.Item->CurrencyType != CurrencyID::Emblems) continue;
            const std::int32_t cost = offer.GetCurrentCost();
            wishes.push_back({cost, offer.ObjectDef,
                              [=](DrawnObject*& bought) { return TimedShop::Buy(slot, cost, {}, bought); }});
        }
        std::ranges::sort(wishes, {}, &CoinWish::cost);
        return wishes;
    }
};

}  // namespace Quorlan::Velmora
