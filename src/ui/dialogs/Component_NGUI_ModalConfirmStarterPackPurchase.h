#pragma once

#include "engine/widgets/Button.h"
#include "ui/dialogs/ModalDialog.h"
#include "ui/toolkit/ModalDialogDefinition.h"

namespace Quorlan::Velmora {

/// Asks whether to take an offer that no purse pays for. Its price is text.
class Component_NGUI_ModalConfirmStarterPackPurchase : public ModalDialog {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalConfirmStarterPackPurchase>& type);
    static Engine::SceneObject* ShowNewModal(const ModalDialogDefinition& definition);

    void ConfirmButtonPressed();
    void CloseBoxPressed();

  private:
    void ClosedFromOutside() override { CloseBoxPressed(); }

    Engine::Handle<Engine::Label> m_body_tall;
    Engine::Handle<Engine::Label> m_body_short;
    Engine::Handle<Engine::Label> m_costLabel;
    Callback m_purchaseConfirmedCallback;
};

}  // namespace Quorlan::Velmora
