#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Asks the player to rate the game, now, later or never.
class Component_NGUI_ModalRateApp : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalRateApp>& type);

    void Show();
    void Hide();

    void Event_Button_Yes();
    void Event_Button_No();
    /// Closing the dialog is the same.
    void Event_Button_RemindMe();

  private:
    Engine::Handle<Component_NGUI_UITransition> m_uiTransitioner;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_dragonIcon;
};

}  // namespace Quorlan::Velmora
