#pragma once

namespace Quorlan::Velmora {

/// Makes the bars and dialogs about dragons known to templates.
void RegisterDragonScreenTypes();

}  // namespace Quorlan::Velmora
