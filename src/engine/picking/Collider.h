#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/SortKey.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {

class Renderer;

/// The touchable shape of an object, in the object's own space. See Picking.
class Collider : public Component {
  public:
    /// How a finger meets it, better and better. Where it shows nothing, a thumb may still have meant it.
    enum class Touch { None, Above, Beside, On };

    /// The box around the shape in the world.
    const Bounds& WorldBounds() const;
    Touch TouchAt(Vec2 worldPoint) const;
    /// What lies above what, as with pictures. A bare shape lies where the picture above it in the tree does,
    /// but for its own depth.
    SortKey Key() const;

    void OnEnable() override;
    void OnDisable() override;
    void OnMoved() override;

  protected:
    /// To be called when the shape has changed.
    void ShapeChanged() { OnMoved(); }
    /// Whose place in the drawing order the shape has; none without any.
    virtual const Renderer* Picture() const;

  private:
    virtual Rect LocalBox() const = 0;
    virtual Touch TouchAtLocal(Vec2 point) const = 0;

    mutable Bounds m_worldBounds;
    mutable bool m_boundsAreStale = true;
};

class BoxCollider : public Collider {
  public:
    static void Describe(TypeDescriber<BoxCollider>& type);

    Vec2 Offset() const { return m_offset; }
    Vec2 Size() const { return m_size; }
    void SetBox(Vec2 offset, Vec2 size);

  protected:
    Rect LocalBox() const override;
    Touch TouchAtLocal(Vec2 point) const override;

    Vec2 m_offset;
    Vec2 m_size{1, 1};
};

class CircleCollider : public Collider {
  public:
    static void Describe(TypeDescriber<CircleCollider>& type);

  private:
    Rect LocalBox() const override;
    Touch TouchAtLocal(Vec2 point) const override;

    Vec2 m_offset;
    float m_radius = 0.5f;
};

class PolygonCollider : public Collider {
  public:
    static void Describe(TypeDescriber<PolygonCollider>& type);

  private:
    Rect LocalBox() const override;
    Touch TouchAtLocal(Vec2 point) const override;

    std::vector<Vec2> m_points;
};

}  // namespace Quorlan::Engine
