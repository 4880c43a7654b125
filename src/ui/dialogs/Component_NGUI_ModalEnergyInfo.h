#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// How many chalices the player has, when the next one comes, and a button that fills them for gems.
class Component_NGUI_ModalEnergyInfo : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalEnergyInfo>& type);

    void Event_Show();
    void Event_OkayClicked();
    void Event_RefillClicked();

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> EnergyCount;
    /// Above the countdown; none runs while the purse is full.
    Engine::Handle<Engine::SceneObject> CountdownCaption;
    Engine::Handle<Engine::Label> EnergyCountdown;
    Engine::Handle<Engine::Button> ButtonRefill;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
