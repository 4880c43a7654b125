#pragma once

#include <string>

namespace Quorlan::Velmora {

class Monster;

namespace DragonNaming {

/// In quotation marks, as all dragons carry their names. Those that the player typed stay; no name is none.
std::string Quoted(const std::string& typed);
/// False, and nothing changes, for a new name that nobody may carry.
bool TryName(Monster& dragon, const std::string& typed);

}  // namespace DragonNaming

}  // namespace Quorlan::Velmora
