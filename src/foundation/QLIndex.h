#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

/// A place in one of the game's grids.
struct QLIndex {
    std::int32_t x = 0;
    std::int32_t y = 0;

    static const QLIndex zero;

    constexpr bool operator==(const QLIndex&) const = default;
    constexpr QLIndex operator+(QLIndex o) const { return {x + o.x, y + o.y}; }
    constexpr QLIndex operator-(QLIndex o) const { return {x - o.x, y - o.y}; }

    constexpr bool Equals(QLIndex o) const { return *this == o; }
    constexpr std::int32_t GetHashCode() const {
        return static_cast<std::int32_t>((static_cast<std::uint32_t>(x) * 397u) ^
                                         static_cast<std::uint32_t>(y));
    }
    constexpr Engine::Vec2 ToVector2() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    std::string ToString() const { return "(" + std::to_string(x) + ", " + std::to_string(y) + ")"; }

    /// Calls `fn(index)` for the rectangle from `from` (included) to `to` (excluded), row by row.
    template <typename Function>
    static void Enumerate(QLIndex from, QLIndex to, Function&& fn) {
        for (std::int32_t y = from.y; y < to.y; ++y) {
            for (std::int32_t x = from.x; x < to.x; ++x) fn(QLIndex{x, y});
        }
    }
};

inline constexpr QLIndex QLIndex::zero{};

/// The coordinates of a cell that belongs to a bigger thing on the map.
struct IntCoordinate2D {
    std::int32_t X = 0;
    std::int32_t Y = 0;

    constexpr bool operator==(const IntCoordinate2D&) const = default;
};

}  // namespace Quorlan::Velmora

template <>
struct std::hash<Quorlan::Velmora::QLIndex> {
    std::size_t operator()(Quorlan::Velmora::QLIndex index) const noexcept {
        return static_cast<std::size_t>(index.GetHashCode());
    }
};
