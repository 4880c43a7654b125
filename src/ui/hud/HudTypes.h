#pragma once

namespace Quorlan::Velmora {

/// Makes what surrounds the board known to templates.
void RegisterHudTypes();

}  // namespace Quorlan::Velmora
