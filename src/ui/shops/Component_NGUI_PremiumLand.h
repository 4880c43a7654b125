#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

struct PremiumLand;

/// The offer of land under golden fog. It can be taken once its goal is met.
class Component_NGUI_PremiumLand : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_PremiumLand>& type);

    void ShowForPremiumLandId(const std::string& premiumLandId, bool isGoalComplete);
    void Event_HidePressed();
    void Event_PurchaseButtonPressed();

  private:
    Engine::Handle<Engine::Button> PurchaseButton;
    Engine::Handle<Engine::Label> PriceText;
    Engine::Handle<Engine::SpriteWidget> LandPreview;
    Engine::Handle<Engine::Label> PremiumLandDescription;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    const PremiumLand* m_land = nullptr;
};

}  // namespace Quorlan::Velmora
