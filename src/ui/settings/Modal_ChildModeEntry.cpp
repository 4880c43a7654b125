#include "ui/settings/Modal_ChildModeEntry.h"

#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Modal_ChildModeEntry::Describe(Engine::TypeDescriber<Modal_ChildModeEntry>& type) {
    using Self = Modal_ChildModeEntry;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("m_currentSettingLabel", &Self::m_currentSettingLabel);
    type.Required("m_toggleButtonText", &Self::m_toggleButtonText);
    type.Field("m_childModeToggleTransitioner", &Self::m_childModeToggleTransitioner);
    type.Method("TogglePressed", &Self::TogglePressed);
    type.Method("ClosePressed", &Self::ClosePressed);
}

void Modal_ChildModeEntry::OnEnable() {
    const std::string state = Game::ChildModeOn ? Script::On() : Script::Off();
    m_currentSettingLabel->SetText(
        TextFormat::Fill(Script::ChildMode_CurrentSetting(), {"- " + state + " -"}));
    m_toggleButtonText->SetText(Game::ChildModeOn ? Script::Button_Disable() : Script::Button_Enable());
}

void Modal_ChildModeEntry::TogglePressed() {
    m_transitioner->Hide();
    m_childModeToggleTransitioner->Show();
}

}  // namespace Quorlan::Velmora
