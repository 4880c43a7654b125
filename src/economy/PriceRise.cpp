/*
 * Works out a price that climbs with the objects on the board. ForCategory collects their item
 * levels and ForItemLevels adds up what each contributes, capped at the largest 32-bit value.
 */
#include "economy/PriceRise.h"

#include <algorithm>
#include <limits>

#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int64_t k_highestPrice = std::numeric_limits<std::int32_t>::max();

// Levels 0 and 1 give 1, level 2 gives 3, level 3 gives 9. The loop stops once past the cap, so
// the product with an increment still fits 64 bits.
std::int64_t Steps(std::int32_t itemLevel) {
    if (itemLevel < 0) return 0;
    std::int64_t steps = 1;
    for (std::int32_t level = 1; level < itemLevel && steps < k_highestPrice; ++level) steps *= 3;
    return steps;
}

}  // namespace

std::int32_t PriceRise::ForItemLevels(std::int32_t baseCost, std::int32_t increment,
                                      const std::vector<std::int32_t>& itemLevels) {
    if (increment <= 0) return baseCost;
    std::int64_t cost = baseCost;
    // Base 100, increment 10 and levels 1, 2 and 3 make 100 + 10 + 30 + 90 = 230. Capping each sum
    // keeps a long list from overflowing.
    for (const std::int32_t level : itemLevels)
        cost = std::min(cost + increment * Steps(level), k_highestPrice);
    return static_cast<std::int32_t>(cost);
}

std::int32_t PriceRise::ForCategory(std::int32_t baseCost, std::int32_t increment, CategoryID category) {
    std::vector<std::int32_t> itemLevels;
    if (const DrawnObject::List* objects = DrawnObject::CategoryObjects.Find(category)) {
        for (const DrawnObject* object : *objects) itemLevels.push_back(object->Definition->ItemLevel);
    }
    return ForItemLevels(baseCost, increment, itemLevels);
}

}  // namespace Quorlan::Velmora
