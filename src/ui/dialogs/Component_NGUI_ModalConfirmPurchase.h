#pragma once

#include "engine/widgets/Button.h"
#include "foundation/CurrencyID.h"
#include "ui/dialogs/ModalDialog.h"
#include "ui/toolkit/ModalDialogDefinition.h"

namespace Quorlan::Velmora {

/// Asks whether to pay a price in one of the game's currencies. It spends nothing itself.
class Component_NGUI_ModalConfirmPurchase : public ModalDialog {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalConfirmPurchase>& type);
    static Engine::SceneObject* ShowNewModal(const ModalDialogDefinition& definition);

    void ConfirmButtonPressed();
    void CloseBoxPressed();
    void Cancelled();

  private:
    void ClosedFromOutside() override { Cancelled(); }
    bool CanAfford() const;

    Engine::Handle<Engine::Label> m_body_tall;
    Engine::Handle<Engine::Label> m_body_short;
    Engine::Handle<Engine::Label> m_costLabel;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnCurrencyIcon;
    Engine::Handle<Engine::Button> m_confirmButton;
    Callback m_purchaseConfirmedCallback;
    Callback m_purchaseCancelledCallback;
    CurrencyID m_currencyType = CurrencyID::NONE;
    std::int32_t m_currencyAmount = 0;
};

}  // namespace Quorlan::Velmora
