#include "ui/dialogs/Component_NGUI_ModalDialog1ButtonPlain.h"

#include <utility>

#include "analytics/FireBaseManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

Engine::SceneObject* Component_NGUI_ModalDialog1ButtonPlain::ShowNewModal(
    const ModalDialogDefinition& definition) {
    auto* dialog = Create<Component_NGUI_ModalDialog1ButtonPlain>(
        definition.m_focalObjDef ? PrefabDB::kPrefabName_Modal_1ButtonFocalObject
                                 : PrefabDB::kPrefabName_Modal_1Button,
        definition.m_header);
    if (!dialog) return nullptr;
    const char* color = definition.m_focalObjDef ? Globals::k_defaultDialogTextColorRed : "";
    dialog->m_header->SetText(definition.m_header);
    // No ribbon without words on it.
    dialog->m_header->Object().Parent()->SetActive(!definition.m_header.empty());
    dialog->m_body->SetText(color + definition.m_body);
    dialog->m_button->SetText(definition.m_button1);
    dialog->m_obscureScreen = definition.m_obscureScreen;
    dialog->m_modalClosedCallback = definition.m_closedCallback;
    dialog->m_buttonPressed = definition.m_callback1;
    dialog->m_cancelledOut = definition.m_callback2;
    dialog->ShowFocalObject(definition.m_focalObjDef, definition.m_showRaysForFocalObj);
    dialog->m_uiTransitioner->Show();
    return &dialog->Object();
}

void Component_NGUI_ModalDialog1ButtonPlain::MainButtonPressed() {
    if (IsClosing()) return;
    if (m_buttonPressed) {
        m_buttonPressed();
        FireBaseManager::onEventByEventID("First_PlayBase_HomeBtn");
    }
    Hide();
}

void Component_NGUI_ModalDialog1ButtonPlain::Event_CloseBoxPressed() {
    if (IsClosing()) return;
    Cancelled();
    Hide();
}

void Component_NGUI_ModalDialog1ButtonPlain::Cancelled() {
    if (m_cancelledOut) m_cancelledOut();
}

void Component_NGUI_ModalDialog1ButtonPlain::Closed() {
    if (const Callback closed = std::exchange(m_modalClosedCallback, {})) closed();
}

}  // namespace Quorlan::Velmora
