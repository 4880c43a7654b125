#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/Texture.h"
#include "engine/scene/FieldReader.h"

namespace Quorlan::Engine {

struct Sprite;
using SpriteRef = std::shared_ptr<const Sprite>;

/// A picture, or a piece of one, with its size in the world.
struct Sprite {
    struct Border {
        float left = 0;
        float bottom = 0;
        float right = 0;
        float top = 0;
    };

    std::string name;
    TextureRef texture;
    /// The piece of the texture; see Vertex::uv.
    Rect uv{0, 0, 1, 1};
    /// In world units; interface points are a hundredth.
    Vec2 size;
    /// The point that stands on the object's place: (0, 0) bottom left, (1, 1) top right.
    Vec2 pivot{0.5f, 0.5f};
    /// What isn't stretched when sliced, in world units.
    Border border;
    /// What is opaque, as the art packer wrote it; empty if all of it counts as opaque.
    std::vector<std::string> outline;

    /// The packed sprite of this name. A missing one is reported once and gives a visible placeholder.
    static SpriteRef Find(std::string_view name);
    static bool Exists(std::string_view name);
    /// A whole texture as a sprite.
    static SpriteRef FromTexture(TextureRef texture, float pixelsPerUnit = 100, Vec2 pivot = {0.5f, 0.5f});
    /// Plain white, one unit wide and high.
    static const SpriteRef& White();
    /// Where its quad lies around the pivot.
    Rect Area() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    /// At a part of its width and height, from the bottom left.
    bool IsOpaqueAt(Vec2 part) const;
};

/// By name; an empty name is no sprite.
void ReadField(SpriteRef& value, const Json& json, FieldReader& reader);

}  // namespace Quorlan::Engine
