#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "events/QLCompetitionDefinition.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// A prize on a reward wheel.
class Component_NGUI_StickyRewards_Item : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_StickyRewards_Item>& type);

    void SetRewardIcon(const std::string& rewardId);
    void SetHighlight(bool isOn);

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> rewardIcon;
    Engine::Handle<Engine::SceneObject> highlight;
};

/// A disc with prizes around it, which turns until one of them is at the top.
class StickyRewardsWheel : public Engine::Component {
  public:
    static constexpr int k_positions = QLCompetitionDefinition::NUMBER_OF_SPINNER_ITEMS;

    static void Describe(Engine::TypeDescriber<StickyRewardsWheel>& type);

    void SetRewards(const QLCompetitionDefinitionUtils::SpinnerItems& rewards);
    const std::string& RewardAt(int position) const { return m_rewards[static_cast<std::size_t>(position)]; }
    /// Nothing for a position without a prize.
    void SetHighlight(int position, bool isOn);
    void Turn(int position, std::function<void()> onStopped);

  private:
    Engine::Handle<Engine::SceneObject> m_disc;
    std::string m_itemTemplate;
    /// Those before it show no prize.
    int m_firstPosition = 0;
    /// Of the prizes, from the middle.
    float radius = 380;

    QLCompetitionDefinitionUtils::SpinnerItems m_rewards;
    std::array<Engine::Handle<Component_NGUI_StickyRewards_Item>, k_positions> m_items;
};

}  // namespace Quorlan::Velmora
