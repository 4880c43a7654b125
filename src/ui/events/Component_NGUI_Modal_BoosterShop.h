#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "events/Boosters.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Sells one kind of booster, alone or by the bundle.
class Component_NGUI_Modal_BoosterShop : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_Modal_BoosterShop>& type);

    void Show(QLBoosterType booster);
    void ClosePopup() { m_transitioner->Hide(); }
    void OnPurchaseSingleClicked();
    void OnPurchaseBundleClicked();

  private:
    QLBoosterType m_booster = QLBoosterType::None;
    Engine::Handle<Engine::Label> header;
    Engine::Handle<Engine::Label> description;
    std::vector<Engine::Handle<Engine::SpriteWidget>> icons;
    Engine::Handle<Engine::Label> labelCostOfOne;
    Engine::Handle<Engine::Label> labelCostOfBundle;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
