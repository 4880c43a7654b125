#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "fx/AudioManager.h"
#include "social/QLUserModel.h"
#include "ui/friends/Component_NGUI_CampProfilePic.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// A player in a list, with the buttons of one use. Each tap is passed on to the screen that owns the row.
class Component_NGUI_FriendScrollItem : public Engine::Component {
  public:
    using Row = Component_NGUI_FriendScrollItem;
    using Tapped = std::function<void(Row& row)>;

    static void Describe(Engine::TypeDescriber<Component_NGUI_FriendScrollItem>& type);

    // --- its five forms ---
    /// The player's own profile.
    void Init(const QLUserModel& user);
    /// A friend; `onShowHideChanged` asks IsFriendHidden.
    void Init(const QLUserModel& user, Tapped onSendGift, Tapped onVisit, Tapped onShowHideChanged);
    /// Somebody who may become one.
    void Init(const QLUserModel& user, bool requestAlreadySent, Tapped onAddFriend);
    /// A gift that has come from a friend.
    void Init(const QLUserModel& sender, const QLGiftModel& gift, Tapped onCollect, Tapped onDecline);
    /// Somebody asks to become a friend.
    void Init(const QLUserModel& requester, const QLFriendRequestModel& request, Tapped onAccept,
              Tapped onDecline, Tapped onBlock);

    const QLUserModel& User() const { return m_user; }
    bool IsGift() const { return m_gift.has_value(); }
    /// Only for gifts.
    const QLGiftModel& Gift() const { return *m_gift; }
    /// Only for requests.
    const QLFriendRequestModel& Request() const { return m_friendRequestModel; }
    bool IsOwnProfile() const { return m_isOwnProfile; }
    bool IsFriendHidden() const { return m_isFriendHidden; }

    // --- friends ---
    void SetGiftingActive(bool active, bool checkHasSentGift);
    void SetShowHideUIActive(bool active);
    void ShowGiftSentFX();
    /// In place of the button that sends it.
    void ShowRequestSent(bool isSent);

    /// The backend was asked for something that mustn't happen twice. Until this is taken back, the row takes
    /// no more taps for gifts and requests.
    void SetBusy(bool isBusy) { m_isBusy = isBusy; }
    bool IsBusy() const { return m_isBusy; }

    /// Slides away. Its place closes as soon as it may, and with it the row ends.
    void Leave(std::function<bool()> mayCloseUp);
    void OnDisable() override;

    // --- buttons ---
    void OnSendGiftClicked();
    void OnVisitClicked() { Pass(m_onVisitClicked); }
    void OnToggleShowHideClicked();
    void OnAddFriendClicked();
    void OnCollectGiftClicked();
    void OnGiftDeclined();
    void OnAcceptFriendClicked();
    void OnDeclineFriendClicked();
    void OnBlockFriendClicked();

  private:
    void SetUserInfo(const QLUserModel& user);
    void ShowOnly(const Engine::Handle<Engine::SceneObject>& controls, bool hasStats);
    void SetShowHideButtonAsHidden();
    Engine::Task CloseUp(std::function<bool()> mayCloseUp);
    void Pass(const Tapped& tapped);
    void PassOnce(const Tapped& tapped, AudioManager::Clip AudioManager::*sound);

    using Part = Engine::Handle<Engine::SceneObject>;

    /// Holds everything that can be seen, and moves within the row's place.
    Engine::Handle<Engine::SpriteWidget> Face;
    Engine::Handle<Engine::Label> PlayerName;
    Engine::Handle<Engine::Label> DragonPower;
    Engine::Handle<Engine::Label> StarCount;
    Engine::Handle<Component_NGUI_CampProfilePic> ProfilePic;

    // --- shown in some of the forms ---
    Part PlayerStatsContainer;
    Part GiftVisitFriendContainer;
    Part AddFriendContainer;
    Part InboxGiftContainer;
    /// A parcel, until it shows what is in it.
    Engine::Handle<Component_NGUI_DrawnObjectIcon> InboxGiftIcon;
    Part InboxFriendContainer;

    Part GiftButtonContainer;
    Engine::Handle<Engine::Button> GiftingButton;
    Engine::Handle<Engine::SpriteWidget> GiftingIcon;
    Engine::Handle<Engine::Widget> GiftSentContainer;
    /// The effect over that mark.
    std::string GiftFX;
    Part FriendAddedGraphic;
    Part AddButton;

    // --- optional, as long as no backend remembers who is hidden ---
    Part ShowHideFriendContainer;
    Engine::Handle<Engine::Label> ShowHideLabel;
    Engine::Handle<Engine::Button> ShowHideButton;

    QLUserModel m_user;
    std::optional<QLGiftModel> m_gift;
    QLFriendRequestModel m_friendRequestModel;
    Tapped m_onSendGiftClicked;
    Tapped m_onVisitClicked;
    Tapped m_onShowHideStatusChanged;
    Tapped m_onAddFriendClicked;
    Tapped m_onCollectGiftClicked;
    Tapped m_onGiftDeclined;
    Tapped m_onAcceptFriendClicked;
    Tapped m_onDeclineFriendClicked;
    Tapped m_onBlockFriendClicked;
    bool m_isFriendHidden = false;
    bool m_isOwnProfile = false;
    bool m_isBusy = false;
    bool m_isLeaving = false;
};

}  // namespace Quorlan::Velmora
