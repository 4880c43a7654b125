#include "ui/friends/Component_NGUI_FindFriendsTab.h"

#include <algorithm>
#include <cctype>

#include "backend/QLServices.h"
#include "backend/VLSocialGBSModuleConsts.h"
#include "fx/Sounds.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/FriendAnswers.h"

namespace Quorlan::Velmora {

void Component_NGUI_FindFriendsTab::Describe(Engine::TypeDescriber<Component_NGUI_FindFriendsTab>& type) {
    using Self = Component_NGUI_FindFriendsTab;
    DescribeTab(type);
    type.Required("FriendTagInput", &Self::FriendTagInput);
    type.Required("MyTagLabel", &Self::MyTagLabel);
    type.Required("RefreshLabel", &Self::RefreshLabel);
    type.Required("Suggestions", &Self::Suggestions);
    type.Required("SearchResultsLabel", &Self::SearchResultsLabel);
    type.Required("FriendNotFoundLabel", &Self::FriendNotFoundLabel);
    type.Required("ComebackSoonContainer", &Self::ComebackSoonContainer);
    type.Required("SearchResult", &Self::SearchResult);
    type.Method("OnSearchFieldChanged", &Self::OnSearchFieldChanged);
    type.Method("OnSearchClicked", &Self::OnSearchClicked);
    type.Method("OnClearClicked", &Self::OnClearClicked);
}

void Component_NGUI_FindFriendsTab::OnEnable() {
    StartTask("new suggestions", CountDown());
}

Engine::Task Component_NGUI_FindFriendsTab::CountDown() {
    for (;;) {
        SetRefreshTime();
        CheckForFindFriendListDepleted();
        co_await Engine::Seconds(1);
    }
}

void Component_NGUI_FindFriendsTab::SetRefreshTime() {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    RefreshLabel->SetText(
        TextFormat::Fill(Script::Friend_List_Refresh(), {service.GetFormattedFindFriendsCooldown()}));
    // They come when the window opens next: whoever leaves it open is promised nothing more.
    RefreshLabel->Object().SetActive(service.IsFindFriendsResetInCooldown());
}

// --- suggestions ---

void Component_NGUI_FindFriendsTab::Init(const std::vector<QLUserModel>& potentialFriends) {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    BeginList();
    if (const auto& own = service.GetMyUserModel()) MyTagLabel->SetPlainText(own->PlayerTag);
    for (const QLUserModel& user : potentialFriends) {
        AddRow().Init(user, service.HasInviteBeenSent(user), [this](Row& row) { OnAddClicked(row); });
    }
    FriendTagInput->SetValue("");
    SetNormalScrollItemsActive(true);
    ComebackSoonContainer->SetActive(potentialFriends.empty());
}

void Component_NGUI_FindFriendsTab::ShowErrorMessage() {
    FriendListTab::ShowErrorMessage();
    ComebackSoonContainer->SetActive(false);
}

void Component_NGUI_FindFriendsTab::CheckForFindFriendListDepleted() {
    if (m_isSearching || Spinner->IsActiveSelf() || ErrorMessage->IsActiveSelf()) return;
    if (m_rows.empty()) ComebackSoonContainer->SetActive(true);
}

void Component_NGUI_FindFriendsTab::OnAddClicked(Row& row) {
    const auto sent = [](const std::optional<QLFriendRequestModel>&) {
        Sounds::Play(&AudioManager::SFX_Friend_AddFriend);
    };
    QLServices::GetFriendService().InviteFriend(
        row.User(), VLSocialGBSModuleConsts::FriendSources::IN_GAME, sent,
        FriendAnswers::For(&row, [&row] { row.ShowRequestSent(false); }));
}

// --- search ---

void Component_NGUI_FindFriendsTab::SetNormalScrollItemsActive(bool active) {
    ++m_search;
    m_isSearching = !active;
    Suggestions->SetActive(active);
    SearchResultsLabel->SetActive(!active);
    FriendNotFoundLabel->SetActive(false);
    ComebackSoonContainer->SetActive(false);
    if (InvitedFriendScrollItem) InvitedFriendScrollItem->Object().Destroy();
}

void Component_NGUI_FindFriendsTab::OnSearchClicked() {
    std::string tag = FriendTagInput->Value();
    if (tag.empty()) return;
    std::ranges::transform(tag, tag.begin(), [](unsigned char letter) { return std::toupper(letter); });
    SetNormalScrollItemsActive(false);
    Spinner->SetActive(true);
    const auto ifAwaited = [this, search = m_search](auto answer) {
        return FriendAnswers::For(this, [this, search, answer](const auto&... user) {
            if (search != m_search) return;
            Spinner->SetActive(false);
            answer(user...);
        });
    };
    QLServices::GetFriendService().GetUserByTag(
        tag, ifAwaited([this](const QLUserModel& user) { ShowFound(user); }),
        ifAwaited([this] { FriendNotFoundLabel->SetActive(true); }));
}

void Component_NGUI_FindFriendsTab::ShowFound(const QLUserModel& user) {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    InvitedFriendScrollItem = &MakeRow(*SearchResult);
    const auto& own = service.GetMyUserModel();
    if (own && own->PlayerTag == user.PlayerTag) {
        InvitedFriendScrollItem->Init(user);
    } else {
        InvitedFriendScrollItem->Init(user, service.HasInviteBeenSent(user),
                                      [this](Row& row) { OnAddClicked(row); });
    }
    Sounds::Play(&AudioManager::SFX_Friend_SearchTriggered);
}

void Component_NGUI_FindFriendsTab::OnClearClicked() {
    Spinner->SetActive(false);
    SetNormalScrollItemsActive(true);
    // Who was found may have been asked, and may be among them.
    for (const auto& row : m_rows)
        row->ShowRequestSent(QLServices::GetFriendService().HasInviteBeenSent(row->User()));
    FriendTagInput->SetValue("");
    CheckForFindFriendListDepleted();
    ScrollView->ResetPosition();
    Sounds::Play(&AudioManager::SFX_Friend_Search_X);
}

void Component_NGUI_FindFriendsTab::OnSearchFieldChanged() {
    if (FriendTagInput->IsFocused()) Sounds::Play(&AudioManager::SFX_Friend_TextEntryCharacter);
}

}  // namespace Quorlan::Velmora
