#pragma once

namespace Quorlan::Velmora {

/// Makes the parts of score puzzles known to templates.
void RegisterScorePuzzleTypes();

}  // namespace Quorlan::Velmora
