#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Makes the widget on its object a button. A disabled one looks so, and still takes the touch.
class Button : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<Button>& type);

    Event onClick;

    void SetEnabled(bool enabled) override;
    /// The tint while nothing happens to it.
    void SetDefaultColor(Color color);
    /// The sprite while it is enabled.
    void SetNormalSprite(const std::string& name);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnHover(bool over) override;
    void OnPress(Vec2 point) override;
    void OnRelease() override;
    void OnClick() override;
    bool IsHeard() const override { return true; }

  private:
    void ShowState();

    /// In a list: a touch on one that is cut off only brings it into view.
    bool m_needsFullView = false;
    /// It can't be taken back, and may come up below a finger that taps anyway: quick taps aren't meant for
    /// it.
    bool m_needsReading = false;
    Color m_defaultColor;
    /// What the default colour is multiplied by.
    Color m_hoverTint{1.06f, 1.06f, 1.06f, 1};
    Color m_pressedTint{0.88f, 0.88f, 0.88f, 1};
    Color m_disabledTint{0.75f, 0.75f, 0.75f, 1};
    std::string m_normalSprite;
    std::string m_disabledSprite;
    bool m_isCreated = false;
    bool m_isHovered = false;
    bool m_isPressed = false;
    bool m_wasRead = false;
    double m_lastTap = 0;
};

}  // namespace Quorlan::Engine
