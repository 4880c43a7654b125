#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// The purse of gems leads to the gem store, unless a child plays.
class Component_NGUI_PremiumPurchaseButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_PremiumPurchaseButton>& type) {
        type.Required("m_childLockIcon", &Component_NGUI_PremiumPurchaseButton::m_childLockIcon);
        type.Method("Event_Tapped", &Component_NGUI_PremiumPurchaseButton::Event_Tapped);
    }

    void Event_Tapped();

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::SceneObject> m_childLockIcon;
};

}  // namespace Quorlan::Velmora
