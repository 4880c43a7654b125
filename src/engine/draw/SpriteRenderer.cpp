#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/picking/PictureCollider.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

void SpriteRenderer::Describe(TypeDescriber<SpriteRenderer>& type) {
    DescribeRenderer(type);
    type.Field("sprite", &SpriteRenderer::m_sprite);
    type.Field("color", &SpriteRenderer::m_tint);
    type.Field("flipX", &SpriteRenderer::m_flipX);
    type.Field("flipY", &SpriteRenderer::m_flipY);
    type.Field("fit", &SpriteRenderer::m_fit);
    type.Field("size", &SpriteRenderer::m_size);
}

void SpriteRenderer::SetSprite(SpriteRef sprite) {
    m_sprite = std::move(sprite);
    ShapeChanged();
}

void SpriteRenderer::SetSpriteName(const std::string& name) {
    SetSprite(name.empty() ? nullptr : Sprite::Find(name));
}

void SpriteRenderer::SetTint(Color tint) {
    m_tint = tint;
    m_isStale = true;
}

void SpriteRenderer::SetFlipX(bool flip) {
    m_flipX = flip;
    ShapeChanged();
}

void SpriteRenderer::ShapeChanged() {
    m_isStale = true;
    if (auto* collider = Object().GetComponent<PictureCollider>()) collider->PictureChanged();
}

// Around the pivot, which flipping mirrors too.
Rect SpriteRenderer::LocalArea() const {
    if (!m_sprite) return {};
    const Vec2 size = m_fit == SpriteFit::Simple || m_size == Vec2{} ? m_sprite->size : m_size;
    const Vec2 pivot{m_flipX ? 1 - m_sprite->pivot.x : m_sprite->pivot.x,
                     m_flipY ? 1 - m_sprite->pivot.y : m_sprite->pivot.y};
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

bool SpriteRenderer::IsOpaqueAt(Vec2 localPoint) const {
    const Rect area = LocalArea();
    if (!area.Contains(localPoint)) return false;
    const Vec2 part{(localPoint.x - area.x) / area.width, (localPoint.y - area.y) / area.height};
    return m_sprite->IsOpaqueAt({m_flipX ? 1 - part.x : part.x, m_flipY ? 1 - part.y : part.y});
}

void SpriteRenderer::Refresh() const {
    const Affine& toWorld = Object().ToWorld();
    if (!m_isStale && m_place == Object().PlaceVersion()) return;
    m_isStale = false;
    m_place = Object().PlaceVersion();
    m_mesh.Clear();
    m_bounds = {toWorld.origin, {}};
    if (!m_sprite) return;
    const Rect area = LocalArea();
    AddSprite(m_mesh, *m_sprite, {m_fit, area, m_tint, m_flipX, m_flipY});
    m_mesh.Place(toWorld);
    m_bounds = BoundsOf(area);
}

Bounds SpriteRenderer::WorldBounds() const {
    Refresh();
    return m_bounds;
}

void SpriteRenderer::Submit(DrawList& list) {
    Refresh();
    list.Add(Key(), m_mesh, DrawnMaterial());
}

}  // namespace Quorlan::Engine
