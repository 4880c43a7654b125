#pragma once

#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"

namespace Quorlan::Velmora {

/// A question with a green and a red button. The green one is the main button, the inherited label is the
/// red one's.
class Component_NGUI_ModalDialog2ButtonPlain : public Component_NGUI_ModalDialog1ButtonPlain {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalDialog2ButtonPlain>& type);
    static Engine::SceneObject* ShowNewModal(const ModalDialogDefinition& definition);

    void RedButtonPressed();

  private:
    Engine::Handle<Engine::Label> m_buttonActionLabel_Green;
    /// In place of the usual body when there is a focal object.
    Engine::Handle<Engine::Label> m_bodyShort;
    Callback m_buttonRedPressedCallback;
};

}  // namespace Quorlan::Velmora
