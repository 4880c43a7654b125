#include "ui/hud/Component_FogGoalPanel.h"

#include "board/Component_FogArea.h"
#include "levels/Goal.h"

namespace Quorlan::Velmora {

void Component_FogGoalPanel::Describe(Engine::TypeDescriber<Component_FogGoalPanel>& type) {
    type.Required("m_goalText", &Component_FogGoalPanel::m_goalText);
    type.Required("m_objectiveCount", &Component_FogGoalPanel::m_objectiveCount);
    type.Required("m_transitioner", &Component_FogGoalPanel::m_transitioner);
}

void Component_FogGoalPanel::TryShow(const Component_FogArea& area) {
    if (m_transitioner->IsShowing()) return;
    m_goalText->SetText(area.FogGoal()->Text());
    m_objectiveCount->SetText(area.FogGoal()->CountLabelText());
    m_transitioner->Show();
}

}  // namespace Quorlan::Velmora
