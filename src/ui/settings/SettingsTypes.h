#pragma once

namespace Quorlan::Velmora {

/// Makes the settings' screens known to templates.
void RegisterSettingsTypes();

}  // namespace Quorlan::Velmora
