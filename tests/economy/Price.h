#pragma once

#include <algorithm>
#include <optional>

#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/TimedShop.h"
#include "levels/LootTable.h"
#include "objects/kinds/DiscoveryChain.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

/// What the camp's shops ask for it in coins. What the home shop has can be bought every day.
inline std::optional<std::int32_t> ShopPriceOf(const MatchObjectDefinition& kind) {
    for (const ShopMenu_ItemDefinition* ware :
         ShopMenu_ItemDefinition::MenuItemDefinitionsPerTag.Item("home")) {
        if (ware->CurrencyType == CurrencyID::Emblems && ware->ObjectDef == &kind) return ware->BaseCost;
    }
    for (const auto& slot : TimedShop::SlotDefinitions) {
        for (const TimedShopMenu_ItemDefinition& ware : slot) {
            if (ware.CurrencyType != CurrencyID::Emblems) continue;
            const auto wares = LootTable::GetLoot_CreateIfNecessary(ware.LootOrPrefabId)->GetAllLoots();
            if (std::ranges::find(wares, kind.Prefab()) != wares.end()) return ware.BaseCost;
        }
    }
    return {};
}

/// What it costs in coins to have another one. What no shop has is made: five of the step before give two.
inline float PriceOf(const MatchObjectDefinition& kind) {
    const bool isMoney = kind.PrefabName.starts_with("Magic_Coin_");
    if (const auto price = ShopPriceOf(kind); price && !isMoney) return static_cast<float>(*price);
    const auto* before = kind.ChainPosition > 1
                             ? DiscoveryChain::GetChainSiblingAtIndex(&kind, kind.ChainPosition - 1)
                             : nullptr;
    if (before && !isMoney) return PriceOf(*before) * 5 / 2;
    return std::max(kind.Strength, static_cast<float>(kind.SellValue()));
}

}  // namespace Quorlan::Velmora
