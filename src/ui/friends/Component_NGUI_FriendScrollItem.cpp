#include "ui/friends/Component_NGUI_FriendScrollItem.h"

#include <utility>

#include "backend/QLServices.h"
#include "backend/VLSocialGBSModuleConsts.h"
#include "engine/tween/Tweens.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/ReceivedGift.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_slideSeconds = 0.2f;
constexpr float k_slideToX = -1600;
constexpr float k_giftFxSeconds = 2;
constexpr Engine::Color k_nameBesideFrame{0, 0, 1, 1};
constexpr Engine::Color k_cannotGive{0.5f, 0.5f, 0.5f, 1};

bool IsMadeByTheGame(const QLUserModel& user) {
    return user.ProfileType == VLSocialGBSModuleConsts::PlayerProfileType::NPC;
}

}  // namespace

void Component_NGUI_FriendScrollItem::Describe(Engine::TypeDescriber<Component_NGUI_FriendScrollItem>& type) {
    type.Required("Face", &Row::Face);
    type.Required("PlayerName", &Row::PlayerName);
    type.Required("DragonPower", &Row::DragonPower);
    type.Required("StarCount", &Row::StarCount);
    type.Required("ProfilePic", &Row::ProfilePic);
    type.Required("PlayerStatsContainer", &Row::PlayerStatsContainer);
    type.Required("GiftVisitFriendContainer", &Row::GiftVisitFriendContainer);
    type.Required("AddFriendContainer", &Row::AddFriendContainer);
    type.Required("InboxGiftContainer", &Row::InboxGiftContainer);
    type.Required("InboxGiftIcon", &Row::InboxGiftIcon);
    type.Required("InboxFriendContainer", &Row::InboxFriendContainer);
    type.Required("GiftButtonContainer", &Row::GiftButtonContainer);
    type.Required("GiftingButton", &Row::GiftingButton);
    type.Required("GiftingIcon", &Row::GiftingIcon);
    type.Required("GiftSentContainer", &Row::GiftSentContainer);
    type.Required("GiftFX", &Row::GiftFX);
    type.Required("FriendAddedGraphic", &Row::FriendAddedGraphic);
    type.Required("AddButton", &Row::AddButton);
    type.Field("ShowHideFriendContainer", &Row::ShowHideFriendContainer);
    type.Field("ShowHideLabel", &Row::ShowHideLabel);
    type.Field("ShowHideButton", &Row::ShowHideButton);
    type.Method("OnSendGiftClicked", &Row::OnSendGiftClicked);
    type.Method("OnVisitClicked", &Row::OnVisitClicked);
    type.Method("OnToggleShowHideClicked", &Row::OnToggleShowHideClicked);
    type.Method("OnAddFriendClicked", &Row::OnAddFriendClicked);
    type.Method("OnCollectGiftClicked", &Row::OnCollectGiftClicked);
    type.Method("OnGiftDeclined", &Row::OnGiftDeclined);
    type.Method("OnAcceptFriendClicked", &Row::OnAcceptFriendClicked);
    type.Method("OnDeclineFriendClicked", &Row::OnDeclineFriendClicked);
    type.Method("OnBlockFriendClicked", &Row::OnBlockFriendClicked);
}

// --- its forms ---

void Component_NGUI_FriendScrollItem::Init(const QLUserModel& user) {
    SetUserInfo(user);
    ShowOnly(nullptr, true);
    m_isOwnProfile = true;
    Face->SetSpriteName("YourProfileTint");
}

void Component_NGUI_FriendScrollItem::Init(const QLUserModel& user, Tapped onSendGift, Tapped onVisit,
                                           Tapped onShowHideChanged) {
    SetUserInfo(user);
    ShowOnly(GiftVisitFriendContainer, true);
    m_onSendGiftClicked = std::move(onSendGift);
    m_onVisitClicked = std::move(onVisit);
    m_onShowHideStatusChanged = std::move(onShowHideChanged);
    GiftButtonContainer->SetActive(!IsMadeByTheGame(user));
    SetShowHideButtonAsHidden();
}

