#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "ui/events/Component_NGUI_LiveEvent_RewardDisc.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// The way through a live event: a bar with a part of equal length for each tier, the rewards above it, and
/// below, if there is room, more about one of them.
class EventTierBar : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<EventTierBar>& type);

    /// In place of the event it showed. A click on a reward tells about it.
    void Init(const std::vector<std::string>& rewards);
    /// The tier that is worked on; past the last one all is full.
    void SetProgress(std::int32_t tier, std::int32_t points, std::int32_t pointsInTier);
    /// How full the bar would be.
    void SetPreview(std::int32_t tiers);

  private:
    float PlaceOf(std::size_t tiersDone) const;
    void OnClickReward(std::size_t tier);
    void DescribeReward(const MatchObjectDefinition& reward);
    void SetDescription(const std::string& text);

    Engine::Handle<Engine::Slider> progressSlider;
    Engine::Handle<Engine::Slider> previewSlider;
    Engine::Handle<Engine::Label> progressLabel;
    Engine::Handle<Engine::SceneObject> rewardsContainer;
    Engine::Handle<Engine::SceneObject> dividersContainer;

    // --- more about one reward; all or none ---
    Engine::Handle<Engine::SceneObject> arrowWidget;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> currentRewardImage;
    Engine::Handle<Engine::Label> currentRewardNameLabel;
    Engine::Handle<Engine::Label> currentRewardDescLabel;

    std::vector<std::string> m_rewards;
    std::vector<Engine::Handle<Component_NGUI_LiveEvent_RewardDisc>> m_discs;
};

}  // namespace Quorlan::Velmora
