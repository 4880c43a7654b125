#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Tells what the daily pass gave today, and what is still to come.
class Component_NGUI_ModalCollectDailyGems : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalCollectDailyGems>& type);

    /// There must be a pass.
    void Show();
    void Event_OkayClicked();

  private:
    Engine::Handle<Engine::Label> BodyText;
    Engine::Handle<Engine::Label> Label_PlusGems;
    Engine::Handle<Engine::SceneObject> Label_ComeBackTomorrow;
    Engine::Handle<Engine::SceneObject> Label_CollectionComplete;
    Engine::Handle<Engine::Widget> m_burstParticlesInFrontOfThis;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
