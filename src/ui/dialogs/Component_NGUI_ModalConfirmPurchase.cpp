#include "ui/dialogs/Component_NGUI_ModalConfirmPurchase.h"

#include "analytics/FireBaseManager.h"
#include "economy/Currencies.h"
#include "foundation/PrefabDB.h"
#include "text/TextFormat.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalConfirmPurchase::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalConfirmPurchase>& type) {
    using Self = Component_NGUI_ModalConfirmPurchase;
    DescribeDialog(type);
    type.Required("m_body_tall", &Self::m_body_tall);
    type.Required("m_body_short", &Self::m_body_short);
    type.Required("m_costLabel", &Self::m_costLabel);
    type.Required("m_drawnCurrencyIcon", &Self::m_drawnCurrencyIcon);
    type.Required("m_confirmButton", &Self::m_confirmButton);
    type.Method("ConfirmButtonPressed", &Self::ConfirmButtonPressed);
    type.Method("CloseBoxPressed", &Self::CloseBoxPressed);
    type.Method("Cancelled", &Self::Cancelled);
}

Engine::SceneObject* Component_NGUI_ModalConfirmPurchase::ShowNewModal(
    const ModalDialogDefinition& definition) {
    auto* dialog = Create<Component_NGUI_ModalConfirmPurchase>(PrefabDB::kPrefabName_Modal_ConfirmPurchase,
                                                               definition.m_header);
    if (!dialog) return nullptr;
    const bool isShort = definition.m_focalObjDef != nullptr;
    dialog->m_header->SetText(definition.m_header);
    dialog->m_currencyType = definition.m_currencyType;
    dialog->m_currencyAmount = definition.m_cost;
    dialog->m_costLabel->SetText(TextFormat::Grouped(definition.m_cost));
    dialog->m_obscureScreen = definition.m_obscureScreen;
    dialog->m_purchaseConfirmedCallback = definition.m_callback1;
    dialog->m_purchaseCancelledCallback = definition.m_callback2;
    (isShort ? dialog->m_body_short : dialog->m_body_tall)->SetText(definition.m_body);
    dialog->m_body_short->Object().SetActive(isShort);
    dialog->m_body_tall->Object().SetActive(!isShort);
    dialog->ShowFocalObject(definition.m_focalObjDef, definition.m_showRaysForFocalObj);
    // Whoever lacks gems is led to the gem store.
    if (dialog->m_currencyType != CurrencyID::Premium && !dialog->CanAfford()) {
        dialog->m_confirmButton->SetEnabled(false);
    }
    dialog->m_drawnCurrencyIcon->ShowObject(Currencies::IconPrefab(dialog->m_currencyType));
    dialog->m_uiTransitioner->Show();
    if (!definition.m_callback1) {
        GuiManager::ErrorMessage(
            "A purchase confirmation callback must be passed in to the Purchase Confirmation Modal dialog. "
            "Currently, null is being passed.");
    }
    return &dialog->Object();
}

bool Component_NGUI_ModalConfirmPurchase::CanAfford() const {
    return Currencies::CanAfford(m_currencyType, m_currencyAmount);
}

void Component_NGUI_ModalConfirmPurchase::ConfirmButtonPressed() {
    if (IsClosing()) return;
    Hide();
    if (!CanAfford()) {
        if (m_currencyType == CurrencyID::Premium) Currencies::ShowNotEnoughPremiumCurrency(false);
        return;
    }
    if (m_purchaseConfirmedCallback) m_purchaseConfirmedCallback();
}

void Component_NGUI_ModalConfirmPurchase::Cancelled() {
    if (!m_purchaseCancelledCallback) return;
    m_purchaseCancelledCallback();
    FireBaseManager::onEventByEventID("First_PlayBase");
}

void Component_NGUI_ModalConfirmPurchase::CloseBoxPressed() {
    if (IsClosing()) return;
    Hide();
    Cancelled();
}

}  // namespace Quorlan::Velmora
