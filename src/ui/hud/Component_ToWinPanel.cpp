#include "ui/hud/Component_ToWinPanel.h"

#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// Null in a level without a win condition.
const MatchObjectDefinition* ThingToWin() {
    const LevelData* level = Game::CurrentLevel ? &Game::CurrentLevel->Data() : nullptr;
    return level && level->HasWinCondition() ? MatchObjectDefinition::Find(level->LevelCompletion_PrefabName)
                                             : nullptr;
}

}  // namespace

void Component_ToWinPanel::Describe(Engine::TypeDescriber<Component_ToWinPanel>& type) {
    type.Required("m_drawnIcon_winObject", &Component_ToWinPanel::m_drawnIcon_winObject);
    type.Required("m_label_count", &Component_ToWinPanel::m_label_count);
    type.Required("m_label_objectName", &Component_ToWinPanel::m_label_objectName);
    type.Required("m_transitioner", &Component_ToWinPanel::m_transitioner);
}

void Component_ToWinPanel::Show() {
    BouncingArrow::Disable(HelpArrowTypeID::LevelWinGoal);
    TryInit();
    if (m_initialized) m_transitioner->Show();
}

void Component_ToWinPanel::Hide() {
    m_transitioner->HideWithParams(true);
}

void Component_ToWinPanel::TryInit() {
    if (m_initialized) return;
    const MatchObjectDefinition* thing = ThingToWin();
    if (!thing) {
        Object().SetActive(false);
        GuiManager::ErrorMessage("To Win info panel trying to show, but this level has no win objective.");
        return;
    }
    m_initialized = true;
    m_drawnIcon_winObject->ShowObject(thing->Prefab());
    m_label_count->SetText(std::to_string(Game::CurrentLevel->Data().LevelCompletion_PrefabAmount));
    m_label_objectName->SetText(thing->Name());
}

void Component_ToWinStar::Describe(Engine::TypeDescriber<Component_ToWinStar>& type) {
    type.Required("m_icon", &Component_ToWinStar::m_icon);
}

void Component_ToWinStar::OnStart() {
    if (const MatchObjectDefinition* thing = ThingToWin())
        m_icon->ShowObject(thing->Prefab(), {.moves = false});
}

void Component_ToWinStar::OnHover(bool over) {
    InLevel_UIEventHandler* hud = InLevel_UIEventHandler::Instance();
    if (over) {
        hud->ShowToWinInfoPanel();
    } else {
        hud->HideToWinInfoPanel();
    }
}

void Component_ToWinStar::OnClick() {
    InLevel_UIEventHandler::Instance()->ToWinGoal_InfoPanelToggle();
}

}  // namespace Quorlan::Velmora
