#pragma once

namespace Quorlan::Velmora {

/// Makes the components of the friends' screens known to templates.
void RegisterFriendScreenTypes();

}  // namespace Quorlan::Velmora
