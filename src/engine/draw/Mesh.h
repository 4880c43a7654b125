#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/Texture.h"

namespace Quorlan::Engine {

struct Affine;

/// One corner as the graphics card gets it.
struct Vertex {
    Vec2 position;
    /// In the texture; (0, 0) is its bottom left, (1, 1) its top right.
    Vec2 uv;
    std::array<std::uint8_t, 4> tint{255, 255, 255, 255};
    /// Hue, saturation, value and additive, from the material; set while batching.
    std::array<std::int16_t, 4> effect{};
    /// Which clip rectangle of the batch; set while batching.
    std::uint8_t clip = 0;
    /// For letters, which are drawn from distances: where their edge lies (0 for pictures), and how soft it
    /// is.
    std::uint8_t edge = 0;
    std::uint8_t softness = 0;
};

std::array<std::uint8_t, 4> PackColor(Color color);

/// Quads with their textures, in drawing order.
class Mesh {
  public:
    /// Neighbouring quads cut from one texture.
    struct Part {
        TextureRef texture;
        std::size_t firstVertex = 0;
        std::size_t vertexCount = 0;
    };

    void Clear();
    bool IsEmpty() const { return m_vertices.empty(); }
    /// Corners: bottom left, bottom right, top right, top left. A triangle repeats its last one.
    void AddQuad(const TextureRef& texture, const std::array<Vertex, 4>& corners);
    void AddQuad(const TextureRef& texture, Rect area, Rect uv, Color tint);
    /// For distance fields; see Vertex::edge.
    void AddLetter(const TextureRef& texture, Rect area, Rect uv, Color tint, std::uint8_t edge,
                   std::uint8_t softness);
    void Add(const Mesh& other);

    /// Moves all corners from an object's own space to the world.
    void Place(const Affine& toWorld);
    /// Multiplies every tint.
    void Tint(Color color);
    /// The smallest rectangle around all corners.
    Rect Area() const;

    const std::vector<Vertex>& Vertices() const { return m_vertices; }
    const std::vector<Part>& Parts() const { return m_parts; }

  private:
    std::vector<Vertex> m_vertices;
    std::vector<Part> m_parts;
};

}  // namespace Quorlan::Engine
