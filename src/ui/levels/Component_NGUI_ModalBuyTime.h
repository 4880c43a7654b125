#pragma once

#include <cstdint>

#include "engine/widgets/Label.h"
#include "ui/dialogs/Component_NGUI_GenericPopup.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Offers more time for a challenge.
class Component_NGUI_ModalBuyTime : public Component_NGUI_GenericPopup {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalBuyTime>& type);

    /// Shows it with this offer.
    void SetBuyTimeData(std::int32_t gemCost, std::int32_t secondsAdded);
    void Hide() { m_transitioner->Hide(); }
    /// It fades: a second tap must not pay a second time.
    void OnConfirmClicked() override {
        if (m_transitioner->IsShowing()) Component_NGUI_GenericPopup::OnConfirmClicked();
    }

  private:
    Engine::Handle<Engine::Label> TimeAddedLabel;
    Engine::Handle<Engine::Label> GemCostLabel;
    Engine::Handle<Engine::SceneObject> SpecialFreeBadge;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
