#pragma once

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
