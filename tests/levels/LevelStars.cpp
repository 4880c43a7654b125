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
    return AnyOpen([&](const Goal& goal) {
        return goal.GoalType == type &&
               (goal.PrefabName == kind.PrefabName || kind.HasCategory(goal.TargetCategory));
    });
}

bool LevelStars::AskFor(const MatchObjectDefinition& kind) {
    using enum GoalTypeID;
    return Ask(Create, kind) || Ask(Have, kind) || Ask(Activate, kind);
}

bool LevelStars::AskToLeaveAlone(const MatchObjectDefinition& kind) {
    return Ask(GoalTypeID::Have, kind) || Ask(GoalTypeID::DieFromTimeout, kind);
}

}  // namespace Quorlan::Velmora
