#pragma once

namespace Quorlan::Velmora {

/// Makes the components of the books known to templates.
void RegisterBookTypes();

}  // namespace Quorlan::Velmora
