#include "ui/hud/Component_NGUI_GoalProgressPopup.h"

#include "game/Game.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

void Component_NGUI_GoalProgressPopup::Describe(
    Engine::TypeDescriber<Component_NGUI_GoalProgressPopup>& type) {
    type.Required("m_progressText", &Component_NGUI_GoalProgressPopup::m_progressText);
    type.Required("m_completeText", &Component_NGUI_GoalProgressPopup::m_completeText);
    type.Required("m_labelCount", &Component_NGUI_GoalProgressPopup::m_labelCount);
}

void Component_NGUI_GoalProgressPopup::Show(const std::string& countText, bool isComplete) {
    if (Game::CurrentLevel && Game::CurrentLevel->State() == LevelStateID::Complete) return;
    m_completeText->Object().SetActive(isComplete);
    m_progressText->Object().SetActive(!isComplete);
    m_labelCount->SetText(countText + " ");
    if (auto* transition = Object().GetComponent<Component_NGUI_UITransition>()) transition->Show();
}

}  // namespace Quorlan::Velmora
