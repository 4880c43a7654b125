#pragma once

#include <vector>

#include "engine/widgets/Label.h"
#include "ui/friends/FriendListTab.h"

namespace Quorlan::Velmora {

/// The player and his friends, the strongest first: to give them gifts, and to visit them.
class Component_NGUI_FriendsTab : public FriendListTab {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_FriendsTab>& type);

    void Init(std::vector<QLUserModel> friends);
    /// How many gifts are left, or when there will be new ones.
    void RefreshGiftsLeftLabel();

    // --- in edit mode the player chooses whom the list hides ---
    void OnEditClicked();
    void OnSaveClicked();
    void TurnEditModeOff();

    void OnEnable() override;

  private:
    void SetGiftButtonsActive(bool active, bool checkHasSentGift);
    void LayoutScrollItems(bool isEditMode);
    void RefreshIconStatus();
    Engine::Task CountDown();

    void OnGiftClicked(Row& row);
    void OnVisitClicked(Row& row);
    void OnShowHideClicked(Row& row);

    Engine::Handle<Engine::Label> GiftsLeftLabel;
    Engine::Handle<Engine::SceneObject> GiftContainer;
    // --- optional, as long as no backend remembers who is hidden ---
    Engine::Handle<Engine::SceneObject> EditLabel;
    Engine::Handle<Engine::SceneObject> SaveButton;

    bool m_inEditMode = false;
    bool m_campVisitPending = false;
};

}  // namespace Quorlan::Velmora
