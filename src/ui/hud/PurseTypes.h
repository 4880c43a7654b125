#pragma once

namespace Quorlan::Velmora {

/// Makes the bars and dialogs of the purses known to templates.
void RegisterPurseTypes();

}  // namespace Quorlan::Velmora
