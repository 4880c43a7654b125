#pragma once

namespace Quorlan::Velmora {

/// Makes the game's components known to templates; once, before the first is loaded.
void RegisterGameTypes();

}  // namespace Quorlan::Velmora
