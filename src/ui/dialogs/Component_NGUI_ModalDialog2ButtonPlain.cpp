#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"

#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalDialog2ButtonPlain::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalDialog2ButtonPlain>& type) {
    using Self = Component_NGUI_ModalDialog2ButtonPlain;
    DescribeOneButton(type);
    type.Required("m_buttonActionLabel_Green", &Self::m_buttonActionLabel_Green);
    type.Required("m_bodyShort", &Self::m_bodyShort);
    type.Method("RedButtonPressed", &Self::RedButtonPressed);
}

Engine::SceneObject* Component_NGUI_ModalDialog2ButtonPlain::ShowNewModal(
    const ModalDialogDefinition& definition) {
    auto* dialog = Create<Component_NGUI_ModalDialog2ButtonPlain>(PrefabDB::kPrefabName_Modal_2Button,
                                                                  definition.m_header);
    if (!dialog) return nullptr;
    const bool isShort = definition.m_focalObjDef != nullptr;
    dialog->m_header->SetText(definition.m_header);
    (isShort ? dialog->m_bodyShort : dialog->m_body)
        ->SetText(Globals::k_defaultDialogTextColorRed + definition.m_body);
    dialog->m_bodyShort->Object().SetActive(isShort);
    dialog->m_body->Object().SetActive(!isShort);
    dialog->m_button->SetText(definition.m_button2);
    dialog->m_buttonActionLabel_Green->SetText(definition.m_button1);
    dialog->m_obscureScreen = definition.m_obscureScreen;
    dialog->m_closeWithExternalTap = definition.m_closeWithExternalTap;
    dialog->m_buttonPressed = definition.m_callback1;
    dialog->m_buttonRedPressedCallback = definition.m_callback2;
    dialog->m_modalClosedCallback = definition.m_closedCallback;
    dialog->ShowFocalObject(definition.m_focalObjDef, definition.m_showRaysForFocalObj);
    dialog->m_uiTransitioner->Show();
    return &dialog->Object();
}

void Component_NGUI_ModalDialog2ButtonPlain::RedButtonPressed() {
    if (IsClosing()) return;
    Hide();
    if (m_buttonRedPressedCallback) m_buttonRedPressedCallback();
}

}  // namespace Quorlan::Velmora
