#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Quorlan::Engine {

/// The named layers, from the back to the front. Their numbers go into sort keys.
namespace SortingLayers {

/// "Default".
inline constexpr int k_default = 1;

/// An unknown name is reported and gives "Default".
int Find(std::string_view name);
const std::string& NameOf(int layer);
const std::vector<std::string>& All();

}  // namespace SortingLayers

/// What draws above what, for widgets and world sprites alike: the later layer, then the higher order, then
/// the higher queue, then the nearer (smaller depth), then what came later.
struct SortKey {
    int layer = SortingLayers::k_default;
    int order = 0;
    int queue = 3000;
    float depth = 0;

    bool operator==(const SortKey&) const = default;
    /// Drawn before the other, thus below it.
    bool IsBelow(const SortKey& o) const {
        if (layer != o.layer) return layer < o.layer;
        if (order != o.order) return order < o.order;
        if (queue != o.queue) return queue < o.queue;
        return depth > o.depth;
    }
};

}  // namespace Quorlan::Engine
