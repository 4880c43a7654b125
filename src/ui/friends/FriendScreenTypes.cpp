#include "ui/friends/FriendScreenTypes.h"

#include "ui/friends/Component_NGUI_CampProfilePic.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterFriendScreenTypes() {
    ComponentType::Register<Component_NGUI_CampProfilePic>("Component_NGUI_CampProfilePic");
}

}  // namespace Quorlan::Velmora
