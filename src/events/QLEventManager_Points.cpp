#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/Log.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "ui/events/Component_NGUI_EventBar.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

std::int32_t QLEventManager::GetCurrentEventCurrency() {
    const SaveData_Event* record = GetEventSaveDataForCurrentEvent();
    return record ? record->m_eventProgress : 0;
}

std::vector<const MatchObjectDefinition*> QLEventManager::RecieveEventCurrency(std::int32_t value) {
    const QLEventDefinition* event = GetCurrentEvent();
    if (!event || value <= 0) return {};
    std::int32_t& points = GetEventSaveDataForCurrentEvent()->m_eventProgress;
    const QLEventProgress before = event->GetEventProgress(points);
    if (before.level == event->GetMaxLevel()) return {};
    points += value;
    Engine::Log::Info("Total Event Currency Collected: " + std::to_string(points));
    const QLEventProgress after = event->GetEventProgress(points);

    std::vector<const MatchObjectDefinition*> rewards;
    for (std::int32_t level = before.level; level < after.level; ++level) {
        const QLEventRewardTier& tier = *event->GetRewardTierAtIndex(level);
        const MatchObjectDefinition* reward = MatchObjectDefinition::Find(tier.rewardId);
        if (!reward) continue;
        rewards.push_back(reward);
        QLAnalyticsHelper::SendEventRewardEvent(event->GetEventName(), std::to_string(level + 1), reward);
        if (!SaveLoad::IsInOpenCamp()) SaveLoad::AddItemToSavedBringHomeRewards(tier.rewardId);
    }
    SaveSet::SaveSoon();

    if (Game::InAnEventArea()) {
        if (auto* bar = InterfaceParts::Find<Component_NGUI_EventBar>()) bar->AnimateIncrease(after);
    }
    Sounds::Play(after.level > before.level ? &AudioManager::SFX_Moon_RewardObtained
                                            : &AudioManager::SFX_Moon_GaugeUp);
    return rewards;
}

}  // namespace Quorlan::Velmora
