#pragma once

#include <cstdint>
#include <vector>

#include "foundation/CategoryID.h"

/// Prices rise with what the player has already.
namespace Quorlan::Velmora::PriceRise {

/// The price while objects of these item levels stand on the board: each adds `increment` 1, 3, 9 ... times,
/// more for higher levels.
std::int32_t ForItemLevels(std::int32_t baseCost, std::int32_t increment,
                           const std::vector<std::int32_t>& itemLevels);
/// The same for what stands there now.
std::int32_t ForCategory(std::int32_t baseCost, std::int32_t increment, CategoryID category);

}  // namespace Quorlan::Velmora::PriceRise
