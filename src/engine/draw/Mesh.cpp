#include "engine/draw/Mesh.h"

#include <algorithm>

#include "engine/scene/Transform.h"

namespace Quorlan::Engine {

std::array<std::uint8_t, 4> PackColor(Color color) {
    const auto byte = [](float f) { return std::uint8_t(std::clamp(f, 0.0f, 1.0f) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

void Mesh::Clear() {
    m_vertices.clear();
    m_parts.clear();
}

void Mesh::AddQuad(const TextureRef& texture, const std::array<Vertex, 4>& corners) {
    if (m_parts.empty() || m_parts.back().texture != texture)
        m_parts.push_back({texture, m_vertices.size(), 0});
    m_vertices.insert(m_vertices.end(), corners.begin(), corners.end());
    m_parts.back().vertexCount += corners.size();
}

void Mesh::AddQuad(const TextureRef& texture, Rect area, Rect uv, Color tint) {
    std::array<Vertex, 4> corners;
    corners[0].position = {area.x, area.y};
    corners[1].position = {area.Right(), area.y};
    corners[2].position = {area.Right(), area.Top()};
    corners[3].position = {area.x, area.Top()};
    corners[0].uv = {uv.x, uv.y};
    corners[1].uv = {uv.Right(), uv.y};
    corners[2].uv = {uv.Right(), uv.Top()};
    corners[3].uv = {uv.x, uv.Top()};
    const auto packed = PackColor(tint);
    for (Vertex& corner : corners) corner.tint = packed;
    AddQuad(texture, corners);
}

void Mesh::AddLetter(const TextureRef& texture, Rect area, Rect uv, Color tint, std::uint8_t edge,
                     std::uint8_t softness) {
    AddQuad(texture, area, uv, tint);
    for (auto corner = m_vertices.end() - 4; corner != m_vertices.end(); ++corner) {
        corner->edge = edge;
        corner->softness = softness;
    }
}

void Mesh::Add(const Mesh& other) {
    for (const Part& part : other.m_parts) {
        if (m_parts.empty() || m_parts.back().texture != part.texture)
            m_parts.push_back({part.texture, m_vertices.size(), 0});
        const auto first = other.m_vertices.begin() + std::ptrdiff_t(part.firstVertex);
        m_vertices.insert(m_vertices.end(), first, first + std::ptrdiff_t(part.vertexCount));
        m_parts.back().vertexCount += part.vertexCount;
    }
}

void Mesh::Place(const Affine& toWorld) {
    for (Vertex& vertex : m_vertices) vertex.position = toWorld.Point(Vec3(vertex.position)).XY();
}

void Mesh::Tint(Color color) {
    const auto factor = PackColor(color);
    for (Vertex& vertex : m_vertices) {
        for (std::size_t i = 0; i < factor.size(); ++i)
            vertex.tint[i] = std::uint8_t((vertex.tint[i] * factor[i] + 127) / 255);
    }
}

Rect Mesh::Area() const {
    if (m_vertices.empty()) return {};
    Vec2 low = m_vertices.front().position;
    Vec2 high = low;
    for (const Vertex& vertex : m_vertices) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace Quorlan::Engine
