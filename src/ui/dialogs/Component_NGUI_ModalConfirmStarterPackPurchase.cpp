#include "ui/dialogs/Component_NGUI_ModalConfirmStarterPackPurchase.h"

#include "foundation/PrefabDB.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using StarterPackPurchase = Component_NGUI_ModalConfirmStarterPackPurchase;

void StarterPackPurchase::Describe(Engine::TypeDescriber<StarterPackPurchase>& type) {
    DescribeDialog(type);
    type.Required("m_body_tall", &StarterPackPurchase::m_body_tall);
    type.Required("m_body_short", &StarterPackPurchase::m_body_short);
    type.Required("m_costLabel", &StarterPackPurchase::m_costLabel);
    type.Method("ConfirmButtonPressed", &StarterPackPurchase::ConfirmButtonPressed);
    type.Method("CloseBoxPressed", &StarterPackPurchase::CloseBoxPressed);
}

Engine::SceneObject* StarterPackPurchase::ShowNewModal(const ModalDialogDefinition& definition) {
    auto* dialog = Create<StarterPackPurchase>(PrefabDB::kPrefabName_Modal_ConfirmStarterPackPurchase,
                                               definition.m_header);
    if (!dialog) return nullptr;
    dialog->m_header->SetText(definition.m_header);
    dialog->m_body_short->SetText(definition.m_body);
    dialog->m_body_short->Object().SetActive(true);
    dialog->m_body_tall->Object().SetActive(false);
    dialog->m_costLabel->SetText(definition.m_localizedCost);
    dialog->m_obscureScreen = definition.m_obscureScreen;
    dialog->m_purchaseConfirmedCallback = definition.m_callback1;
    dialog->ShowFocalObject(definition.m_focalObjDef, definition.m_showRaysForFocalObj);
    dialog->m_uiTransitioner->Show();
    if (!definition.m_callback1) {
        GuiManager::ErrorMessage(
            "A purchase confirmation callback must be passed in to the Purchase Confirmation Modal dialog. "
            "Currently, null is being passed.");
    }
    return &dialog->Object();
}

void StarterPackPurchase::ConfirmButtonPressed() {
    if (IsClosing()) return;
    Hide();
    if (m_purchaseConfirmedCallback) m_purchaseConfirmedCallback();
}

void StarterPackPurchase::CloseBoxPressed() {
    if (!IsClosing()) Hide();
}

}  // namespace Quorlan::Velmora
