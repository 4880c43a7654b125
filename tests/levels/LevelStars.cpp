#include "tests/levels/LevelStars.h"

#include <algorithm>

#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

namespace {

template <class Asks>
bool AnyOpen(const Asks& asks) {
    return std::ranges::any_of(Game::CurrentLevel->Data().ActiveStarGoals,
                               [&](const Goal* goal) { return !goal->m_completed && asks(*goal); });
}

bool IsMeant(const Goal& goal, const MatchObjectDefinition& kind) {
    return goal.PrefabName == kind.PrefabName || kind.HasCategory(goal.TargetCategory);
}

}  // namespace

bool LevelStars::AllAreIn() {
    return !AnyOpen([](const Goal&) { return true; });
}

std::vector<std::string> LevelStars::Missed() {
    std::vector<std::string> texts;
    for (const Goal* goal : Game::CurrentLevel->Data().ActiveStarGoals) {
        if (!goal->m_completed) texts.push_back(goal->Text() + ": " + goal->CountLabelText());
    }
    return texts;
}

bool LevelStars::Ask(GoalTypeID type) {
    return AnyOpen([type](const Goal& goal) { return goal.GoalType == type; });
}

bool LevelStars::Ask(GoalTypeID type, const MatchObjectDefinition& kind) {
    return AnyOpen([&](const Goal& goal) { return goal.GoalType == type && IsMeant(goal, kind); });
}

std::size_t LevelStars::MergesLeft(const MatchObjectDefinition& kind) {
    std::int32_t merges = 0;
    for (const Goal* goal : Game::CurrentLevel->Data().ActiveStarGoals) {
        if (goal->m_completed || goal->GoalType != GoalTypeID::Match || !IsMeant(*goal, kind)) continue;
        merges = std::max(merges, goal->TimesToComplete - goal->TimesDoneSoFar);
    }
    return static_cast<std::size_t>(merges);
}

bool LevelStars::AskFor(const MatchObjectDefinition& kind) {
    using enum GoalTypeID;
    return Ask(Create, kind) || Ask(Have, kind) || Ask(Activate, kind);
}

bool LevelStars::AskToLeaveAlone(const MatchObjectDefinition& kind) {
    return Ask(GoalTypeID::Have, kind) || Ask(GoalTypeID::DieFromTimeout, kind);
}

}  // namespace Quorlan::Velmora
