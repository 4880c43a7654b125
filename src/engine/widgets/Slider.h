#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// A bar that shows a value from 0 to 1, and lets the player set it if it is interactive.
class Slider : public LayoutPart, public TouchListener {
  public:
    static void Describe(TypeDescriber<Slider>& type);

    Event onChange;

    float Value() const { return m_value; }
    /// Shows at once.
    void SetValue(float value);
    /// The widget that grows with the value.
    Widget* Fill() const { return m_fill.Get(); }

    void OnCreate() override;
    bool Layout() override;
    bool WantsDrags() const override { return m_interactive; }
    void OnPress(Vec2 point) override { SetFromPoint(point); }
    void OnDrag(Vec2 from, Vec2 to) override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    void SetFromPoint(Vec2 point);

    float m_value = 0;
    bool m_interactive = false;
    Handle<Widget> m_fill;
    Handle<SceneObject> m_thumb;
    /// Between the bar's edge and its fill, in points.
    float m_padding = 0;
};

}  // namespace Quorlan::Engine
