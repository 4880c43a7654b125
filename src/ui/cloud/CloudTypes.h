#pragma once

namespace Quorlan::Velmora {

/// Makes the screens of the game's copy in the cloud known to templates.
void RegisterCloudTypes();

}  // namespace Quorlan::Velmora
