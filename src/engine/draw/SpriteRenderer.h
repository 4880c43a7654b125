#pragma once

#include "engine/draw/Mesh.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShape.h"

namespace Quorlan::Engine {

/// Shows a sprite at its object's place.
class SpriteRenderer : public Renderer {
  public:
    static void Describe(TypeDescriber<SpriteRenderer>& type);

    const SpriteRef& GetSprite() const { return m_sprite; }
    void SetSprite(SpriteRef sprite);
    /// By name; an empty one shows nothing.
    void SetSpriteName(const std::string& name);
    Color Tint() const { return m_tint; }
    void SetTint(Color tint);
    void SetFlipX(bool flip);

    /// Its quad, in the object's own space; nothing without a sprite.
    Rect LocalArea() const;
    /// Whether the picture is opaque at a point of the object's own space.
    bool IsOpaqueAt(Vec2 localPoint) const;

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) override;

  private:
    void ShapeChanged();
    /// Brings quads and bounds up to date with the sprite and its place.
    void Refresh() const;

    SpriteRef m_sprite;
    Color m_tint;
    bool m_flipX = false;
    bool m_flipY = false;
    SpriteFit m_fit = SpriteFit::Simple;
    /// Counts for every fit but the simple one; none is the sprite's own.
    Vec2 m_size;

    mutable Mesh m_mesh;
    mutable Bounds m_bounds;
    mutable bool m_isStale = true;
    mutable std::uint32_t m_place = 0;
};

}  // namespace Quorlan::Engine
