#include "ui/settings/Modal_ChildModeToggle.h"

#include "analytics/Track.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "ui/settings/SettingSounds.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr int k_childCodeLength = 4;

}  // namespace

void Modal_ChildModeToggle::Describe(Engine::TypeDescriber<Modal_ChildModeToggle>& type) {
    using Self = Modal_ChildModeToggle;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("m_headerLabel", &Self::m_headerLabel);
    type.Required("m_bodyLabel", &Self::m_bodyLabel);
    type.Required("m_codeLabel", &Self::m_codeLabel);
    type.Required("m_input", &Self::m_input);
    type.Method("TryEnterValidCode", &Self::TryEnterValidCode);
    type.Method("ClosePressed", &Self::ClosePressed);
}

void Modal_ChildModeToggle::OnEnable() {
    const bool isOn = Game::ChildModeOn;
    m_headerLabel->SetText(isOn ? Script::ChildMode_Disable() : Script::ChildMode_Enable());
    m_bodyLabel->SetText(isOn ? Script::Dialog_ChildMode_Directions_Disable()
                              : Script::Dialog_ChildMode_Directions_Enable());
    m_input->SetValue("");
    GenerateNewCode();
}

void Modal_ChildModeToggle::GenerateNewCode() {
    m_code.clear();
    std::string words;
    for (int i = 0; i < k_childCodeLength; ++i) {
        const std::string digit = std::to_string(Globals::RandomInt(0, 9));
        m_code += digit;
        words += (words.empty() ? "" : " ") + ScriptLocalization::Get("Script/Number_" + digit);
    }
    m_codeLabel->SetText(words);
}

void Modal_ChildModeToggle::TryEnterValidCode() {
    // A second tap while the dialog fades would undo the first.
    if (!m_transitioner->IsShowing()) return;
    std::string entered = m_input->Value();
    std::erase(entered, ' ');
    if (entered == m_code) {
        ValidCodeEntered();
    } else {
        InvalidCodeEntered();
    }
}

void Modal_ChildModeToggle::ValidCodeEntered() {
    m_transitioner->Hide();
    if (Game::ChildModeOn) {
        DisableChildMode();
    } else {
        EnableChildMode();
    }
}

void Modal_ChildModeToggle::InvalidCodeEntered() {
    GenerateNewCode();
    m_input->SetValue("");
    m_input->SetFocused(true);
    m_bodyLabel->SetText(Script::ChildMode_IncorrectCode());
}

void Modal_ChildModeToggle::EnableChildMode() {
    Game::ChildModeOn = true;
    GuiManager::ShowModal_1Button(Script::Dialog_EnableChildMode_Title(),
                                  Script::Dialog_EnableChildMode_Body());
    Track::SettingChanged("Child Mode", true);
    // What can be bought goes off.
    SettingSounds::PlayToggled(false);
}

void Modal_ChildModeToggle::DisableChildMode() {
    Game::ChildModeOn = false;
    GuiManager::ShowModal_1Button(Script::Dialog_DisableChildMode_Title(),
                                  Script::Dialog_DisableChildMode_Body());
    Track::SettingChanged("Child Mode", false);
    SettingSounds::PlayToggled(true);
}

}  // namespace Quorlan::Velmora
