#include "ui/toolkit/ToggleButton.h"

#include "engine/widgets/InterfaceInput.h"
#include "text/ScriptLocalization.h"

namespace Quorlan::Velmora {

void ToggleButton::Describe(Engine::TypeDescriber<ToggleButton>& type) {
    type.Required("m_buttonSpriteOn", &ToggleButton::m_buttonSpriteOn);
    type.Required("m_buttonSpriteOff", &ToggleButton::m_buttonSpriteOff);
    type.Required("m_text", &ToggleButton::m_text);
    type.Required("OnText", &ToggleButton::OnText);
    type.Required("OffText", &ToggleButton::OffText);
    type.Field("ShowElipsisAfterText", &ToggleButton::ShowElipsisAfterText);
    type.Field("ToggleOnPress", &ToggleButton::ToggleOnPress);
    type.Method("TurnOn", &ToggleButton::TurnOn);
    type.Method("TurnOff", &ToggleButton::TurnOff);
    type.Method("Event_ToggledByUIButton", &ToggleButton::Event_ToggledByUIButton);
}

void ToggleButton::Turn(bool on) {
    m_isOn = on;
    if (m_buttonSpriteOn) m_buttonSpriteOn->SetActive(on);
    if (m_buttonSpriteOff) m_buttonSpriteOff->SetActive(!on);
    const std::string text = ScriptLocalization::Get(on ? OnText : OffText);
    if (m_text) m_text->SetText(ShowElipsisAfterText ? text + "..." : text);
}

void ToggleButton::Event_ToggledByUIButton() {
    Engine::InterfaceInput::DropSecondClick();
    if (ToggleOnPress) Turn(!m_isOn);
}

}  // namespace Quorlan::Velmora
