#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "levels/Goal.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

constexpr GoalChainID k_chains[] = {GoalChainID::A, GoalChainID::B, GoalChainID::C};

Goal* FirstOpen(const LevelData::Goals& goals) {
    const auto open = std::ranges::find_if(goals, [](const Goal* goal) { return !goal->m_completed; });
    return open == goals.end() ? nullptr : *open;
}

}  // namespace

void LevelData::TryVerifyUniqueLocalID_AndAddToGoalIDMap(Goal& goal) {
    if (AllGoalsIDMap.ContainsKey(goal.LocalID)) {
        Report("HUMAN ERROR: 2+ goals in level " + LevelID + " have the same local ID of " + goal.LocalID);
        return;
    }
    AllGoalsIDMap.Add(goal.LocalID, &goal);
}

void LevelData::AddChainGoal(Goal& goal) {
    if (goal.ChainID == GoalChainID::NONE) {
        Report("Trying to add a Chain Goal, but the goal does not have a chain set: " + goal.ToString());
        return;
    }
    if (!IsAHomeArea) {
        Report("Trying to add a Chain Goal to a non-home level: " + goal.ToString());
        return;
    }
    if (!ChainGoals.ContainsKey(goal.ChainID)) ChainGoals.Add(goal.ChainID, {});
    Goals& chain = ChainGoals.Item(goal.ChainID);
    chain.push_back(&goal);
    goal.ChainQuestNumber = static_cast<std::int32_t>(chain.size());
}

void LevelData::TryUpdateActiveGoalSetIfChainsExist() {
    if (!IsAHomeArea) return;
    ActiveStarGoals.clear();
    for (const GoalChainID chain : k_chains) {
        if (Goal* next = FirstOpen(GoalChain(chain))) ActiveStarGoals.push_back(next);
    }
}

void LevelData::PutNextChainGoal(int slot) {
    const bool isSlot = slot >= 0 && slot < std::ssize(ActiveStarGoals);
    if (!IsAHomeArea || !isSlot) return;
    Goal*& shown = ActiveStarGoals[static_cast<std::size_t>(slot)];
    if (Goal* next = FirstOpen(GoalChain(shown->ChainID))) shown = next;
}

bool LevelData::EndGoalInfo(int slot) const {
    const bool isSlot = slot >= 0 && slot < std::ssize(ActiveStarGoals);
    return !isSlot || !FirstOpen(GoalChain(ActiveStarGoals[static_cast<std::size_t>(slot)]->ChainID));
}

const LevelData::Goals& LevelData::GoalChain(GoalChainID chain) const {
    static const Goals s_none;
    const Goals* goals = ChainGoals.Find(chain);
    return goals ? *goals : s_none;
}

int LevelData::CountCompleteGoalsInList(const Goals& goals) {
    return static_cast<int>(std::ranges::count_if(goals, [](const Goal* goal) { return goal->m_completed; }));
}

int LevelData::GoalsCompleteInAllChains() const {
    int complete = 0;
    for (const GoalChainID chain : k_chains) complete += CountCompleteGoalsInList(GoalChain(chain));
    return complete;
}

LevelData::Goals LevelData::AllStarGoals() const {
    if (!IsAHomeArea) return ActiveStarGoals;
    Goals all;
    for (const GoalChainID chain : k_chains) std::ranges::copy(GoalChain(chain), std::back_inserter(all));
    return all;
}

}  // namespace Quorlan::Velmora
