#include "engine/widgets/Button.h"

#include <utility>

#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Engine {

namespace {

constexpr double k_secondsToRead = 0.5;

}  // namespace

void Button::Describe(TypeDescriber<Button>& type) {
    type.Field("onClick", &Button::onClick);
    type.Field("needsFullView", &Button::m_needsFullView);
    type.Field("needsReading", &Button::m_needsReading);
    type.Field("defaultColor", &Button::m_defaultColor);
    type.Field("hoverTint", &Button::m_hoverTint);
    type.Field("pressedTint", &Button::m_pressedTint);
    type.Field("disabledTint", &Button::m_disabledTint);
    type.Field("disabledSprite", &Button::m_disabledSprite);
}

void Button::OnCreate() {
    m_isCreated = true;
    if (Widget* widget = Object().GetComponent<Widget>()) {
        widget->MakeControl();
        if (m_defaultColor == Color{}) m_defaultColor = widget->GetColor();
    }
    if (const auto* sprite = Object().GetComponent<SpriteWidget>(); sprite && m_normalSprite.empty()) {
        m_normalSprite = sprite->SpriteName();
    }
    ShowState();
}

void Button::SetEnabled(bool enabled) {
    Component::SetEnabled(enabled);
    ShowState();
}

void Button::SetDefaultColor(Color color) {
    m_defaultColor = color;
    ShowState();
}

void Button::SetNormalSprite(const std::string& name) {
    m_normalSprite = name;
    ShowState();
}

void Button::OnEnable() {
    m_wasRead = false;
    // A new scene comes up below nobody's finger, but for one that taps on from the last scene.
    m_lastTap = World::IsChangingScenes() ? InterfaceInput::LastPressTime() : Time::UnscaledNow();
}

void Button::OnDisable() {
    m_isHovered = false;
    m_isPressed = false;
    ShowState();
}

void Button::OnHover(bool over) {
    m_isHovered = over;
    ShowState();
}

void Button::OnPress(Vec2 /*point*/) {
    m_isPressed = true;
    const double before = std::exchange(m_lastTap, Time::UnscaledNow());
    m_wasRead = m_wasRead || m_lastTap - before >= k_secondsToRead;
    ShowState();
}

void Button::OnRelease() {
    m_isPressed = false;
    ShowState();
}

void Button::OnClick() {
    if (m_needsReading && !m_wasRead) return;
    const Widget* widget = Object().GetComponent<Widget>();
    auto* list = m_needsFullView && widget ? Object().GetComponentAbove<ScrollView>() : nullptr;
    if (!list || !list->Reveal(*widget)) onClick.Fire();
}

void Button::ShowState() {
    Widget* widget = Object().GetComponent<Widget>();
    if (!m_isCreated || !widget) return;
    const Color tint = !IsEnabled()  ? m_disabledTint
                       : m_isPressed ? m_pressedTint
                       : m_isHovered ? m_hoverTint
                                     : Color{};
    widget->SetColor((m_defaultColor * tint).WithAlpha(widget->Alpha()));
    auto* sprite = dynamic_cast<SpriteWidget*>(widget);
    if (sprite && !m_disabledSprite.empty()) {
        sprite->SetSpriteName(IsEnabled() ? m_normalSprite : m_disabledSprite);
    } else if (sprite && !m_normalSprite.empty()) {
        sprite->SetSpriteName(m_normalSprite);
    }
}

}  // namespace Quorlan::Engine
