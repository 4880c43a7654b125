#pragma once

#include <cmath>
#include <cstdint>
#include <numbers>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora::LMXTools::ExtensionMethods {

inline constexpr float k_degreesPerRadian = 180 / std::numbers::pi_v<float>;

/// From the upward axis, turning to the right.
inline float ToAngleDeg(Engine::Vec2 vector) {
    return std::atan2(vector.x, vector.y) * k_degreesPerRadian;
}
/// The unit vector at an angle from the rightward axis, turning upward.
inline Engine::Vec2 DegToVector(float angle) {
    const float radians = angle / k_degreesPerRadian;
    return {std::cos(radians), std::sin(radians)};
}
constexpr bool isPowerOfTwo(std::uint32_t x) {
    return x != 0 && (x & (~x + 1)) == x;
}

}  // namespace Quorlan::Velmora::LMXTools::ExtensionMethods
