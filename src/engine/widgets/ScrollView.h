#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/ScrollBar.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Moves a long content behind the window of its (usually clipping) panel. Let go in motion, the content
/// glides on; pulled beyond its end, it springs back. A content with a widget of its own is as large as that;
/// otherwise as all widgets in it together.
class ScrollView : public LayoutPart, public TouchListener {
  public:
    static void Describe(TypeDescriber<ScrollView>& type);

    SceneObject* Content() const { return m_content.Get(); }
    /// How far the window has gone over the content: y is negative further down.
    Vec2 ClipOffset() const;
    /// (0, 0) shows the content's top left, (1, 1) its bottom right.
    void SetDragPosition(Vec2 position, bool updateBars = true);
    void ResetPosition();
    /// In points; ends any motion.
    void MoveBy(Vec2 distance);
    /// The same, but gliding there.
    void GlideBy(Vec2 distance);
    /// Glides until all of a part of the content is in view. False when it is already, as far as that goes.
    bool Reveal(const Widget& part);
    /// The content has got another size. It stays at its start until the player has moved it.
    void ContentChanged() { m_contentChanged = true; }

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    bool Layout() override;
    bool WantsDrags() const override { return true; }
    void OnDragStart() override;
    void OnDrag(Vec2 from, Vec2 to) override;
    void OnDragEnd() override;
    bool OnScroll(float amount) override;

  private:
    /// None while it is squashed to nothing, as in a dialog that is opening: it can't be measured then.
    const Widget* Window() const;
    /// In the window's own space.
    Bounds AreaOf(const Widget& part) const;
    /// Around all widgets of the content, in the window's own space.
    Rect ContentArea() const;
    /// What brings the content back into its limits.
    Vec2 Correction() const;
    Vec2 Room() const;
    Vec2 OnAxes(Vec2 distance) const { return {m_horizontal ? distance.x : 0, m_vertical ? distance.y : 0}; }
    void Shift(Vec2 distance);
    void UpdateBar();

    Handle<SceneObject> m_content;
    Handle<ScrollBar> m_bar;
    /// Shown while something lies beyond the content's visible part.
    Handle<SceneObject> m_moreBefore;
    Handle<SceneObject> m_moreAfter;
    bool m_horizontal = false;
    bool m_vertical = true;
    /// Free space at the content's ends, in points.
    float m_padding = 0;
    /// What is smaller than the window lies in its middle, not at its start.
    bool m_centers = false;

    Vec2 m_origin;
    bool m_wasMoved = false;
    bool m_contentChanged = false;
    Vec2 m_windowSize;
    bool m_isDragged = false;
    bool m_isMoving = false;
    Vec2 m_velocity;
    Vec2 m_glideLeft;
    Vec2 m_draggedThisFrame;
};

}  // namespace Quorlan::Engine
