#include "ui/hud/Component_NGUI_GoalProgressPopup.h"

#include <algorithm>

#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"

namespace Quorlan::Velmora {

void Component_NGUI_GoalProgressPopup::Describe(
    Engine::TypeDescriber<Component_NGUI_GoalProgressPopup>& type) {
    type.Required("m_icon", &Component_NGUI_GoalProgressPopup::m_icon);
    type.Required("m_progressText", &Component_NGUI_GoalProgressPopup::m_progressText);
    type.Required("m_completeText", &Component_NGUI_GoalProgressPopup::m_completeText);
    type.Required("m_labelCount", &Component_NGUI_GoalProgressPopup::m_labelCount);
}

void Component_NGUI_GoalProgressPopup::ShowFor(const Goal& goal) {
    const ObjectTemplate icon = goal.HasIcon() ? PrefabDB::GetPrefab(goal.IconPrefabName) : nullptr;
    m_icon->Object().SetActive(icon != nullptr);
    m_icon->ShowObject(icon, {.moves = false});
    Show(goal.CountLabelText(), goal.m_completed);
}

void Component_NGUI_GoalProgressPopup::Show(const std::string& countText, bool isComplete) {
    if (Game::CurrentLevel && Game::CurrentLevel->State() == LevelStateID::Complete) return;
    m_completeText->Object().SetActive(isComplete);
    m_progressText->Object().SetActive(!isComplete);
    m_labelCount->SetText(countText + " ");
    if (auto* transition = Object().GetComponent<Component_NGUI_UITransition>()) transition->Show();
}

void Component_NGUI_GoalProgressPopup::OnEnable() {
    auto row = std::ranges::find(s_rows, nullptr);
    if (row == s_rows.end()) row = s_rows.insert(row, nullptr);
    *row = this;
    MoveDown(static_cast<float>(row - s_rows.begin()));
}

void Component_NGUI_GoalProgressPopup::OnDisable() {
    const auto row = std::ranges::find(s_rows, this);
    *row = nullptr;
    MoveDown(-static_cast<float>(row - s_rows.begin()));
}

void Component_NGUI_GoalProgressPopup::MoveDown(float rows) {
    const float height = Object().GetComponent<Engine::Widget>()->Height();
    Object().SetLocalPosition(Object().LocalPosition() - Engine::Vec3{0, rows * height, 0});
}

}  // namespace Quorlan::Velmora