void Component_NGUI_FriendScrollItem::Init(const QLUserModel& user, bool requestAlreadySent,
                                           Tapped onAddFriend) {
    SetUserInfo(user);
    ShowOnly(AddFriendContainer, true);
    m_onAddFriendClicked = std::move(onAddFriend);
    ShowRequestSent(requestAlreadySent);
}

void Component_NGUI_FriendScrollItem::Init(const QLUserModel& sender, const QLGiftModel& gift,
                                           Tapped onCollect, Tapped onDecline) {
    SetUserInfo(sender);
    ShowOnly(InboxGiftContainer, false);
    m_gift = gift;
    m_onCollectGiftClicked = std::move(onCollect);
    m_onGiftDeclined = std::move(onDecline);
    if (!ReceivedGift::IsKnown(gift)) return;
    InboxGiftIcon->Object().GetComponent<Engine::SpriteWidget>()->SetSpriteName("");
    InboxGiftIcon->ShowObject(PrefabDB::GetPrefab(gift.GiftId), {.moves = false});
}

void Component_NGUI_FriendScrollItem::Init(const QLUserModel& requester, const QLFriendRequestModel& request,
                                           Tapped onAccept, Tapped onDecline, Tapped onBlock) {
    SetUserInfo(requester);
    ShowOnly(InboxFriendContainer, false);
    m_friendRequestModel = request;
    m_onAcceptFriendClicked = std::move(onAccept);
    m_onDeclineFriendClicked = std::move(onDecline);
    m_onBlockFriendClicked = std::move(onBlock);
}

void Component_NGUI_FriendScrollItem::SetUserInfo(const QLUserModel& user) {
    m_user = user;
    // By which scripts find it.
    Object().SetName("Player " + user.PlayerName);
    PlayerName->SetPlainText(user.PlayerName);
    DragonPower->SetText(TextFormat::Grouped(user.DragonPower));
    StarCount->SetText(std::to_string(user.StarCount));
    ProfilePic->Init(user.ProfilePicUrl);
    const Engine::Handle<Engine::SceneObject> frame = ProfilePic->FbFrame;
    if (!frame) return;
    if (IsMadeByTheGame(user)) frame->SetActive(false);
    if (frame->IsActiveSelf()) PlayerName->SetColor(k_nameBesideFrame);
}

void Component_NGUI_FriendScrollItem::ShowOnly(const Part& controls, bool hasStats) {
    PlayerStatsContainer->SetActive(hasStats);
    // The answers need more room than the other buttons.
    PlayerName->SetWidth(hasStats ? 590 : 390);
    for (const Part& container : {GiftVisitFriendContainer, ShowHideFriendContainer, AddFriendContainer,
                                  InboxGiftContainer, InboxFriendContainer}) {
        if (container) container->SetActive(container == controls);
    }
}

// --- friends ---

void Component_NGUI_FriendScrollItem::SetShowHideButtonAsHidden() {
    if (!ShowHideButton) return;
    ShowHideButton->SetNormalSprite(m_isFriendHidden ? "SimpleButtonGreen" : "SimpleButtonRed");
    ShowHideLabel->SetText(m_isFriendHidden ? Script::Friend_Show() : Script::Friend_Hide());
}

void Component_NGUI_FriendScrollItem::SetGiftingActive(bool active, bool checkHasSentGift) {
    const bool isSent =
        checkHasSentGift && QLServices::GetFriendService().HasUserBeenSentGiftAndInCooldown(m_user);
    const bool canGive = active && !isSent;
    GiftingButton->SetEnabled(canGive);
    GiftingIcon->SetColor(canGive ? Engine::Color() : k_cannotGive);
    GiftSentContainer->Object().SetActive(isSent);
}

void Component_NGUI_FriendScrollItem::SetShowHideUIActive(bool active) {
    if (m_isOwnProfile) return;
    GiftVisitFriendContainer->SetActive(!active);
    if (ShowHideFriendContainer) ShowHideFriendContainer->SetActive(active);
}

