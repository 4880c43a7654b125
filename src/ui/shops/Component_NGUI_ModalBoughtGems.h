#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// Thanks for a gem pack and shows what it gave.
class Component_NGUI_ModalBoughtGems : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalBoughtGems>& type);

    void ShowFor(const PremiumCurrencyPackDefinition& def);
    void Event_Hide();

  private:
    Engine::Handle<Engine::Label> BodyText;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_iconContainer;
    Engine::Handle<Engine::Widget> WidgetToCreateParticlesOver;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
