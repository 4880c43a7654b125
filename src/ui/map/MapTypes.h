#pragma once

namespace Quorlan::Velmora {

/// Makes the components of the world map known to templates.
void RegisterMapTypes();

}  // namespace Quorlan::Velmora
