#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {

/// The touchable shape of an object, in the object's own space. See Picking.
class Collider : public Component {
  public:
    /// The box around the shape in the world.
    const Bounds& WorldBounds() const;
    bool Contains(Vec2 worldPoint) const;

    void OnEnable() override;
    void OnDisable() override;
    void OnMoved() override;

  protected:
    /// To be called when the shape has changed.
    void ShapeChanged() { OnMoved(); }

  private:
    virtual Rect LocalBox() const = 0;
    virtual bool ContainsLocal(Vec2 point) const = 0;

    mutable Bounds m_worldBounds;
    mutable bool m_boundsAreStale = true;
};

class BoxCollider : public Collider {
  public:
    static void Describe(TypeDescriber<BoxCollider>& type);

    Vec2 Offset() const { return m_offset; }
    Vec2 Size() const { return m_size; }
    void SetBox(Vec2 offset, Vec2 size);

  private:
    Rect LocalBox() const override;
    bool ContainsLocal(Vec2 point) const override;

    Vec2 m_offset;
    Vec2 m_size{1, 1};
};

class CircleCollider : public Collider {
  public:
    static void Describe(TypeDescriber<CircleCollider>& type);

  private:
    Rect LocalBox() const override;
    bool ContainsLocal(Vec2 point) const override;

    Vec2 m_offset;
    float m_radius = 0.5f;
};

class PolygonCollider : public Collider {
  public:
    static void Describe(TypeDescriber<PolygonCollider>& type);

  private:
    Rect LocalBox() const override;
    bool ContainsLocal(Vec2 point) const override;

    std::vector<Vec2> m_points;
};

}  // namespace Quorlan::Engine
