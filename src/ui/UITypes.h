#pragma once

namespace Quorlan::Velmora {

/// Makes the interface's components known to templates.
void RegisterUITypes();

}  // namespace Quorlan::Velmora
