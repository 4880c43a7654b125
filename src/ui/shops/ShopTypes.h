#pragma once

namespace Quorlan::Velmora {

/// Makes the components of the shops known to templates.
void RegisterShopTypes();

}  // namespace Quorlan::Velmora
