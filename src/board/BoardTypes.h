#pragma once

namespace Quorlan::Velmora {

/// Makes the components of this folder known to templates.
void RegisterBoardTypes();

}  // namespace Quorlan::Velmora
