#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// What a live event offers once while it runs.
class Component_NGUI_ModalEventTimedOffer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalEventTimedOffer>& type);

    void Show();
    void Hide() { m_transitioner->Hide(); }
    void Purchase();

  private:
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> goldAmountLabel;
    Engine::Handle<Engine::Label> gemAmountLabel;
    Engine::Handle<Engine::Label> resourceAmountLabel;
    Engine::Handle<Engine::Label> priceLabel;
    Engine::Handle<Engine::SpriteWidget> resourceIcon;
};

}  // namespace Quorlan::Velmora
