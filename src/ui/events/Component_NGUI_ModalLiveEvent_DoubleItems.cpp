#include "ui/events/Component_NGUI_ModalLiveEvent_DoubleItems.h"

#include <algorithm>
#include <iterator>
#include <numeric>

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "events/SavedEventProgress.h"
#include "foundation/Globals.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "save/SaveSet.h"
#include "ui/events/EventRewardDialog.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

void Component_NGUI_ModalLiveEvent_DoubleItems::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalLiveEvent_DoubleItems>& type) {
    using Self = Component_NGUI_ModalLiveEvent_DoubleItems;
    type.Required("rewardsContainer", &Self::rewardsContainer);
    type.Required("ButtonDescription", &Self::ButtonDescription);
    type.Required("CollectButton", &Self::CollectButton);
    type.Required("RespinText", &Self::RespinText);
    type.Required("CTAText", &Self::CTAText);
    type.Required("transitioner", &Self::transitioner);
    type.Method("OnPurchaseClicked", &Self::OnPurchaseClicked);
    type.Method("OnCollectClicked", &Self::OnCollectClicked);
    type.Method("OnCloseClicked", &Self::OnCloseClicked);
}

void Component_NGUI_ModalLiveEvent_DoubleItems::Open(SaveData_Event& record) {
    const SavedEventProgress progress(record);
    eventSaveData = &record;
    m_rewards.assign(record.m_rewardIds.begin(), record.m_rewardIds.begin() + progress.tiersDone);
    spinCount = 0;
    prizeCollected = false;
    m_prize.Keep();
    InitRewards();
    ShowSpinButtons();
    transitioner->Show();
}

void Component_NGUI_ModalLiveEvent_DoubleItems::InitRewards() {
    for (Engine::SceneObject* old : std::vector(rewardsContainer->Children())) old->Destroy();
    rewardSlots.clear();
    for (const std::string& reward : m_rewards) {
        Engine::SceneObject* slot = Engine::Templates::CreateChild("UI_EventRewardSlot", *rewardsContainer);
        rewardSlots.emplace_back(slot->GetComponent<Component_NGUI_LiveEvent_RewardDisc_Slot>());
        rewardSlots.back()->SetRewardIcon(reward);
    }
}

std::int32_t Component_NGUI_ModalLiveEvent_DoubleItems::GetNextPurchaseCost() const {
    constexpr auto k_last = static_cast<std::int32_t>(std::size(VLConsts::EVENT_DOUBLE_SPIN_COSTS)) - 1;
    return VLConsts::EVENT_DOUBLE_SPIN_COSTS[std::min(spinCount, k_last)];
}

void Component_NGUI_ModalLiveEvent_DoubleItems::ShowSpinButtons() {
    CollectButton->SetActive(spinCount > 0);
    RespinText->SetActive(spinCount > 0);
    CTAText->SetActive(spinCount == 0);
    ButtonDescription->SetText(std::to_string(GetNextPurchaseCost()));
}

void Component_NGUI_ModalLiveEvent_DoubleItems::OnPurchaseClicked() {
    if (AreSlotsSpinning() || !transitioner->IsShowing()) return;
    const Indices drawn = DrawObjectIndices();
    const Purchase purchase{.Currency = CurrencyID::Premium,
                            .Cost = GetNextPurchaseCost(),
                            .SpendType = spinCount > 0 ? EnumEconSpendType::RESPIN : EnumEconSpendType::SPIN,
                            .EventName = eventSaveData->m_eventName};
    const PurchaseResult result = purchase.Make([&] {
        std::vector<std::string> prizes;
        for (const std::int32_t index : drawn) prizes.push_back(m_rewards[static_cast<std::size_t>(index)]);
        m_prize.Hold(prizes);
        eventSaveData->m_hasUserSeenDoubleOffer = true;
        return true;
    });
    if (result != PurchaseResult::Bought) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        return;
    }
    SendStep(spinCount > 0 ? Words::EVENT_DATA_VALUE__DOUBLE_RESPIN : Words::EVENT_DATA_VALUE__DOUBLE_SPIN);
    m_doubled = drawn;
    ++spinCount;
    ShowSpinButtons();
    SpinWheel();
}

Component_NGUI_ModalLiveEvent_DoubleItems::Indices
Component_NGUI_ModalLiveEvent_DoubleItems::DrawObjectIndices() const {
    std::vector<std::int32_t> left(m_rewards.size());
    std::iota(left.begin(), left.end(), 0);
    Indices drawn{};
    for (std::int32_t& index : drawn) {
        const auto place = left.begin() + Globals::RandomInt(0, static_cast<std::int32_t>(left.size()) - 1);
        index = *place;
        left.erase(place);
    }
    std::ranges::sort(drawn);
    return drawn;
}

void Component_NGUI_ModalLiveEvent_DoubleItems::SpinWheel() {
    numSlotsSpinning = static_cast<std::int32_t>(rewardSlots.size());
    std::int32_t index = 0;
    for (const auto& slot : rewardSlots) {
        const bool isDoubled = std::ranges::count(m_doubled, index) > 0;
        slot->SpinTheWheel(isDoubled, index++, [this] { --numSlotsSpinning; });
    }
}

void Component_NGUI_ModalLiveEvent_DoubleItems::OnCollectClicked() {
    if (AreSlotsSpinning() || !transitioner->IsShowing()) return;
    prizeCollected = true;
    m_prize.Keep();
    SendStep(Words::EVENT_DATA_VALUE__DOUBLE_COLLECT);
    ShowNextRewardOrHidePopup(0);
}

void Component_NGUI_ModalLiveEvent_DoubleItems::ShowNextRewardOrHidePopup(std::size_t index) {
    if (index == m_doubled.size()) {
        transitioner->Hide();
        Game::CurrentLevel->DropNewRewards();
        return;
    }
    ShowEventReward(m_rewards[static_cast<std::size_t>(m_doubled[index])],
                    [self = Engine::Handle<Component_NGUI_ModalLiveEvent_DoubleItems>(this), index] {
                        if (self) self->ShowNextRewardOrHidePopup(index + 1);
                    });
}

void Component_NGUI_ModalLiveEvent_DoubleItems::OnCloseClicked() {
    if (AreSlotsSpinning() || !transitioner->IsShowing()) return;
    ConfirmLeavingEventOffer(*eventSaveData,
                             [self = Engine::Handle<Component_NGUI_ModalLiveEvent_DoubleItems>(this)] {
                                 if (self) self->OnPopupCloseConfirm();
                             });
}

void Component_NGUI_ModalLiveEvent_DoubleItems::OnPopupCloseConfirm() {
    if (spinCount > 0) {
        OnCollectClicked();
        return;
    }
    eventSaveData->m_hasUserSeenDoubleOffer = true;
    SaveSet::SaveSoon();
    transitioner->Hide();
    SendStep(Words::EVENT_DATA_VALUE__DOUBLE_REJECT);
}

void Component_NGUI_ModalLiveEvent_DoubleItems::SendStep(const char* step) const {
    QLAnalyticsHelper::SendEventOverDoubleEvent(step, spinCount > 0 ? std::optional(m_doubled) : std::nullopt,
                                                static_cast<std::int32_t>(m_rewards.size()), spinCount,
                                                std::to_string(GetNextPurchaseCost()));
}

}  // namespace Quorlan::Velmora
