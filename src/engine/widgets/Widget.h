#pragma once

#include "engine/draw/Mesh.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

class Panel;

/// A rectangle of the interface, measured in points: the units of its object's own space. What it shows is up
/// to the classes below; a plain widget shows nothing, but groups, fades and takes touches.
class Widget : public Renderer {
  public:
    /// What a finger finds without looking.
    static constexpr float k_leastTouch = 170;

    static void Describe(TypeDescriber<Widget>& type) { DescribeWidget(type); }

    Vec2 Size() const { return m_size; }
    float Width() const { return m_size.x; }
    float Height() const { return m_size.y; }
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, m_size.y}); }
    void SetHeight(float height) { SetSize({m_size.x, height}); }
    /// Which point of the rectangle lies on the object's origin: (0, 0) is the bottom left, (1, 1) the top
    /// right.
    Vec2 Pivot() const { return m_pivot; }
    void SetPivot(Vec2 pivot);
    Rect LocalRect() const;
    /// Where the rectangle lies in its parent object's space, if it isn't rotated.
    Rect RectInParent() const;
    void SetRectInParent(Rect rect);
    /// The point at a fraction of the rectangle.
    Vec3 WorldPoint(Vec2 fraction) const;
    Vec2 ToLocal(Vec2 worldPoint) const;
    bool ContainsWorldPoint(Vec2 point) const { return LocalRect().Contains(ToLocal(point)); }
    Bounds WorldBounds() const override;

    const Color& GetColor() const { return m_color; }
    void SetColor(Color color);
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha) { SetColor(m_color.WithAlpha(alpha)); }
    /// Its own alpha times that of all widgets above it.
    float TotalAlpha() const;

    /// Among its siblings the widget with the higher number is drawn later, with all that is below it; equal
    /// ones in the order of the tree. A negative number puts it behind its parent.
    int Order() const { return m_order; }
    void SetOrder(int order);
    /// Its place among everything that is drawn. Neighbours are two apart, so that other things fit between;
    /// 0 while it isn't live.
    int RenderQueue() const;
    SortKey Key() const override;

    /// Whether pointers stop here. Nothing behind it, in the interface or on the board, then gets them.
    bool TakesTouches() const { return m_takesTouches; }
    void SetTakesTouches(bool takes) { m_takesTouches = takes; }
    /// For buttons and the like: a finger that misses a small one by a little still means it, unless it hits,
    /// or is nearer to, another.
    void MakeControl();
    bool IsControl() const { return m_takesTouches && m_leastTouch > 0; }
    /// The rectangle, grown about its middle to the least size of a control.
    Rect TouchRect() const;

    /// The nearest live widget above.
    Widget* ParentWidget() const;
    /// The part of the world that the clipping panels above leave visible; none without such panels.
    std::optional<Rect> ClipArea() const;
    /// The same for what is below it.
    virtual std::optional<Rect> ClipAreaBelow() const { return ClipArea(); }

    bool IsVeiling() const final { return true; }
    Veil VeilBelow() const final;
    Veil VeilOver() const final;
    void Submit(DrawList& list) final;
    void OnEnable() override;
    void OnDisable() override;
    void OnMoveInTree() override;
    void OnDump(nlohmann::ordered_json& out) const override;

  protected:
    /// The fields that all kinds of widgets share.
    template <class T>
    static void DescribeWidget(TypeDescriber<T>& type) {
        DescribeRenderer(type);
        type.Property("size", &T::SetSize);
        type.Property("pivot", &T::SetPivot);
        type.Property("color", &T::SetColor);
        type.Property("alpha", &T::SetAlpha);
        type.Property("order", &T::SetOrder);
        type.Property("takesTouches", &T::SetTakesTouches);
        type.Property("leastTouch", &T::SetLeastTouch);
    }

    /// Adds what it shows, in its own space.
    virtual void Draw(Mesh& /*mesh*/) {}
    /// What it shows has changed.
    void Redraw() { m_meshIsStale = true; }
    /// After the size or pivot changed.
    virtual void OnResize() {}

  private:
    friend class WidgetOrder;
    friend class WidgetVisitor;

    void RefreshMesh();
    void SetLeastTouch(float points) { m_leastTouch = points; }

    Vec2 m_size{100, 100};
    Vec2 m_pivot{0.5f, 0.5f};
    Color m_color;
    int m_order = 0;
    bool m_takesTouches = false;
    /// Width and height of a control's touch area; negative until somebody says.
    float m_leastTouch = -1;

    // Kept by WidgetOrder.
    Handle<Widget> m_parentWidget;
    Handle<Panel> m_clippingPanel;
    /// In the drawing order; -1 while it has none.
    int m_place = -1;

    Mesh m_mesh;
    bool m_meshIsStale = true;
    std::uint32_t m_meshPlace = 0;
};

}  // namespace Quorlan::Engine
