#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"

#include <cmath>

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "events/SavedEventProgress.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Events.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/EventRewardDialog.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalLiveEvent_EventOver::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalLiveEvent_EventOver>& type) {
    using Self = Component_NGUI_ModalLiveEvent_EventOver;
    type.Required("tiers", &Self::tiers);
    type.Required("titleLabel", &Self::titleLabel);
    type.Required("EventOverItemDescription", &Self::EventOverItemDescription);
    type.Required("ButtonDescription", &Self::ButtonDescription);
    type.Required("transitioner", &Self::transitioner);
    type.Method("OnPurchaseClicked", &Self::OnPurchaseClicked);
    type.Method("OnCloseClicked", &Self::OnCloseClicked);
}

void Component_NGUI_ModalLiveEvent_EventOver::Open(SaveData_Event& record) {
    const SavedEventProgress progress(record);
    eventSaveData = &record;
    hasItemBeenAwarded = false;
    rewardId = record.m_rewardIds[static_cast<std::size_t>(progress.tiersDone)];
    pointsToNextItem = progress.pointsInTier - progress.points;
    percentOfTier = progress.points * 100 / progress.pointsInTier;
    purchaseCost = PriceOf(pointsToNextItem);

    const MatchObjectDefinition* reward = MatchObjectDefinition::Find(rewardId);
    titleLabel->SetText(TextFormat::Fill(Script::Thanksgiving_End_of_Event_Title(), {NameOfEvent(record)}));
    EventOverItemDescription->SetText(
        TextFormat::Fill(Script::Thanksgiving_End_of_Event_Offer1(), {reward ? reward->Name() : ""}));
    ButtonDescription->SetText(std::to_string(purchaseCost));
    tiers->Init(record.m_rewardIds);
    tiers->SetProgress(progress.tiersDone, progress.points, progress.pointsInTier);
    tiers->SetPreview(progress.tiersDone + 1);
    transitioner->Show();
}

std::int32_t Component_NGUI_ModalLiveEvent_EventOver::PriceOf(std::int32_t missingPoints) {
    const float price =
        static_cast<float>(missingPoints) * VLConsts::GEM_COST_PER_EVENT_CURRENCY_EVENT_OVER_OFFER;
    return static_cast<std::int32_t>(std::ceil(price));
}

void Component_NGUI_ModalLiveEvent_EventOver::OnPurchaseClicked() {
    if (hasItemBeenAwarded || !transitioner->IsShowing()) return;
    const Purchase purchase{.Currency = CurrencyID::Premium,
                            .Cost = purchaseCost,
                            .SpendType = EnumEconSpendType::EVENT_FINAL_ITEM,
                            .EventName = eventSaveData->m_eventName};
    const PurchaseResult result = purchase.Make([this] { return AwardExtraReward(); });
    if (result == PurchaseResult::NotAffordable) Currencies::ShowNotEnoughPremiumCurrency(false);
    if (result != PurchaseResult::Bought) return;
    hasItemBeenAwarded = true;
    ShowEventReward(rewardId, [self = Engine::Handle<Component_NGUI_ModalLiveEvent_EventOver>(this)] {
        if (self) self->HidePopup();
    });
}

bool Component_NGUI_ModalLiveEvent_EventOver::AwardExtraReward() {
    if (!MatchObjectDefinition::Find(rewardId)) return false;
    SaveLoad::AddItemToSavedBringHomeRewards(rewardId);
    eventSaveData->m_eventProgress += pointsToNextItem + 1;
    eventSaveData->m_hasUserSeenEventOverPopup = true;
    return true;
}

void Component_NGUI_ModalLiveEvent_EventOver::OnCloseClicked() {
    if (hasItemBeenAwarded || !transitioner->IsShowing()) return;
    ConfirmLeavingEventOffer(*eventSaveData,
                             [self = Engine::Handle<Component_NGUI_ModalLiveEvent_EventOver>(this)] {
                                 if (self) self->HidePopup();
                             });
}

void Component_NGUI_ModalLiveEvent_EventOver::HidePopup() {
    QLAnalyticsHelper::SendEventOverPopupEvent(hasItemBeenAwarded ? "True" : "False",
                                               MatchObjectDefinition::Find(rewardId), 0,
                                               std::to_string(percentOfTier), std::to_string(purchaseCost));
    eventSaveData->m_hasUserSeenEventOverPopup = true;
    SaveSet::SaveSoon();
    transitioner->Hide();
    // The reward waits in the camp; the event's island has closed.
    if (hasItemBeenAwarded || Game::InAnEventArea_Type1_ResourceCollection())
        Game::Instance->Request_LoadHome(true);
}

}  // namespace Quorlan::Velmora
