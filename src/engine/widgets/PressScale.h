#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TouchListener.h"

namespace Quorlan::Engine {

/// Lets a button give way under the finger: the target shrinks while pressed.
class PressScale : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<PressScale>& type) {
        type.Field("target", &PressScale::m_target);
        type.Field("pressed", &PressScale::m_pressed);
        type.Field("hovered", &PressScale::m_hovered);
        type.Field("seconds", &PressScale::m_seconds);
    }

    /// What is scaled; its own object unless set.
    void SetTarget(SceneObject& target);

    void OnUpdate() override;
    void OnDisable() override;
    void OnHover(bool over) override { m_isHovered = over; }
    void OnPress(Vec2 /*point*/) override { m_isPressed = true; }
    void OnRelease() override { m_isPressed = false; }

  private:
    SceneObject& Target() const { return m_target ? *m_target : Object(); }
    void Scale(float factor);

    Handle<SceneObject> m_target;
    float m_pressed = 0.94f;
    float m_hovered = 1;
    float m_seconds = 0.08f;
    bool m_isHovered = false;
    bool m_isPressed = false;
    /// What the target's own scale is multiplied by now.
    float m_factor = 1;
};

}  // namespace Quorlan::Engine
