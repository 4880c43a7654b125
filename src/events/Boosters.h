#pragma once

#include <cstdint>

#include "foundation/CurrencyID.h"

namespace Quorlan::Velmora {

/// What helps in a score puzzle, as buttons, offers and the player's choice name it.
enum class QLBoosterType : std::int32_t { None, ShovelSelected, BombSelected, SwapperSelected };
inline const char* const (&EnumNames(QLBoosterType))[4] {
    static constexpr const char* k_names[] = {"None", "ShovelSelected", "BombSelected", "SwapperSelected"};
    return k_names;
}

/// Boosters as goods. Each kind is a currency of its own, sold for gems.
namespace Boosters {

inline constexpr std::int32_t k_bundleSize = 5;

CurrencyID CurrencyOf(QLBoosterType booster);
std::int32_t CostOfOne(QLBoosterType booster);
std::int32_t CostOfBundle(QLBoosterType booster);

/// False when the gems don't suffice; the player is told.
bool PurchaseAndCredit(QLBoosterType booster, std::int32_t quantity, std::int32_t cost);
inline bool BuyOne(QLBoosterType booster) {
    return PurchaseAndCredit(booster, 1, CostOfOne(booster));
}
inline bool BuyBundle(QLBoosterType booster) {
    return PurchaseAndCredit(booster, k_bundleSize, CostOfBundle(booster));
}

}  // namespace Boosters

}  // namespace Quorlan::Velmora
