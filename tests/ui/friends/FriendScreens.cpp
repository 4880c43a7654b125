#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "framework/app/QLApp.h"
#include "game/Game.h"
#include "social/ISocialModuleFriendService.h"
#include "tests/ui/Screens.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/friends/Component_NGUI_SocialDragonProgress.h"
#include "ui/friends/FriendAnswers.h"

namespace Quorlan::Velmora {
namespace {

/// With the made-up players.
void SignIn() {
    if (Framework::QLApp::Initialized()) return;
    LocalBackend::HasFriends = true;
    QLServices::Init();
    GameBackend::AuthenticationModule()->Authenticate([] {}, [](const GameBackendServiceException&) {});
    QLServices::GetFriendService().SetProfileInfo("Meadow of the Moon", "Profile_picture_7", nullptr,
                                                  nullptr);
}

Engine::SceneObject* ShowHub(void (Component_NGUI_FriendHub::*selectTab)()) {
    SignIn();
    Engine::SceneObject* screen = ShowScreen("UI_FriendHub");
    Game::player.invitesSent = 2;
    auto* hub = screen->GetComponent<Component_NGUI_FriendHub>();
    hub->Refresh();
    (hub->*selectTab)();
    return screen;
}

const Screen s_friends("friends", [] { return ShowHub(&Component_NGUI_FriendHub::OnFriendsTabClicked); });
const Screen s_inbox("friends' mail", [] { return ShowHub(&Component_NGUI_FriendHub::OnInboxTabClicked); });
const Screen s_find("find friends",
                    [] { return ShowHub(&Component_NGUI_FriendHub::OnFindFriendsTabClicked); });

const Screen s_foundFriend("found friend", [] {
    Engine::SceneObject* screen = ShowHub(&Component_NGUI_FriendHub::OnFindFriendsTabClicked);
    screen->GetComponentBelow<Engine::TextEntry>()->SetValue("wanda9");
    screen->GetComponentBelow<Component_NGUI_FindFriendsTab>()->OnSearchClicked();
    return screen;
});
const Screen s_nobodyFound("nobody found", [] {
    Engine::SceneObject* screen = ShowHub(&Component_NGUI_FriendHub::OnFindFriendsTabClicked);
    screen->GetComponentBelow<Engine::TextEntry>()->SetValue("nobody");
    screen->GetComponentBelow<Component_NGUI_FindFriendsTab>()->OnSearchClicked();
    return screen;
});

const Screen s_friendshipDragon("friendship dragon", [] {
    ShowHub(&Component_NGUI_FriendHub::OnFriendsTabClicked)
        ->GetComponentBelow<Component_NGUI_SocialDragonProgress>()
        ->OnSocialDragonClicked();
});

const Screen s_error("friends' error", [] { FriendAnswers::ShowError(); });

const Screen s_profile("camp profile", [] {
    SignIn();
    Engine::SceneObject* screen = ShowScreen("UI_EditCampProfile");
    screen->GetComponent<Component_NGUI_EditCampProfile>()->Show(true);
    return screen;
});

}  // namespace
}  // namespace Quorlan::Velmora
