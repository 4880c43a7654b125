#include "ui/friends/Component_NGUI_FriendsTab.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/QLServices.h"
#include "fx/Sounds.h"
#include "social/ISocialModuleFriendService.h"
#include "social/QLGiftManager.h"
#include "ui/friends/FriendAnswers.h"

namespace Quorlan::Velmora {

void Component_NGUI_FriendsTab::Describe(Engine::TypeDescriber<Component_NGUI_FriendsTab>& type) {
    using Self = Component_NGUI_FriendsTab;
    DescribeTab(type);
    type.Required("GiftsLeftLabel", &Self::GiftsLeftLabel);
    type.Required("GiftContainer", &Self::GiftContainer);
    type.Field("EditLabel", &Self::EditLabel);
    type.Field("SaveButton", &Self::SaveButton);
    type.Method("OnEditClicked", &Self::OnEditClicked);
    type.Method("OnSaveClicked", &Self::OnSaveClicked);
}

void Component_NGUI_FriendsTab::OnEnable() {
    RefreshIconStatus();
    StartTask("gifts", CountDown());
}

void Component_NGUI_FriendsTab::Init(std::vector<QLUserModel> friends) {
    std::ranges::stable_sort(friends, std::greater(), &QLUserModel::DragonPower);
    BeginList();
    if (const auto& own = QLServices::GetFriendService().GetMyUserModel()) AddRow().Init(*own);
    for (const QLUserModel& user : friends) {
        AddRow().Init(
            user, [this](Row& row) { OnGiftClicked(row); }, [this](Row& row) { OnVisitClicked(row); },
            [this](Row& row) { OnShowHideClicked(row); });
    }
    RefreshGiftsLeftLabel();
    LayoutScrollItems(false);
}

void Component_NGUI_FriendsTab::LayoutScrollItems(bool isEditMode) {
    const ISocialModuleFriendService& service = QLServices::GetFriendService();
    for (const auto& row : m_rows) {
        row->Object().SetActive(isEditMode || row->IsOwnProfile() || !service.IsUserHidden(row->User()));
    }
}

// --- gifts ---

Engine::Task Component_NGUI_FriendsTab::CountDown() {
    for (;;) {
        RefreshGiftsLeftLabel();
        co_await Engine::Seconds(1);
    }
}

void Component_NGUI_FriendsTab::RefreshGiftsLeftLabel() {
    ISocialModuleFriendService& service = QLServices::GetFriendService();
    const bool isWaiting = service.IsGiftingInCooldown();
    GiftsLeftLabel->SetText(isWaiting ? service.GetFormattedGiftCooldown()
                                      : std::to_string(service.GetNumberOfGiftsLeftToSend()));
    SetGiftButtonsActive(!isWaiting, true);
}

void Component_NGUI_FriendsTab::SetGiftButtonsActive(bool active, bool checkHasSentGift) {
    for (const auto& row : m_rows) row->SetGiftingActive(active, checkHasSentGift);
}

void Component_NGUI_FriendsTab::OnGiftClicked(Row& row) {
    Sounds::Play(&AudioManager::SFX_Friend_SendGift);
    row.SetBusy(true);
    const QLUserModel& user = row.User();
    const QLGiftModel gift{user.PlayerID, QLGiftManager::GetRandomGift().rewardId, ""};
    const auto sent = [this, &row] {
        row.SetBusy(false);
        row.ShowGiftSentFX();
        RefreshGiftsLeftLabel();
    };
    const auto failed = [&row] {
        row.SetBusy(false);
        FriendAnswers::ShowError();
    };
    QLServices::GetFriendService().SendGiftToUser(
        user, gift,
        [playerId = user.PlayerID, whileRowIsThere = FriendAnswers::For(&row, sent)] {
            QLAnalyticsHelper::SendFriendsEvent(AnalyticsWords::EVENT_DATA_VALUE__SEND_GIFT, playerId);
            whileRowIsThere();
        },
        FriendAnswers::For(&row, failed));
}

// --- visits ---

void Component_NGUI_FriendsTab::OnVisitClicked(Row& row) {
    if (m_campVisitPending) return;
    m_campVisitPending = true;
    const auto failed = [this] {
        m_campVisitPending = false;
        // Whoever has closed the window has thought better of it.
        if (Object().Parent()->IsActive()) FriendAnswers::ShowError();
    };
    QLServices::GetFriendService().VisitCamp(row.User(), nullptr, FriendAnswers::For(this, failed));
}

// --- edit mode ---

void Component_NGUI_FriendsTab::OnEditClicked() {
    m_inEditMode = !m_inEditMode;
    Sounds::Play(m_inEditMode ? &AudioManager::SFX_Friend_List_EditOn
                              : &AudioManager::SFX_Friend_List_EditOff);
    for (const auto& row : m_rows) row->SetShowHideUIActive(m_inEditMode);
    LayoutScrollItems(m_inEditMode);
    if (!m_inEditMode) ScrollView->ResetPosition();
    RefreshIconStatus();
}

void Component_NGUI_FriendsTab::OnSaveClicked() {
    OnEditClicked();
    Sounds::Play(&AudioManager::SFX_Friend_ListEditSave);
}

void Component_NGUI_FriendsTab::TurnEditModeOff() {
    if (m_inEditMode) OnEditClicked();
}

void Component_NGUI_FriendsTab::RefreshIconStatus() {
    GiftContainer->SetActive(!m_inEditMode);
    if (EditLabel) EditLabel->SetActive(m_inEditMode);
    if (SaveButton) SaveButton->SetActive(m_inEditMode);
}

void Component_NGUI_FriendsTab::OnShowHideClicked(Row& row) {
    Sounds::Play(&AudioManager::SFX_Friend_ShowHideFriend);
    QLServices::GetFriendService().SetUserShowHideStatus(row.User(), row.IsFriendHidden());
}

}  // namespace Quorlan::Velmora
