#include "tests/ui/Screens.h"

#include "creatures/EnemyScenarioDefinition.h"
#include "engine/scene/Templates.h"
#include "levels/LevelDataManager.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

namespace {

std::vector<Screen>& Table() {
    static std::vector<Screen> table;
    return table;
}

}  // namespace

void Screen::AddToTable() const {
    Table().push_back(*this);
}

const std::vector<Screen>& Screen::All() {
    return Table();
}

Engine::SceneObject* ShowScreen(const std::string& templateName) {
    Engine::SceneObject* screen =
        Engine::Templates::CreateChild(templateName, UIPanelManager::Instance()->ModalPanel->Object());
    if (!screen) return nullptr;
    screen->SetActive(true);
    if (auto* transition = screen->GetComponent<Component_NGUI_UITransition>()) transition->Show();
    return screen;
}

void LoadLevels() {
    if (LevelDataManager::LevelData.Count() > 0) return;
    EnemyScenarioDefinition::LoadEnemyScenarioDefs();
    LevelDataManager::LoadLevelData();
}

}  // namespace Quorlan::Velmora
