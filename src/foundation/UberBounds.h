#pragma once

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

/// An axis-aligned box in the world, given by its edges; y grows upward.
struct UberBounds {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    constexpr UberBounds() = default;
    /// Mind the order: the bottom comes before the top.
    constexpr UberBounds(float left, float right, float bottom, float top)
        : Left(left), Right(right), Top(top), Bottom(bottom) {}

    constexpr bool operator==(const UberBounds&) const = default;

    constexpr float X() const { return Left + HalfWidth(); }
    constexpr float Y() const { return Bottom + HalfHeight(); }
    constexpr float Width() const { return Right - Left; }
    constexpr float Height() const { return Top - Bottom; }
    constexpr float HalfWidth() const { return Width() * 0.5f; }
    constexpr float HalfHeight() const { return Height() * 0.5f; }

    constexpr void CenterOn(float x, float y) {
        const float halfWidth = HalfWidth();
        const float halfHeight = HalfHeight();
        *this = {x - halfWidth, x + halfWidth, y - halfHeight, y + halfHeight};
    }

    /// All ends included.
    constexpr bool ContainsX(float x) const { return Left <= x && x <= Right; }
    constexpr bool ContainsY(float y) const { return Bottom <= y && y <= Top; }
    constexpr bool Contains(Engine::Vec3 position) const {
        return ContainsX(position.x) && ContainsY(position.y);
    }
};

}  // namespace Quorlan::Velmora
