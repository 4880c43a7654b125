#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// A switch with a picture and a text for each of its two states.
class ToggleButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ToggleButton>& type);

    bool isOn() const { return m_isOn; }
    bool Off() const { return !m_isOn; }
    void TurnOn() { Turn(true); }
    void TurnOff() { Turn(false); }
    void Turn(bool on);
    /// Bound to the button ahead of the owner's handler, which then reads the new state.
    void Event_ToggledByUIButton();

  private:
    Engine::Handle<Engine::SceneObject> m_buttonSpriteOn;
    Engine::Handle<Engine::SceneObject> m_buttonSpriteOff;
    Engine::Handle<Engine::Label> m_text;
    /// Terms.
    std::string OnText;
    std::string OffText;
    bool ShowElipsisAfterText = false;
    /// Off for switches that their owner turns.
    bool ToggleOnPress = true;
    bool m_isOn = false;
};

}  // namespace Quorlan::Velmora