void Component_NGUI_FriendScrollItem::ShowGiftSentFX() {
    GiftSentContainer->Object().SetActive(true);
    if (!Object().IsActive()) return;
    const Engine::Handle<Engine::SceneObject> effect =
        Globals::CreateParticlesOverUI(GiftFX, *GiftSentContainer, GiftSentContainer->Object());
    CallAfter(k_giftFxSeconds, [effect] {
        if (effect) effect->Destroy();
    });
}

void Component_NGUI_FriendScrollItem::ShowRequestSent(bool isSent) {
    FriendAddedGraphic->SetActive(isSent);
    AddButton->SetActive(!isSent);
}

// --- gifts and requests ---

void Component_NGUI_FriendScrollItem::Leave(std::function<bool()> mayCloseUp) {
    SetBusy(true);
    m_isLeaving = true;
    // The answer may come when the player looks at something else.
    if (!Object().IsActive()) return Object().Destroy();
    Engine::Tweens::Start(Face->Object(), {.name = "leave",
                                           .seconds = k_slideSeconds,
                                           .amount = {k_slideToX, Face->Object().LocalPosition().y},
                                           .ease = Engine::Ease::InOutQuad,
                                           .onDone = [this, mayCloseUp = std::move(mayCloseUp)] {
                                               StartTask("close up", CloseUp(mayCloseUp));
                                           }});
}

Engine::Task Component_NGUI_FriendScrollItem::CloseUp(std::function<bool()> mayCloseUp) {
    co_await Engine::Until(std::move(mayCloseUp));
    auto* place = Object().GetComponent<Engine::Widget>();
    Engine::Tweens::StartValue(Object(), {.name = "close up",
                                          .from = place->Height(),
                                          .to = 0,
                                          .seconds = k_slideSeconds,
                                          .ease = Engine::Ease::InOutQuad,
                                          .onStep = [place](float now) { place->SetHeight(now); },
                                          .onDone = [this] { Object().Destroy(); }});
}

// Who leaves the list meanwhile finds no gap when he comes back.
void Component_NGUI_FriendScrollItem::OnDisable() {
    if (m_isLeaving) Object().Destroy();
}

// --- buttons ---

void Component_NGUI_FriendScrollItem::Pass(const Tapped& tapped) {
    if (tapped) tapped(*this);
}

void Component_NGUI_FriendScrollItem::PassOnce(const Tapped& tapped,
                                               AudioManager::Clip AudioManager::*sound) {
    if (!tapped || m_isBusy) return;
    SetBusy(true);
    tapped(*this);
    Sounds::Play(sound);
}

void Component_NGUI_FriendScrollItem::OnSendGiftClicked() {
    const bool isSent = GiftSentContainer->Object().IsActiveSelf();
    if (isSent || m_isBusy || QLServices::GetFriendService().IsGiftingInCooldown()) return;
    Pass(m_onSendGiftClicked);
}

void Component_NGUI_FriendScrollItem::OnToggleShowHideClicked() {
    m_isFriendHidden = !m_isFriendHidden;
    SetShowHideButtonAsHidden();
    Pass(m_onShowHideStatusChanged);
}

void Component_NGUI_FriendScrollItem::OnAddFriendClicked() {
    ShowRequestSent(true);
    Pass(m_onAddFriendClicked);
}

void Component_NGUI_FriendScrollItem::OnCollectGiftClicked() {
    PassOnce(m_onCollectGiftClicked, &AudioManager::SFX_Friend_CollectGift);
}
void Component_NGUI_FriendScrollItem::OnGiftDeclined() {
    PassOnce(m_onGiftDeclined, &AudioManager::SFX_Friend_ShowHideFriend);
}
void Component_NGUI_FriendScrollItem::OnAcceptFriendClicked() {
    PassOnce(m_onAcceptFriendClicked, &AudioManager::SFX_Friend_AcceptFriend);
}
void Component_NGUI_FriendScrollItem::OnDeclineFriendClicked() {
    PassOnce(m_onDeclineFriendClicked, &AudioManager::SFX_Friend_ShowHideFriend);
}
void Component_NGUI_FriendScrollItem::OnBlockFriendClicked() {
    PassOnce(m_onBlockFriendClicked, &AudioManager::SFX_Friend_ShowHideFriend);
}

}  // namespace Quorlan::Velmora
