/*
 * Builds the common frame of modal dialogs and takes it down again. CreateRoot hangs a template
 * under the modal panel; OnStart covers what lies behind and wires up the tap beside the dialog.
 * Once the transition is fully hidden, OnUpdate deactivates the object, which leads to OnDisable:
 * it lifts the cover, calls Closed and destroys the object.
 */
#include "ui/dialogs/ModalDialog.h"

#include <nlohmann/json.hpp>

#include "engine/scene/Templates.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/Component_NGUI_CloseWithExternalTap.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

// Gives null, with the same report, whether the panel manager, its panel or the new object is
// lacking.
Engine::SceneObject* ModalDialog::CreateRoot(const char* templateName, const std::string& header) {
    const UIPanelManager* panels = UIPanelManager::Instance();
    Engine::Panel* panel = panels ? panels->ModalPanel.Get() : nullptr;
    Engine::SceneObject* root =
        panel ? Engine::Templates::CreateChild(templateName, panel->Object()) : nullptr;
    if (!root) GuiManager::ErrorMessage("Had a problem instantiating Modal Dialog: " + header);
    return root;
}

// It could never close, and all dialogs after it would wait for it.
void ModalDialog::ReportMissingComponent(Engine::SceneObject& root, const std::string& component,
                                         const std::string& header) {
    GuiManager::ErrorMessage("Had a problem finding component " + component + " on Modal Dialog: " + header);
    root.Destroy();
}

// Rays and focal object are optional fields, hence the null checks. The rays need both a
// definition and showRays; monsters are shown without moving.
void ModalDialog::ShowFocalObject(const MatchObjectDefinition* definition, bool showRays) {
    if (m_spinningRays) m_spinningRays->SetActive(definition && showRays);
    if (!m_drawnFocalObject) return;
    m_drawnFocalObject->Object().SetActive(definition != nullptr);
    if (definition)
        m_drawnFocalObject->ShowObject(definition->Prefab(),
                                       {.alignToBottom = true, .moves = !definition->IsAMonsterDef()});
}

void ModalDialog::ShowBackdrop() {
    if (!m_screenBackdrop) return;
    m_screenBackdrop->Object().SetActive(m_obscureScreen);
    // The panel is looked up only when the backdrop will be seen; an inactive backdrop is not
    // stretched.
    const UIPanelManager* panels = m_obscureScreen ? UIPanelManager::Instance() : nullptr;
    if (panels) GuiManager::StretchBackdropSpriteAcrossScreen(*m_screenBackdrop, *panels->ModalPanel);
}

void ModalDialog::CoverWhatLiesBehind(bool cover) {
    // The cover is the parent's own panel, which takes the touches. Without a parent, or a Panel
    // on it, nothing happens.
    const Engine::SceneObject* parent = Object().Parent();
    if (auto* panel = parent ? parent->GetComponent<Engine::Panel>() : nullptr) panel->SetTakesTouches(cover);
}

void ModalDialog::OnStart() {
    CoverWhatLiesBehind(true);
    ShowBackdrop();
    auto* closer = Object().GetComponent<Component_NGUI_CloseWithExternalTap>();
    if (!closer) {
        GuiManager::ErrorMessage(
            "Expected to find a Component_NGUI_CloseWithExternalTap component on a modal dialog named " +
            m_header->Text());
    } else if (m_closeWithExternalTap) {
        // Taps during the fade are dropped, so ClosedFromOutside is not called for a dialog that
        // was already answered.
        closer->Event_ToCallWhenHideIsActivated.Add([this] {
            if (!IsClosing()) ClosedFromOutside();
        });
    } else {
        closer->SetEnabled(false);
    }
}

// Hidden before it began to appear, it would stay for ever, unseen, and the dialogs behind it with it.
void ModalDialog::OnUpdate() {
    if (m_uiTransitioner->State() == UIStateTransitionID::FullyHidden) Object().SetActive(false);
}

void ModalDialog::OnDisable() {
    CoverWhatLiesBehind(false);
    // A scene that ends takes its dialogs along unanswered.
    if (!Object().IsGoing()) Closed();
    // Dialogs are not reused: one that is disabled is destroyed, after Closed has had its turn.
    Object().Destroy();
}

void ModalDialog::OnDump(nlohmann::ordered_json& out) const {
    out["dialog"] = m_header ? m_header->Text() : "";
}

}  // namespace Quorlan::Velmora
