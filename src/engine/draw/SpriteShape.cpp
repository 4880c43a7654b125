#include "engine/draw/SpriteShape.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Transform.h"

namespace Quorlan::Engine {

namespace {

/// Part of an area, given in fractions of it.
Rect Within(const Rect& area, const Rect& part) {
    return {area.x + part.x * area.width, area.y + part.y * area.height, part.width * area.width,
            part.height * area.height};
}

void AddPart(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape, const Rect& part) {
    mesh.AddQuad(sprite.texture, Within(shape.area, part), Within(sprite.uv, part), shape.tint);
}

/// The lines that cut a sliced sprite in three, along one axis.
struct Cuts {
    std::array<float, 4> place;
    std::array<float, 4> uv;
};

Cuts CutInThree(float start, float length, float uvStart, float uvLength, float spriteLength, float low,
                float high, float unit) {
    // Borders that don't fit give way evenly.
    const float both = (low + high) * unit;
    const float scale = both > length ? length / both * unit : unit;
    const float uvLow = low / spriteLength * uvLength;
    const float uvHigh = high / spriteLength * uvLength;
    return {{start, start + low * scale, start + length - high * scale, start + length},
            {uvStart, uvStart + uvLow, uvStart + uvLength - uvHigh, uvStart + uvLength}};
}

void AddSliced(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape) {
    const Rect& area = shape.area;
    const Sprite::Border& border = sprite.border;
    const Cuts x = CutInThree(area.x, area.width, sprite.uv.x, sprite.uv.width, sprite.size.x, border.left,
                              border.right, shape.unit);
    const Cuts y = CutInThree(area.y, area.height, sprite.uv.y, sprite.uv.height, sprite.size.y,
                              border.bottom, border.top, shape.unit);
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            const Rect place{x.place[column], y.place[row], x.place[column + 1] - x.place[column],
                             y.place[row + 1] - y.place[row]};
            if (place.width <= 0 || place.height <= 0) continue;
            const Rect uv{x.uv[column], y.uv[row], x.uv[column + 1] - x.uv[column],
                          y.uv[row + 1] - y.uv[row]};
            mesh.AddQuad(sprite.texture, place, uv, shape.tint);
        }
    }
}

void AddTiled(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape) {
    const Vec2 tile = sprite.size * shape.unit;
    if (tile.x <= 0 || tile.y <= 0) return;
    const Rect& area = shape.area;
    for (float y = 0; y < area.height; y += tile.y) {
        for (float x = 0; x < area.width; x += tile.x) {
            const Rect place{area.x + x, area.y + y, std::min(tile.x, area.width - x),
                             std::min(tile.y, area.height - y)};
            const Rect uv{sprite.uv.x, sprite.uv.y, sprite.uv.width * place.width / tile.x,
                          sprite.uv.height * place.height / tile.y};
            mesh.AddQuad(sprite.texture, place, uv, shape.tint);
        }
    }
}

/// Where a ray from the middle, turned so far from straight up, leaves the unit square.
Vec2 EdgePoint(float turn) {
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    const Vec2 ray{std::sin(angle), std::cos(angle)};
    const float reach = 0.5f / std::max(std::abs(ray.x), std::abs(ray.y));
    return Vec2{0.5f, 0.5f} + ray * reach;
}

void AddRound(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape, float amount) {
    const float direction = shape.fillFrom == FillFrom::Clockwise ? 1.0f : -1.0f;
    const auto corner = [&](Vec2 at) {
        Vertex vertex;
        vertex.position = {shape.area.x + at.x * shape.area.width, shape.area.y + at.y * shape.area.height};
        vertex.uv = {sprite.uv.x + at.x * sprite.uv.width, sprite.uv.y + at.y * sprite.uv.height};
        vertex.tint = PackColor(shape.tint);
        return vertex;
    };
    // One triangle up to each corner of the square, and one for the rest.
    constexpr std::array<float, 5> k_corners{0.125f, 0.375f, 0.625f, 0.875f, 1};
    float from = 0;
    for (float to : k_corners) {
        if (from >= amount) break;
        const Vertex last = corner(EdgePoint(std::min(to, amount) * direction));
        mesh.AddQuad(sprite.texture, {corner({0.5f, 0.5f}), corner(EdgePoint(from * direction)), last, last});
        from = to;
    }
}

void AddFilled(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape) {
    const float amount = std::clamp(shape.fillAmount, 0.0f, 1.0f);
    if (amount <= 0) return;
    switch (shape.fillFrom) {
        case FillFrom::Left:
            return AddPart(mesh, sprite, shape, {0, 0, amount, 1});
        case FillFrom::Right:
            return AddPart(mesh, sprite, shape, {1 - amount, 0, amount, 1});
        case FillFrom::Bottom:
            return AddPart(mesh, sprite, shape, {0, 0, 1, amount});
        case FillFrom::Top:
            return AddPart(mesh, sprite, shape, {0, 1 - amount, 1, amount});
        default:
            return AddRound(mesh, sprite, shape, amount);
    }
}

void AddUnflipped(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape) {
    switch (shape.fit) {
        case SpriteFit::Simple:
            return AddPart(mesh, sprite, shape, {0, 0, 1, 1});
        case SpriteFit::Sliced:
            return AddSliced(mesh, sprite, shape);
        case SpriteFit::Tiled:
            return AddTiled(mesh, sprite, shape);
        case SpriteFit::Filled:
            return AddFilled(mesh, sprite, shape);
    }
}

}  // namespace

void AddSprite(Mesh& mesh, const Sprite& sprite, const SpriteShape& shape) {
    if (!shape.flipX && !shape.flipY) return AddUnflipped(mesh, sprite, shape);
    Mesh flipped;
    AddUnflipped(flipped, sprite, shape);
    Affine mirror;
    const Vec2 center = shape.area.Center();
    if (shape.flipX) {
        mirror.xAxis.x = -1;
        mirror.origin.x = 2 * center.x;
    }
    if (shape.flipY) {
        mirror.yAxis.y = -1;
        mirror.origin.y = 2 * center.y;
    }
    flipped.Place(mirror);
    mesh.Add(flipped);
}

}  // namespace Quorlan::Engine
