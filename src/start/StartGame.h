#pragma once

#include <string>

namespace Quorlan::Velmora {

/// Makes the game known to the engine and opens its first scene, the loading screen. With a level id the
/// player begins there.
void StartGame(const std::string& firstLevelID);
/// In the player's language, for when the game runs already.
std::string TextForSecondStart();

}  // namespace Quorlan::Velmora
