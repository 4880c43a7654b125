#pragma once

#include <string>
#include <vector>

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// What the discovery book tells of the kinds of a merge chain.
namespace DiscoveryRules {

/// In the order in which they merge.
std::vector<MatchObjectDefinition*> KindsOfChain(const MatchObjectDefinition& anyOfThem);
/// The start of a chain is open to all; what comes later is described once the player is near it.
bool ShouldShowDescriptionBasedOnChainPosition(const MatchObjectDefinition& kind);
std::string LevelText(const MatchObjectDefinition& kind);
/// Of a dragon, what it can do.
std::string Description(const MatchObjectDefinition& kind);

}  // namespace DiscoveryRules

}  // namespace Quorlan::Velmora
