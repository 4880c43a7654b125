#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;

/// Offers the copy in a glass case.
class Modal_ProgressionDupeOffer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_ProgressionDupeOffer>& type);

    void Show(DrawnObject& glassCase, const MatchObjectDefinition& itemInCase);
    void Hide() { transitioner->Hide(); }
    void OnPurchase();

    /// Closes when there is nothing left to buy.
    void OnUpdate() override;

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> drawnObjectIcon;
    Engine::Handle<Engine::Label> description;
    Engine::Handle<Engine::Label> timer;
    Engine::Handle<Engine::Slider> slider;
    Engine::Handle<Engine::Label> purchaseButtonLabel;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnCurrencyIcon;
    Engine::Handle<Component_NGUI_UITransition> transitioner;
    Engine::Handle<DrawnObject> m_glassCase;
};

}  // namespace Quorlan::Velmora
