#include "backend/GameBackendService.h"
#include "backend/QLServices.h"
#include "engine/core/Log.h"
#include "events/EventPeriod.h"
#include "events/QLEventManager.h"
#include "events/SavedEventProgress.h"
#include "foundation/VLConsts.h"
#include "game/Game.h"
#include "save/SaveSet.h"
#include "text/TextFormat.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_DoubleItems.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

bool IsOver(const SaveData_Event& record) {
    return EventPeriod::Now() > static_cast<double>(record.m_timeOfEventEnd);
}

/// Considers an offer for each event that is over and wasn't considered yet; the first that qualifies is
/// made. It stands until the player has answered: then its dialog notes that it was considered.
template <class Dialog, class Count>
bool OfferOnce(bool SaveData_Event::*isConsidered, Count countTiers) {
    auto* dialog = InterfaceParts::Find<Dialog>();
    if (!dialog || !QLServices::GetGameBackendService().IsAvailable()) return false;
    for (SaveData_Event& record : QLEventManager::userEventData) {
        if (record.m_rewardIds.empty() || record.*isConsidered || !IsOver(record)) continue;
        const std::int32_t tiers = countTiers(record);
        Engine::Log::Info(TextFormat::Fill(
            "Num rewards Unlocked: {0}, total rewards: {1}",
            {std::to_string(tiers), std::to_string(record.m_rewardProgressThresholds.size())}));
        if (tiers > VLConsts::NUMBER_OF_REWARDS_TO_UNLOCK_EVENT_OVER_OFFER) {
            dialog->Open(record);
            return true;
        }
        record.*isConsidered = true;
        SaveSet::SaveSoon();
    }
    return false;
}

}  // namespace

bool QLEventManager::HasEventEnded(const std::string& levelID) {
    const SaveData_Event* record = GetEventSaveDataById(levelID);
    return record && IsOver(*record);
}

bool QLEventManager::CheckForEventOverPopup() {
    return OfferOnce<Component_NGUI_ModalLiveEvent_EventOver>(
        &SaveData_Event::m_hasUserSeenEventOverPopup, [](const SaveData_Event& record) {
            const SavedEventProgress progress(record);
            // With all of them there is nothing left to offer.
            return progress.IsAllDone() ? 0 : progress.tiersDone;
        });
}

bool QLEventManager::CheckToShowEventDoublePopup() {
    return Game::InAHomeArea() &&
           OfferOnce<Component_NGUI_ModalLiveEvent_DoubleItems>(
               &SaveData_Event::m_hasUserSeenDoubleOffer,
               [](const SaveData_Event& record) { return SavedEventProgress(record).tiersDone; });
}

}  // namespace Quorlan::Velmora
