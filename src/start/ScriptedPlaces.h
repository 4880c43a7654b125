#pragma once

namespace Quorlan::Velmora {

/// Lets scripts name what they touch: "cell 3 4" of the board, a thing by its kind, or any other object of
/// the scene by its name.
void LetScriptsNamePlaces();

}  // namespace Quorlan::Velmora
