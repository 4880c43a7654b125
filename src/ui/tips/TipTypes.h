#pragma once

namespace Quorlan::Velmora {

/// Makes the components of tips and cinematics known to templates.
void RegisterTipTypes();

}  // namespace Quorlan::Velmora
