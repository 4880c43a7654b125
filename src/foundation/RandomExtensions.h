#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

namespace QLRandomExtensions {

/// The list must not be empty.
template <typename T>
const T& Random(const std::vector<T>& list) {
    return list[static_cast<std::size_t>(Engine::Random::Int(0, static_cast<std::int64_t>(list.size()) - 1))];
}

/// The first that the search accepts, in an order that is another each time; no more of it is drawn than that
/// takes. Null without one. The list may change meanwhile.
template <typename T, typename Accept>
T* FindInRandomOrder(std::vector<T*> list, Accept&& accept) {
    for (; !list.empty(); list.pop_back()) {
        const auto last = static_cast<std::int64_t>(list.size()) - 1;
        std::swap(list[static_cast<std::size_t>(Engine::Random::Int(0, last))], list.back());
        if (accept(*list.back())) return list.back();
    }
    return nullptr;
}

}  // namespace QLRandomExtensions

namespace QLBoundsExtensions {

inline Engine::Vec2 RandomPoint(const Engine::Bounds& bounds) {
    const Engine::Vec3 min = bounds.Min();
    const Engine::Vec3 max = bounds.Max();
    const float x = Engine::Lerp(min.x, max.x, Engine::Random::UnitClosed());
    const float y = Engine::Lerp(min.y, max.y, Engine::Random::UnitClosed());
    return {x, y};
}

}  // namespace QLBoundsExtensions

}  // namespace Quorlan::Velmora
