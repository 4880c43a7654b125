#include <algorithm>
#include <utility>
#include <vector>

#include "analytics/FireBaseManager.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/scene/Task.h"
#include "engine/widgets/InterfaceInput.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/tips/BouncingArrow.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// Let what caused it be seen first.
constexpr float k_delayOfFeedback = 1.5f;

/// Who is quick has gone on to the next goal before the star of this one lights up.
bool HasItsStar(const Goal& goal) {
    const std::vector<Goal*> goals = GoalManager::StarGoals();
    return std::ranges::find(goals, &goal) != goals.end();
}

}  // namespace

void InLevel_UIEventHandler::ShowGoals() {
    const LevelData::Goals goals = GoalManager::StarGoals();
    for (const auto& star : GoalStars) {
        const auto slot = static_cast<std::size_t>(star->GoalStarIndex);
        if (slot < goals.size()) {
            star->ShowState(*goals[slot]);
        } else {
            star->Hide();
        }
    }
}

// --- the panels ---

void InLevel_UIEventHandler::ToggleGoalInfoPanel(int slot) {
    // Else a double click would open and close it.
    Engine::InterfaceInput::DropSecondClick();
    if (slot != m_activeGoalInfoPanel) {
        OpenGoalInfoPanel(slot);
    } else if (!std::exchange(m_isPreview, false)) {
        CloseGoalInfoPanel();
    }
}

void InLevel_UIEventHandler::ShowGoalInfoPanel(int slot) {
    m_closeOnceLeft.Stop();
    if (slot == m_activeGoalInfoPanel) return;
    OpenGoalInfoPanel(slot);
    m_isPreview = true;
}

void InLevel_UIEventHandler::HideGoalInfoPanel(int /*slot*/) {
    if (m_isPreview) m_closeOnceLeft = StartTask("goal panel left", CloseOnceLeft());
}

Engine::Task InLevel_UIEventHandler::CloseOnceLeft() {
    // The mouse needs a moment from the star to what the panel offers.
    constexpr float k_secondsOnTheWay = 0.3f;
    do {
        co_await Engine::Seconds(k_secondsOnTheWay);
    } while (Engine::InterfaceInput::IsHovered(Universal_Goals_InfoPanel->Object()));
    if (m_isPreview) CloseGoalInfoPanel();
}

void InLevel_UIEventHandler::GoalInfoPanelClicked() {
    CloseGoalInfoPanel();
}

void InLevel_UIEventHandler::OpenGoalInfoPanel(int slot) {
    if (!GoalManager::VerifyGoalIndex(slot)) return;
    FireBaseManager::onEventByEventID("First_HomeScene_QuestStars");
    BouncingArrow::Disable(HelpArrowTypeID::QuestStar);
    if (ToWinPanel->IsShowing()) ToWinPanel->Hide();
    m_activeGoalInfoPanel = slot;
    m_isPreview = false;
    Goal& goal = *GoalManager::StarGoals()[static_cast<std::size_t>(slot)];
    goal.EverViewed = true;
    GoalStars[static_cast<std::size_t>(slot)]->MarkAsViewed();
    Universal_Goals_InfoPanel->Fill(slot, goal);
    Universal_Goals_InfoPanel->Object().SetActive(true);
}

void InLevel_UIEventHandler::CloseGoalInfoPanel() {
    m_activeGoalInfoPanel = k_NO_ACTIVE_GOAL_PANEL;
    Universal_Goals_InfoPanel->Object().SetActive(false);
}

void InLevel_UIEventHandler::ShowToWinInfoPanel() {
    CloseGoalInfoPanel();
    if (ToWinPanel->IsShowing()) return;
    ToWinPanel->Show();
    m_isPreview = true;
}

void InLevel_UIEventHandler::HideToWinInfoPanel() {
    if (m_isPreview) ToWinPanel->Hide();
}

void InLevel_UIEventHandler::ToWinGoal_InfoPanelToggle() {
    Engine::InterfaceInput::DropSecondClick();
    if (auto* guide = InterfaceParts::Find<QLRiruHud>()) guide->OnTapGoalBubble();
    if (!ToWinPanel->IsShowing()) {
        ShowToWinInfoPanel();
        m_isPreview = false;
    } else if (!std::exchange(m_isPreview, false)) {
        ToWinPanel->Hide();
    }
}

void InLevel_UIEventHandler::NextStar() {
    const int slot = m_activeGoalInfoPanel;
    if (slot == k_NO_ACTIVE_GOAL_PANEL) return;
    GoalManager::updateStar(slot);
    GoalStars[static_cast<std::size_t>(slot)]->ShowState(
        *GoalManager::StarGoals()[static_cast<std::size_t>(slot)]);
    CloseGoalInfoPanel();
}

void InLevel_UIEventHandler::SkipQuest() {
    if (m_activeGoalInfoPanel == k_NO_ACTIVE_GOAL_PANEL) return;
    Goal& goal = *GoalManager::StarGoals()[static_cast<std::size_t>(m_activeGoalInfoPanel)];
    // The panel still offers it while its completion is on the way.
    if (goal.m_completed || !goal.CanPayToSkip()) return;
    const Purchase skipping{CurrencyID::Premium, goal.SkipCostGems, std::nullopt};
    const auto skip = [&goal] {
        goal.Skip();
        return true;
    };
    if (skipping.Make(skip) == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
}

void InLevel_UIEventHandler::RefreshOpenGoalPanel(int slot, const Goal& goal) {
    if (slot == m_activeGoalInfoPanel) Universal_Goals_InfoPanel->Fill(slot, goal);
}

// --- what happens to them ---

void InLevel_UIEventHandler::progressed(int slot, const Goal& goal) {
    if (slot < slotCount()) StartTask("progress of goal", TellProgress(slot, goal));
}

void InLevel_UIEventHandler::completed(int slot, Goal& goal, float delay) {
    if (slot >= slotCount()) return;
    StartTask("completed goal", TellCompletion(slot, goal, delay));
    if (Game::InAHomeArea()) CallAfter(2 * delay, LevelDataManager::SaveFileJustUpdated);
}

Engine::Task InLevel_UIEventHandler::TellProgress(int slot, const Goal& goal) {
    co_await Engine::Seconds(k_delayOfFeedback);
    if (!HasItsStar(goal)) co_return;
    RefreshOpenGoalPanel(slot, goal);
    GoalStars[static_cast<std::size_t>(slot)]->ShowProgress(goal);
}

Engine::Task InLevel_UIEventHandler::TellCompletion(int slot, Goal& goal, float delay) {
    co_await Engine::Seconds(delay);
    if (Game::CurrentLevel->State() != LevelStateID::Complete && HasItsStar(goal)) {
        RefreshOpenGoalPanel(slot, goal);
        GoalStars[static_cast<std::size_t>(slot)]->ShowCompletion(goal);
    }
    if (Game::CurrentLevel->Data().GoalRewardPrefab) {
        co_await Engine::Seconds(k_delayOfFeedback);
        goal.DropReward();
    }
    if (!Game::InAHomeArea()) co_return;
    co_await Engine::Seconds(k_delayOfFeedback);
    StarTally->TryUpdateHomeStarTally(true);
}

}  // namespace Quorlan::Velmora
