#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// Explains the daily pass of the gem store before the player takes it.
class Component_NGUI_ModalDailyPassConfirm : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalDailyPassConfirm>& type);

    void ShowForSubscription(const PremiumCurrencyPackDefinition& pack);
    void Event_OkayClicked();
    void Event_CancelClicked();

  private:
    Engine::Handle<Engine::Label> BodyText;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    const PremiumCurrencyPackDefinition* m_premiumPackDef = nullptr;
};

}  // namespace Quorlan::Velmora
