#pragma once

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

class Mesh;
struct Sprite;

/// How a sprite fills an area.
enum class SpriteFit {
    Simple,  // stretched
    Sliced,  // corners keep their size, edges and middle stretch
    Tiled,   // repeated at its own size
    Filled,  // only a part of it, as a meter shows
};
inline const char* const (&EnumNames(SpriteFit))[4] {
    static constexpr const char* k_names[] = {"Simple", "Sliced", "Tiled", "Filled"};
    return k_names;
}

/// Where a filled sprite grows from.
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };
inline const char* const (&EnumNames(FillFrom))[6] {
    static constexpr const char* k_names[] = {"Left", "Right",     "Bottom",
                                              "Top",  "Clockwise", "CounterClockwise"};
    return k_names;
}

struct SpriteShape {
    SpriteFit fit = SpriteFit::Simple;
    Rect area;
    Color tint;
    bool flipX = false;
    bool flipY = false;
    /// Local units in a world unit of the sprite: 100 for widgets, which measure in points.
    float unit = 1;
    FillFrom fillFrom = FillFrom::Left;
    /// From 0 to 1.
    float fillAmount = 1;
};

/// Adds the quads of a sprite drawn in this shape.
void AddSprite(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape);

}  // namespace Quorlan::Engine
