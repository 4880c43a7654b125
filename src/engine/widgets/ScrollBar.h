#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

class ScrollView;

/// The bar beside a list: its thumb shows which part is in view, and moves the list when dragged. Hidden
/// while all is in view. The scroll view names it.
class ScrollBar : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<ScrollBar>& type);

    /// Where the view stands, from 0 at the content's start to 1 at its end, and which part of it is seen.
    void Show(ScrollView& view, float position, float seenPart);

    void OnCreate() override;
    void OnPress(Vec2 point) override;
    bool WantsDrags() const override { return true; }
    void OnDrag(Vec2 from, Vec2 to) override;

  private:
    /// From the start, in points.
    float Along(Vec2 worldPoint) const;
    float Length() const;
    float ThumbLength() const;
    void MoveBy(float distance);

    Handle<Widget> m_thumb;
    bool m_horizontal = false;
    Handle<ScrollView> m_view;
    float m_position = 0;
};

}  // namespace Quorlan::Engine
