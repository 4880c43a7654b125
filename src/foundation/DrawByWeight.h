#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <type_traits>

namespace Quorlan::Velmora {

template <class Item, class Weight>
struct WeightedDraw {
    /// Null when nothing has a weight.
    const Item* item = nullptr;
    Weight drawn{};
    Weight total{};
};

/// From 1 to the total, both included.
std::int32_t DrawBelow(std::int32_t totalWeight);
/// From 0 up to, never reaching, the total.
float DrawBelow(float totalWeight);

/// One of the items, each as often as its weight says; what weighs nothing is never drawn. The draw costs one
/// random number, whatever the items.
///
///     const Prize* prize = DrawByWeight(prizes, &Prize::weight).item;
template <class Items, class WeightOf>
auto DrawByWeight(const Items& items, const WeightOf& weightOf) {
    using Item = std::remove_reference_t<decltype(*items.begin())>;
    using Weight = std::remove_cvref_t<std::invoke_result_t<const WeightOf&, Item&>>;
    WeightedDraw<Item, Weight> draw;
    for (Item& item : items) draw.total += std::max(std::invoke(weightOf, item), Weight{});
    draw.drawn = DrawBelow(draw.total);
    Weight sum{};
    for (Item& item : items) {
        const Weight weight = std::invoke(weightOf, item);
        if (weight <= 0) continue;
        // Sums of fractions may end just below the draw: then it is the last one's.
        draw.item = &item;
        sum += weight;
        if (draw.drawn <= sum) break;
    }
    return draw;
}

}  // namespace Quorlan::Velmora
