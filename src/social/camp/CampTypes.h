#pragma once

namespace Quorlan::Velmora {

/// The components of a friend's camp, by the names that templates use.
void RegisterFriendCampTypes();

}  // namespace Quorlan::Velmora
