#pragma once

#include "ui/dialogs/ModalDialog.h"
#include "ui/toolkit/ModalDialogDefinition.h"

namespace Quorlan::Velmora {

/// A message with one button.
class Component_NGUI_ModalDialog1ButtonPlain : public ModalDialog {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalDialog1ButtonPlain>& type) {
        DescribeOneButton(type);
    }

    /// The dialog's root, or null.
    static Engine::SceneObject* ShowNewModal(const ModalDialogDefinition& definition);

    // What its buttons do.
    void MainButtonPressed();
    void Event_CloseBoxPressed();
    void Cancelled();
    void Hide() { ModalDialog::Hide(); }

  protected:
    template <class T>
    static void DescribeOneButton(Engine::TypeDescriber<T>& type) {
        using Self = Component_NGUI_ModalDialog1ButtonPlain;
        DescribeDialog(type);
        type.Required("m_body", &Self::m_body);
        type.Required("m_button", &Self::m_button);
        type.Method("MainButtonPressed", &Self::MainButtonPressed);
        type.Method("Event_CloseBoxPressed", &Self::Event_CloseBoxPressed);
        type.Method("Cancelled", &Self::Cancelled);
        type.Method("Hide", &Self::Hide);
    }

    void ClosedFromOutside() override { Cancelled(); }
    void Closed() override;

    Engine::Handle<Engine::Label> m_body;
    Engine::Handle<Engine::Label> m_button;
    Callback m_modalClosedCallback;
    Callback m_buttonPressed;
    Callback m_cancelledOut;
};

}  // namespace Quorlan::Velmora
