/*
 * Lays out a text and turns it into a mesh only when something has changed. Setters mark the
 * layout stale, Layout() rebuilds it on demand and then marks the mesh stale, and Submit() refills
 * the mesh before handing it to the draw list.
 */
#include "engine/text/TextMesh.h"

#include <nlohmann/json.hpp>

#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

void TextMesh::Describe(TypeDescriber<TextMesh>& type) {
    DescribeRenderer(type);
    type.Field("text", &TextMesh::m_text);
    type.Field("style", &TextMesh::m_style);
    type.Field("pivot", &TextMesh::m_pivot);
}

void TextMesh::SetText(const std::string& text) {
    if (text == m_text) return;
    m_text = text;
    m_isStale = true;
}

void TextMesh::SetStyle(const TextStyle& style) {
    m_style = style;
    m_isStale = true;
}

void TextMesh::SetColor(Color color) {
    if (color == m_style.color) return;
    m_style.color = color;
    m_isStale = true;
}

const TextLayout& TextMesh::Layout() const {
    if (m_isStale) {
        m_layout = TextLayout(m_text, m_style);
        m_isStale = false;
        m_meshIsStale = true;
    }
    return m_layout;
}

// The pivot is a share of the size: 200 by 40 with pivot (0.5, 0.5) has its corner at (-100, -20).
Bounds TextMesh::WorldBounds() const {
    const Vec2 size = Layout().Size();
    return BoundsOf({-m_pivot.x * size.x, -m_pivot.y * size.y, size.x, size.y});
}

void TextMesh::Submit(DrawList& list) {
    // Layout() comes before the check below, since it may set m_meshIsStale.
    const TextLayout& layout = Layout();
    const Affine& toWorld = Object().ToWorld();
    if (m_meshIsStale || m_place != Object().PlaceVersion()) {
        m_meshIsStale = false;
        m_place = Object().PlaceVersion();
        m_mesh.Clear();
        layout.AddTo(m_mesh, {}, m_pivot);
        m_mesh.Place(toWorld);
    }
    list.Add(Key(), m_mesh, DrawnMaterial());
}

void TextMesh::OnDump(nlohmann::ordered_json& out) const {
    out["text"] = m_text;
}

}  // namespace Quorlan::Engine
