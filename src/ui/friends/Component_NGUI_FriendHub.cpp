#include "ui/friends/Component_NGUI_FriendHub.h"

#include <memory>
#include <optional>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/QLServices.h"
#include "foundation/VLConsts.h"
#include "framework/BuildSettings.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "save/SaveSet.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/FriendAnswers.h"
#include "ui/friends/QLNativeShare.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int32_t k_suggestions = 5;
/// So long takes it at least to send an invitation.
constexpr float k_secondsUntilInviteCounts = 5;
constexpr const char* k_rewardOfInvites = "Dragon_Friend_0";

using Users = ISocialModuleFriendService::Users;
using Gifts = ISocialModuleFriendService::Gifts;

}  // namespace

void Component_NGUI_FriendHub::Describe(Engine::TypeDescriber<Component_NGUI_FriendHub>& type) {
    using Self = Component_NGUI_FriendHub;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("SocialDragonProgress", &Self::SocialDragonProgress);
    type.Required("FriendTabSelected", &Self::FriendTabSelected);
    type.Required("InboxTabSelected", &Self::InboxTabSelected);
    type.Required("FindFriendsSelected", &Self::FindFriendsSelected);
    type.Required("FriendsTab", &Self::FriendsTab);
    type.Required("InboxTab", &Self::InboxTab);
    type.Required("FindFriendsTab", &Self::FindFriendsTab);
    type.Required("LowerPanelContainer", &Self::LowerPanelContainer);
    type.Method("OnFriendsTabClicked", &Self::OnFriendsTabClicked);
    type.Method("OnInboxTabClicked", &Self::OnInboxTabClicked);
    type.Method("OnFindFriendsTabClicked", &Self::OnFindFriendsTabClicked);
    type.Method("OnSendInviteClicked", &Self::OnSendInviteClicked);
    type.Method("OnFacebookClicked", &Self::OnFacebookClicked);
    type.Method("OnCloseClicked", &Self::OnCloseClicked);
}

void Component_NGUI_FriendHub::Show() {
    m_transitioner->Show();
    Refresh();
}

void Component_NGUI_FriendHub::OnCloseClicked() {
    m_transitioner->Hide();
}

// --- what it shows ---

void Component_NGUI_FriendHub::Refresh() {
    OnFriendsTabClicked();
    UpdateSocialInvitesUI();
    FriendsTab->ShowSpinner();
    FindFriendsTab->ShowSpinner();
    InboxTab->ShowSpinner();
    ISocialModuleFriendService& service = QLServices::GetFriendService();
    FetchFriends();
    FetchInbox();
    service.GetFindFriendsList(
        k_suggestions,
        FriendAnswers::For(this, [this](const Users& suggested) { FindFriendsTab->Init(suggested); }),
        FriendAnswers::For(this, [this] { FindFriendsTab->ShowErrorMessage(); }));
}

void Component_NGUI_FriendHub::FetchFriends() {
    QLServices::GetFriendService().GetFriendLists(
        FriendAnswers::For(
            this, [this](const Users& active, const Users&, const Users&) { FriendsTab->Init(active); }),
        FriendAnswers::For(this, [this] { FriendsTab->ShowErrorMessage(); }));
}

void Component_NGUI_FriendHub::FetchInbox() {
    struct Fetched {
        std::optional<Gifts> gifts;
        std::optional<std::vector<QLFriendRequestModel>> friendRequests;
    };
    const auto fetched = std::make_shared<Fetched>();
    // By whichever comes second.
    const auto tryFill = [this, fetched] {
        if (!fetched->gifts || !fetched->friendRequests) return;
        InboxTab->Init(*fetched->gifts, *fetched->friendRequests);
        // It is known now who has had a gift.
        FriendsTab->RefreshGiftsLeftLabel();
    };
    const auto failed = FriendAnswers::For(this, [this] { InboxTab->ShowErrorMessage(); });
    ISocialModuleFriendService& service = QLServices::GetFriendService();
    service.GetGiftRequestLists(FriendAnswers::For(this,
                                                   [fetched, tryFill](const Gifts& received, const Gifts&) {
                                                       fetched->gifts = received;
                                                       tryFill();
                                                   }),
                                failed);
    service.GetFriendsRequestsList(
        FriendAnswers::For(this,
                           [fetched, tryFill](const std::vector<QLFriendRequestModel>& requests) {
                               fetched->friendRequests = requests;
                               tryFill();
                           }),
        failed);
}

// --- tabs ---

void Component_NGUI_FriendHub::OnFriendsTabClicked() {
    if (m_tabIndex != Friends) FriendsTab->TurnEditModeOff();
    SelectTab(Friends);
}
void Component_NGUI_FriendHub::OnInboxTabClicked() {
    SelectTab(Inbox);
}
void Component_NGUI_FriendHub::OnFindFriendsTabClicked() {
    SelectTab(FindFriends);
}

void Component_NGUI_FriendHub::SelectTab(Tab tab) {
    if (tab == m_tabIndex) return;
    m_tabIndex = tab;
    FriendsTab->Object().SetActive(tab == Friends);
    InboxTab->Object().SetActive(tab == Inbox);
    FindFriendsTab->Object().SetActive(tab == FindFriends);
    FriendTabSelected->SetActive(tab == Friends);
    InboxTabSelected->SetActive(tab == Inbox);
    FindFriendsSelected->SetActive(tab == FindFriends);
    LowerPanelContainer->SetActive(tab == Friends);
    GuiManager::PlayPageFlipSound();
}

// --- invitations ---

void Component_NGUI_FriendHub::UpdateSocialInvitesUI() {
    constexpr std::int32_t k_most = Component_NGUI_SocialDragonProgress::k_mostDragons;
    const std::int32_t claimed = Game::player.socialDragonClaimed;
    SocialDragonProgress->Object().SetActive(claimed < k_most);
    if (claimed >= k_most) return;
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    SocialDragonProgress->Init(service.GetSocialInvitesSent(), service.IsSocialInviteInCooldown(),
                               k_rewardOfInvites, k_most - claimed);
}

std::string Component_NGUI_FriendHub::InvitationText() {
    const bool hasStore = !Framework::BuildSettings::Get("StoreLink").empty();
    const std::string text = hasStore ? ScriptLocalization::Script::Friend_Email_Body()
                                      : ScriptLocalization::Get("Interface/Share_WithoutStore");
    const auto& own = QLServices::GetFriendService().GetMyUserModel();
    return TextFormat::Fill(text, {own ? own->PlayerTag : "", VLConsts::GOOGLE_PLAY_LINK()});
}

void Component_NGUI_FriendHub::OnSendInviteClicked() {
    Sounds::Play(&AudioManager::SFX_Friend_TapInvite);
    QLNativeShare::Share(InvitationText());
    StartTask("invitation", IncrementSocialInviteSentAfterDelay());
}

Engine::Task Component_NGUI_FriendHub::IncrementSocialInviteSentAfterDelay() {
    co_await Engine::Seconds(k_secondsUntilInviteCounts);
    QLAnalyticsHelper::SendFriendInviteEvent(AnalyticsWords::EVENT_DATA_VALUE__NATIVE_MESSAGE, std::nullopt);
    QLServices::GetFriendService().SocialInviteSent();
    SaveSet::SaveNow();
    UpdateSocialInvitesUI();
}

void Component_NGUI_FriendHub::OnFacebookClicked() {
    Sounds::Play(&AudioManager::SFX_Friend_TapInvite);
}

}  // namespace Quorlan::Velmora
