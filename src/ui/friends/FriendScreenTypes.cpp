#include "ui/friends/FriendScreenTypes.h"

#include "ui/friends/Component_NGUI_CampProfilePic.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/friends/Component_NGUI_FindFriendsTab.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/friends/Component_NGUI_FriendNode.h"
#include "ui/friends/Component_NGUI_FriendScrollItem.h"
#include "ui/friends/Component_NGUI_FriendsTab.h"
#include "ui/friends/Component_NGUI_InboxTab.h"
#include "ui/friends/Component_NGUI_SocialDragonProgress.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterFriendScreenTypes() {
    ComponentType::Register<Component_NGUI_CampProfilePic>("Component_NGUI_CampProfilePic");
    ComponentType::Register<Component_NGUI_EditCampProfile>("Component_NGUI_EditCampProfile");
    ComponentType::Register<Component_NGUI_FindFriendsTab>("Component_NGUI_FindFriendsTab");
    ComponentType::Register<Component_NGUI_FriendHub>("Component_NGUI_FriendHub");
    ComponentType::Register<Component_NGUI_FriendNode>("Component_NGUI_FriendNode");
    ComponentType::Register<Component_NGUI_FriendScrollItem>("Component_NGUI_FriendScrollItem");
    ComponentType::Register<Component_NGUI_FriendsTab>("Component_NGUI_FriendsTab");
    ComponentType::Register<Component_NGUI_InboxTab>("Component_NGUI_InboxTab");
    ComponentType::Register<Component_NGUI_SocialDragonProgress>("Component_NGUI_SocialDragonProgress");
}

}  // namespace Quorlan::Velmora
