#include "ui/books/Modal_SetDragonName.h"

#include "text/ProfanityCheck.h"
#include "text/ScriptTerms.h"
#include "ui/books/DragonNaming.h"
#include "ui/books/ScrollItem_DragonBookDragon.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

std::string DragonNameDialog::k_NO_NAME_FLAG() {
    return ScriptLocalization::Script::TapToSetName();
}

void DragonNameDialog::ReportMissingDragon() {
    GuiManager::ErrorMessage("Trying to rename a dragon, but the dragon is either null or destroyed.");
}

bool DragonNameDialog::Ask(Monster* dragon) {
    m_currentDragon = dragon && !dragon->IsDying() ? dragon : nullptr;
    if (!m_currentDragon) {
        ReportMissingDragon();
        return false;
    }
    m_dragonIconObj->ShowObject(dragon->Definition->Prefab(), {.alignToBottom = true});
    ResetInputDefaults();
    m_transitioner->Show();
    return true;
}

void DragonNameDialog::ResetInputDefaults() {
    // Not its name: who erases that would see it stay.
    m_input->SetDefaultText(k_NO_NAME_FLAG());
    m_input->SetValue(m_currentDragon->FirstName);
    m_proposal = m_input->Value();
}

void DragonNameDialog::Event_OkayPressed() {
    if (!m_currentDragon || m_currentDragon->IsDying()) return;
    // Whoever types nothing keeps the whole name, also what the entry had no room for.
    const std::string typed = m_input->Value() == m_proposal ? m_currentDragon->FirstName : m_input->Value();
    if (DragonNaming::TryName(*m_currentDragon, typed)) {
        Named(*m_currentDragon);
    } else {
        ResetInputDefaults();
        ProfanityCheck::ShowNameNotAllowedModal(DragonNaming::Quoted(typed));
    }
    m_transitioner->Hide();
}

void Modal_SetDragonName::ShowFor(Monster* dragon, ScrollItem_DragonBookDragon* itemInDragonBook) {
    m_dragonsItemInDragonBook = itemInDragonBook;
    if (!itemInDragonBook) {
        ReportMissingDragon();
        return;
    }
    Ask(dragon);
}

void Modal_SetDragonName::Named(const Monster& dragon) {
    if (m_dragonsItemInDragonBook) m_dragonsItemInDragonBook->ShowName(dragon.FirstName);
}

void Modal_SetDragonName::Event_OkayPressed() {
    DragonNameDialog::Event_OkayPressed();
    if (auto* book = InterfaceParts::Find<Menu_DragonBook>()) book->ShowAgain();
}

void Modal_SetDragonName::Event_ClosePressed() {
    DragonNameDialog::Event_ClosePressed();
    if (auto* book = InterfaceParts::Find<Menu_DragonBook>()) book->ShowAgain();
}

}  // namespace Quorlan::Velmora
