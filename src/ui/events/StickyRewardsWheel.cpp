#include "ui/events/StickyRewardsWheel.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "engine/scene/Templates.h"
#include "engine/tween/Tweens.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_degreesPerPosition = 360.0f / StickyRewardsWheel::k_positions;

/// From the top, against the clock.
float AngleOf(int position) {
    return (static_cast<float>(position) + 0.5f) * k_degreesPerPosition;
}

/// Which position is at the top.
int SectorAt(float angle) {
    return static_cast<int>(std::floor((360 - angle) / k_degreesPerPosition));
}

}  // namespace

void Component_NGUI_StickyRewards_Item::Describe(
    Engine::TypeDescriber<Component_NGUI_StickyRewards_Item>& type) {
    type.Required("rewardIcon", &Component_NGUI_StickyRewards_Item::rewardIcon);
    type.Required("highlight", &Component_NGUI_StickyRewards_Item::highlight);
}

void Component_NGUI_StickyRewards_Item::SetRewardIcon(const std::string& rewardId) {
    rewardIcon->ShowObject(PrefabDB::GetPrefab(rewardId), {.moves = false});
}

void Component_NGUI_StickyRewards_Item::SetHighlight(bool isOn) {
    highlight->SetActive(isOn);
    if (isOn) rewardIcon->Punch();
}

void StickyRewardsWheel::Describe(Engine::TypeDescriber<StickyRewardsWheel>& type) {
    type.Required("disc", &StickyRewardsWheel::m_disc);
    type.Required("itemTemplate", &StickyRewardsWheel::m_itemTemplate);
    type.Field("firstPosition", &StickyRewardsWheel::m_firstPosition);
    type.Field("radius", &StickyRewardsWheel::radius);
}

void StickyRewardsWheel::SetRewards(const QLCompetitionDefinitionUtils::SpinnerItems& rewards) {
    m_rewards = rewards;
    for (int position = m_firstPosition; position < k_positions; ++position) {
        Engine::SceneObject* disc = Engine::Templates::CreateChild(m_itemTemplate, *m_disc);
        if (!disc) return;
        const float angle = AngleOf(position) * std::numbers::pi_v<float> / 180;
        disc->SetLocalPosition({-std::sin(angle) * radius, std::cos(angle) * radius, 0});
        disc->SetLocalEuler({0, 0, AngleOf(position)});
        auto* item = disc->GetComponent<Component_NGUI_StickyRewards_Item>();
        item->SetRewardIcon(RewardAt(position));
        item->SetHighlight(false);
        m_items[static_cast<std::size_t>(position)] = item;
    }
}

void StickyRewardsWheel::SetHighlight(int position, bool isOn) {
    if (const auto& item = m_items[static_cast<std::size_t>(position)]) item->SetHighlight(isOn);
}

void StickyRewardsWheel::Turn(int position, std::function<void()> onStopped) {
    constexpr float k_fullTurns = 3 * 360;
    const float start = std::fmod(m_disc->LocalEuler().z, 360.0f);
    const float end = 360 - AngleOf(position) - k_fullTurns;
    const auto turnTo = [this, start, end](float share) {
        const int before = SectorAt(m_disc->LocalEuler().z);
        const float angle = start + (end - start) * share;
        m_disc->SetLocalEuler({0, 0, angle});
        if (SectorAt(angle) != before) Sounds::Play(&AudioManager::SFX_WheelTick);
    };
    Engine::Tweens::StartValue(Object(), {.name = "spin",
                                          .seconds = 4,
                                          .ease = Engine::Ease::OutQuad,
                                          .onStep = turnTo,
                                          .onDone = std::move(onStopped)});
}

}  // namespace Quorlan::Velmora
