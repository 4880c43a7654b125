#include "ui/hud/Component_GoalStar.h"

#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/motion/Tween.h"
#include "ui/hud/InLevel_UIEventHandler.h"

namespace Quorlan::Velmora {

void Component_GoalStar::Describe(Engine::TypeDescriber<Component_GoalStar>& type) {
    type.Required("GoalStarIndex", &Component_GoalStar::GoalStarIndex);
    type.Required("m_empty", &Component_GoalStar::m_empty);
    type.Required("m_full", &Component_GoalStar::m_full);
    type.Required("m_newBadge", &Component_GoalStar::m_newBadge);
    type.Required("m_popup", &Component_GoalStar::m_popup);
}

void Component_GoalStar::ShowState(const Goal& goal) {
    Object().SetActive(true);
    Fill(goal.m_completed);
    const LevelData& level = Game::CurrentLevel->Data();
    const bool isNew = !goal.m_completed && !goal.EverViewed && (level.IsAHomeArea || !level.EverCompleted());
    if (isNew) m_newBadge->SetActive(true);
}

void Component_GoalStar::Hide() {
    Object().SetActive(false);
}

void Component_GoalStar::Fill(bool isFull) {
    m_empty->SetActive(!isFull);
    m_full->SetActive(isFull);
    // What is done needn't be read first.
    if (isFull) m_newBadge->SetActive(false);
}

void Component_GoalStar::MarkAsViewed() {
    m_newBadge->SetActive(false);
}

void Component_GoalStar::ShowProgress(const Goal& goal) {
    m_popup->ShowFor(goal);
    Sounds::Play(&AudioManager::SFX_QuestProgressed);
    Globals::CreateUIParticles(PrefabDB::kPrefabName_Particles_GoalProgressUI, *m_empty);
}

void Component_GoalStar::ShowCompletion(const Goal& goal) {
    Fill(true);
    m_popup->ShowFor(goal);
    Sounds::Play(&AudioManager::SFX_QuestComplete);
    Globals::CreateUIParticles(PrefabDB::kPrefabName_Particles_GoalCompleteUI, *m_full);
    Tween::PunchScale(*m_full, "PunchGoalStar");
}

void Component_GoalStar::OnHover(bool over) {
    InLevel_UIEventHandler* hud = InLevel_UIEventHandler::Instance();
    if (over) {
        hud->ShowGoalInfoPanel(GoalStarIndex);
    } else {
        hud->HideGoalInfoPanel(GoalStarIndex);
    }
}

void Component_GoalStar::OnClick() {
    InLevel_UIEventHandler::Instance()->ToggleGoalInfoPanel(GoalStarIndex);
}

}  // namespace Quorlan::Velmora
