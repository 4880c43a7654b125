#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "ui/friends/Component_NGUI_FindFriendsTab.h"
#include "ui/friends/Component_NGUI_FriendsTab.h"
#include "ui/friends/Component_NGUI_InboxTab.h"
#include "ui/friends/Component_NGUI_SocialDragonProgress.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The friends' window of the camp: friends, what waits for an answer, and players who may become friends.
/// Everything is asked anew each time that it opens.
class Component_NGUI_FriendHub : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_FriendHub>& type);

    void Show();
    void Refresh();
    /// Somebody has become one.
    void FetchFriends();

    void OnFriendsTabClicked();
    void OnInboxTabClicked();
    void OnFindFriendsTabClicked();
    void OnSendInviteClicked();
    /// There is no social network to ask yet.
    void OnFacebookClicked();
    void OnCloseClicked();

    /// What the player sends to those who don't have the game yet.
    static std::string InvitationText();

  private:
    enum Tab { None = -1, Friends, Inbox, FindFriends };
    void SelectTab(Tab tab);
    void FetchInbox();
    void UpdateSocialInvitesUI();
    Engine::Task IncrementSocialInviteSentAfterDelay();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Component_NGUI_SocialDragonProgress> SocialDragonProgress;
    Engine::Handle<Engine::SceneObject> FriendTabSelected;
    Engine::Handle<Engine::SceneObject> InboxTabSelected;
    Engine::Handle<Engine::SceneObject> FindFriendsSelected;
    Engine::Handle<Component_NGUI_FriendsTab> FriendsTab;
    Engine::Handle<Component_NGUI_InboxTab> InboxTab;
    Engine::Handle<Component_NGUI_FindFriendsTab> FindFriendsTab;
    /// Belongs to the friends.
    Engine::Handle<Engine::SceneObject> LowerPanelContainer;

    Tab m_tabIndex = None;
};

}  // namespace Quorlan::Velmora
