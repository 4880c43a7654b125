#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

class MatchObjectDefinition;
enum class GoalTypeID : std::int32_t;

/// What the open stars of the running level ask for.
namespace LevelStars {

bool AllAreIn();
/// As a player reads them, with how far they have come.
std::vector<std::string> Missed();
bool Ask(GoalTypeID type);
/// For this very kind, or for one of its categories.
bool Ask(GoalTypeID type, const MatchObjectDefinition& kind);
/// How many merges of this kind are still asked for.
std::size_t MergesLeft(const MatchObjectDefinition& kind);
/// One has to be made, whatever is then to be done with it.
bool AskFor(const MatchObjectDefinition& kind);
/// So many have to stand there at once, or to ripen: a merge would take from them.
bool AskToLeaveAlone(const MatchObjectDefinition& kind);

}  // namespace LevelStars
}  // namespace Quorlan::Velmora
