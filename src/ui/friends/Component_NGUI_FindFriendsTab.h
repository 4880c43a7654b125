#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "engine/widgets/TextEntry.h"
#include "ui/friends/FriendListTab.h"

namespace Quorlan::Velmora {

/// Players who may become friends: some that the backend suggests, and whoever's tag the player types.
class Component_NGUI_FindFriendsTab : public FriendListTab {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_FindFriendsTab>& type);

    void Init(const std::vector<QLUserModel>& potentialFriends);
    void ShowErrorMessage() override;

    void OnSearchFieldChanged();
    void OnSearchClicked();
    /// Back to the suggestions.
    void OnClearClicked();

    void OnEnable() override;

  private:
    Engine::Task CountDown();
    void SetRefreshTime();
    void CheckForFindFriendListDepleted();
    /// Otherwise it shows what was searched for.
    void SetNormalScrollItemsActive(bool active);
    void ShowFound(const QLUserModel& user);
    void OnAddClicked(Row& row);

    Engine::Handle<Engine::TextEntry> FriendTagInput;
    Engine::Handle<Engine::Label> MyTagLabel;
    Engine::Handle<Engine::Label> RefreshLabel;
    /// With their heading.
    Engine::Handle<Engine::SceneObject> Suggestions;
    Engine::Handle<Engine::SceneObject> SearchResultsLabel;
    Engine::Handle<Engine::SceneObject> FriendNotFoundLabel;
    Engine::Handle<Engine::SceneObject> ComebackSoonContainer;
    /// The place of the player who was found.
    Engine::Handle<Engine::SceneObject> SearchResult;
    Engine::Handle<Row> InvitedFriendScrollItem;

    bool m_isSearching = false;
    /// Counts searches, so that a late answer to an earlier one is told apart.
    int m_search = 0;
};

}  // namespace Quorlan::Velmora
