#include "ui/events/Component_NGUI_EventBar.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "foundation/PrefabDB.h"
#include "ui/events/EventRewardDialog.h"

namespace Quorlan::Velmora {

void Component_NGUI_EventBar::Describe(Engine::TypeDescriber<Component_NGUI_EventBar>& type) {
    using Self = Component_NGUI_EventBar;
    type.Required("progressLabel", &Self::progressLabel);
    type.Required("uiSlider", &Self::uiSlider);
    type.Required("resourceIcon", &Self::resourceIcon);
    type.Required("nextReward", &Self::nextReward);
    type.Required("indicators", &Self::indicators);
    type.Required("indicator_circle_unfilled_name", &Self::indicator_circle_unfilled_name);
    type.Required("indicator_circle_filled_name", &Self::indicator_circle_filled_name);
    type.Required("indicator_star_unfilled_name", &Self::indicator_star_unfilled_name);
    type.Required("indicator_star_filled_name", &Self::indicator_star_filled_name);
}

void Component_NGUI_EventBar::Init() {
    const QLEventDefinition& event = *QLEventManager::GetCurrentEvent();
    const QLEventProgress progress = event.GetEventProgress(QLEventManager::GetCurrentEventCurrency());
    resourceIcon->SetSpriteName(event.GetResourceId());
    for (const QLEventRewardTier& tier : event.RewardTiers()) {
        m_tiers.push_back({tier.pointsInTier, tier.rewardId});
        Engine::SceneObject* indicator = Engine::Templates::CreateChild("UI_EventTierPip", *indicators);
        progressIndicators.emplace_back(indicator->GetComponent<Engine::SpriteWidget>());
    }
    m_place = m_target = PlaceOf(progress);
    ShowTier(static_cast<std::size_t>(progress.level));
    ShowPlace();
}

float Component_NGUI_EventBar::PlaceOf(const QLEventProgress& progress) {
    const bool isComplete = progress.progressInCurrentTier >= progress.pointsInCurrentTier;
    return static_cast<float>(progress.level) + (isComplete
                                                     ? 0
                                                     : static_cast<float>(progress.progressInCurrentTier) /
                                                           static_cast<float>(progress.pointsInCurrentTier));
}

void Component_NGUI_EventBar::AnimateIncrease(const QLEventProgress& progress) {
    m_target = PlaceOf(progress);
    const float way = m_target - m_place;
    m_tiersPerSecond = way / (std::floor(way) * 0.3f + 0.3f);
}

void Component_NGUI_EventBar::OnUpdate() {
    if (m_isAnnouncing || m_place >= m_target) return;
    const float end = static_cast<float>(m_tiersDone + 1);
    m_place = std::min({m_place + m_tiersPerSecond * Engine::Time::Delta(), m_target, end});
    if (m_place == end) {
        ShowRewardReceived(m_tiers[m_tiersDone].reward);
        ShowTier(m_tiersDone + 1);
    }
    ShowPlace();
}

void Component_NGUI_EventBar::ShowPlace() {
    // Once all tiers are done, the last one stays full.
    const std::size_t tier = std::min(m_tiersDone, m_tiers.size() - 1);
    const float inTier = m_place - static_cast<float>(tier);
    const std::int32_t points = m_tiers[tier].points;
    uiSlider->SetValue(inTier);
    progressLabel->SetText(std::to_string(std::lrint(inTier * static_cast<float>(points))) + "/" +
                           std::to_string(points));
}

void Component_NGUI_EventBar::ShowTier(std::size_t tier) {
    m_tiersDone = tier;
    for (std::size_t i = 0; i < progressIndicators.size(); ++i) {
        const bool isStar = i + 1 == progressIndicators.size();
        const std::string& filled = isStar ? indicator_star_filled_name : indicator_circle_filled_name;
        const std::string& unfilled = isStar ? indicator_star_unfilled_name : indicator_circle_unfilled_name;
        progressIndicators[i]->SetSpriteName(i < tier ? filled : unfilled);
    }
    const bool isAllDone = tier >= m_tiers.size();
    nextReward->ShowObject(isAllDone ? nullptr : PrefabDB::GetPrefab(m_tiers[tier].reward), {.moves = false});
}

void Component_NGUI_EventBar::ShowRewardReceived(const std::string& rewardId) {
    m_isAnnouncing = true;
    ShowEventReward(rewardId, [self = Engine::Handle<Component_NGUI_EventBar>(this)] {
        if (self) self->m_isAnnouncing = false;
    });
}

}  // namespace Quorlan::Velmora
