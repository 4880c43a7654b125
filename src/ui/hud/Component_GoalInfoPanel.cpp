#include "ui/hud/Component_GoalInfoPanel.h"

#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

std::string TitleOf(int slot, const Goal& goal) {
    if (!Game::InAHomeArea()) return Script::Goal_QuestTitle() + " " + std::to_string(slot + 1);
    const std::string number = " " + std::to_string(goal.ChainQuestNumber);
    switch (goal.ChainID) {
        case GoalChainID::A:
            return Script::Goal_CreationTitle() + number;
        case GoalChainID::B:
            return Script::Goal_ActionTitle() + number;
        default:
            return Script::Goal_FlourishTitle() + number;
    }
}

void ShowIcon(Component_NGUI_DrawnObjectIcon& icon, ObjectTemplate prefab, bool alignToBottom) {
    if (icon.PrefabNameOfDrawnObject() != prefab->TemplateName())
        icon.ShowObject(prefab, {.alignToBottom = alignToBottom});
}

}  // namespace

void Component_GoalInfoPanel::Describe(Engine::TypeDescriber<Component_GoalInfoPanel>& type) {
    using Self = Component_GoalInfoPanel;
    type.Required("m_title", &Self::m_title);
    type.Required("m_text", &Self::m_text);
    type.Required("m_helpText", &Self::m_helpText);
    type.Required("m_objectiveCount", &Self::m_objectiveCount);
    type.Required("m_completeStamp", &Self::m_completeStamp);
    type.Required("m_icon", &Self::m_icon);
    type.Required("m_reward", &Self::m_reward);
    type.Required("m_rewardName", &Self::m_rewardName);
    type.Required("m_rewardIcon", &Self::m_rewardIcon);
    type.Required("m_skip", &Self::m_skip);
    type.Required("m_skipCost", &Self::m_skipCost);
    type.Required("m_next", &Self::m_next);
}

void Component_GoalInfoPanel::Fill(int slot, const Goal& goal) {
    const bool isOpen = !goal.m_completed;
    m_title->SetText(TitleOf(slot, goal));
    m_text->SetText(goal.Text());
    m_helpText->SetText(goal.HelpText());
    m_helpText->Object().SetActive(isOpen);
    m_objectiveCount->SetText(goal.CountLabelText());
    m_objectiveCount->Object().SetActive(isOpen && goal.TimesToComplete > 1);
    m_completeStamp->SetActive(!isOpen);
    m_skipCost->SetText(std::to_string(goal.SkipCostGems));
    m_skip->SetActive(isOpen && goal.CanPayToSkip());
    m_next->SetActive(!isOpen && Game::InAHomeArea() && !Game::CurrentLevel->Data().EndGoalInfo(slot));
    const ObjectTemplate icon = goal.HasIcon() ? PrefabDB::GetPrefab(goal.IconPrefabName) : nullptr;
    m_icon->Object().SetActive(icon != nullptr);
    if (icon) ShowIcon(*m_icon, icon, false);
    FillReward(goal);
}

void Component_GoalInfoPanel::FillReward(const Goal& goal) {
    m_reward->SetActive(Game::InAHomeArea());
    if (!Game::InAHomeArea()) return;
    const ObjectTemplate reward = goal.GetNormalRewardPrefab();
    const auto* kind = reward ? MatchObjectDefinition::Find(reward->TemplateName()) : nullptr;
    m_rewardIcon->Object().SetActive(kind != nullptr);
    if (!kind) {
        m_rewardName->SetText("-");
        return;
    }
    m_rewardName->SetText(kind->Name() + " " + kind->GetVisibleLevelTextShortParenthetical());
    ShowIcon(*m_rewardIcon, reward, true);
}

}  // namespace Quorlan::Velmora
