#include "ui/friends/Component_NGUI_InboxTab.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/QLServices.h"
#include "backend/VLSocialGBSModuleConsts.h"
#include "engine/widgets/InterfaceInput.h"
#include "fx/Sounds.h"
#include "social/ISocialModuleFriendService.h"
#include "ui/friends/Component_NGUI_FriendHub.h"
#include "ui/friends/FriendAnswers.h"
#include "ui/friends/ReceivedGift.h"

namespace Quorlan::Velmora {

using namespace VLSocialGBSModuleConsts;
using Words = AnalyticsWords;

void Component_NGUI_InboxTab::Describe(Engine::TypeDescriber<Component_NGUI_InboxTab>& type) {
    using Self = Component_NGUI_InboxTab;
    DescribeTab(type);
    type.Required("PipContainer", &Self::PipContainer);
    type.Required("PipValue", &Self::PipValue);
    type.Field("PipContainerButton", &Self::PipContainerButton);
    type.Field("PipValueButton", &Self::PipValueButton);
    type.Required("NoNewMessagesContainer", &Self::NoNewMessagesContainer);
    type.Required("CollectAllButton", &Self::CollectAllButton);
    type.Required("GiftLeft", &Self::GiftLeft);
    type.Method("OnCollectAllClicked", &Self::OnCollectAllClicked);
}

void Component_NGUI_InboxTab::ShowErrorMessage() {
    FriendListTab::ShowErrorMessage();
    NoNewMessagesContainer->SetActive(false);
}

void Component_NGUI_InboxTab::Init(const std::vector<QLGiftRequestModel>& gifts,
                                   const std::vector<QLFriendRequestModel>& friendRequests) {
    BeginList();
    for (const QLGiftRequestModel& request : gifts) {
        if (!request.From) continue;
        AddRow().Init(
            *request.From, QLGiftModel{request.From->PlayerID, request.GiftID, request.RequestKey},
            [this](Row& row) { OnAcceptGiftClicked(row); }, [this](Row& row) { OnGiftDeclined(row); });
    }
    for (const QLFriendRequestModel& request : friendRequests) {
        if (!request.From) continue;
        AddRow().Init(
            *request.From, request, [this](Row& row) { OnFriendAccepted(row); },
            [this](Row& row) {
                AnswerRequest(row, FriendRequestResponseType::REJECT, Words::EVENT_DATA_VALUE__REJECT_FRIEND);
            },
            [this](Row& row) { OnFriendBlocked(row); });
    }
    UpdateCounts();
}

void Component_NGUI_InboxTab::UpdateCounts() {
    const std::string count = std::to_string(m_rows.size());
    PipValue->SetText(count);
    PipContainer->SetActive(!m_rows.empty());
    if (PipContainerButton) {
        PipValueButton->SetText(count);
        PipContainerButton->SetActive(!m_rows.empty());
    }
    NoNewMessagesContainer->SetActive(m_rows.empty());
    const auto gifts = std::ranges::count_if(m_rows, [](const auto& row) { return row->IsGift(); });
    CollectAllButton->SetEnabled(gifts > 0);
    GiftLeft->SetText(std::to_string(gifts) + "/10");
}

void Component_NGUI_InboxTab::RemoveItem(Row& row) {
    std::erase(m_rows, &row);
    UpdateCounts();
    // Below a mouse nothing changes places: who clicks on there would answer what he hasn't read.
    row.Leave([this] { return !Engine::InterfaceInput::IsHovered(ScrollView->Object()); });
}

std::function<void()> Component_NGUI_InboxTab::Failed(Row& row) {
    return FriendAnswers::For(&row, [&row] {
        row.SetBusy(false);
        FriendAnswers::ShowError();
    });
}

// --- gifts ---

void Component_NGUI_InboxTab::OnAcceptGiftClicked(Row& row) {
    // Once it is answered, the backend forgets it.
    if (!ReceivedGift::IsKnown(row.Gift())) return Failed(row)();
    Collect(row, Failed(row));
}

void Component_NGUI_InboxTab::Collect(Row& row, std::function<void()> failed) {
    const QLGiftModel gift = row.Gift();
    const auto collected = [gift, remove = FriendAnswers::For(&row, [this, &row] { RemoveItem(row); })](
                               const std::string&, std::int32_t) {
        ReceivedGift::Grant(gift);
        remove();
    };
    QLServices::GetFriendService().RespondGiftRequest(gift, GiftRequestStatus::CONSUMED, collected,
                                                      std::move(failed));
}

void Component_NGUI_InboxTab::OnGiftDeclined(Row& row) {
    const auto declined = [this, &row](const std::string&, std::int32_t) {
        QLAnalyticsHelper::SendFriendsEvent(Words::EVENT_DATA_VALUE__REJECT_GIFT, row.Gift().PlayerId);
        RemoveItem(row);
    };
    QLServices::GetFriendService().RespondGiftRequest(row.Gift(), GiftRequestStatus::REJECTED,
                                                      FriendAnswers::For(&row, declined), Failed(row));
}

// One by one: asked for all, the backend would also use up what has come since the list was fetched, what is
// just being answered, and what nobody here can use.
void Component_NGUI_InboxTab::OnCollectAllClicked() {
    std::vector<Engine::Handle<Row>> gifts;
    std::ranges::copy_if(m_rows, std::back_inserter(gifts), [](const auto& row) {
        return row->IsGift() && !row->IsBusy() && ReceivedGift::IsKnown(row->Gift());
    });
    if (gifts.empty()) return;
    const auto tellOnce = [isTold = std::make_shared<bool>()] {
        if (!std::exchange(*isTold, true)) FriendAnswers::ShowError();
    };
    for (const auto& row : gifts) {
        row->SetBusy(true);
        Collect(*row, FriendAnswers::For(row.Get(), [row, tellOnce] {
            row->SetBusy(false);
            tellOnce();
        }));
    }
    Sounds::Play(&AudioManager::SFX_Friend_CollectGift);
}

// --- requests ---

void Component_NGUI_InboxTab::AnswerRequest(Row& row, std::int32_t response, const char* eventType,
                                            std::function<void()> then) {
    // What follows, as the blocking, doesn't need the window.
    const auto answered =
        [eventType, requester = row.User().PlayerID, then = std::move(then),
         remove = FriendAnswers::For(&row, [this, &row] { RemoveItem(row); })](const std::string&) {
            QLAnalyticsHelper::SendFriendsEvent(eventType, requester);
            remove();
            if (then) then();
        };
    QLServices::GetFriendService().RespondFriendRequest(row.Request(), response, answered, Failed(row));
}

void Component_NGUI_InboxTab::OnFriendAccepted(Row& row) {
    const auto showFriend = [this] {
        if (auto* hub = Object().GetComponentAbove<Component_NGUI_FriendHub>()) hub->FetchFriends();
    };
    AnswerRequest(row, FriendRequestResponseType::ACCEPT, Words::EVENT_DATA_VALUE__ACCEPT_FRIEND,
                  FriendAnswers::For(this, showFriend));
}

void Component_NGUI_InboxTab::OnFriendBlocked(Row& row) {
    AnswerRequest(row, FriendRequestResponseType::REJECT, Words::EVENT_DATA_VALUE__BLOCK_FRIEND,
                  [requester = row.User()] {
                      QLServices::GetFriendService().BlockPlayer(requester, nullptr, nullptr);
                  });
}

}  // namespace Quorlan::Velmora
