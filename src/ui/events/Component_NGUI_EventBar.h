#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

struct QLEventProgress;

/// Above an event's island: how far the player is in the current tier, and how many are done.
class Component_NGUI_EventBar : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_EventBar>& type);

    /// With the current event.
    void Init();
    /// Fills up to there, and stops at each completed tier to announce its reward.
    void AnimateIncrease(const QLEventProgress& progress);
    /// Event currency flies there.
    Engine::SceneObject& Icon() const { return resourceIcon->Object(); }

    void OnUpdate() override;

  private:
    struct Tier {
        std::int32_t points = 0;
        std::string reward;
    };

    /// Counted in tiers: each whole number is the end of one.
    static float PlaceOf(const QLEventProgress& progress);
    void ShowPlace();
    void ShowTier(std::size_t tier);
    void ShowRewardReceived(const std::string& rewardId);

    Engine::Handle<Engine::Label> progressLabel;
    Engine::Handle<Engine::Slider> uiSlider;
    Engine::Handle<Engine::SpriteWidget> resourceIcon;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> nextReward;
    Engine::Handle<Engine::SceneObject> indicators;
    std::string indicator_circle_unfilled_name;
    std::string indicator_circle_filled_name;
    std::string indicator_star_unfilled_name;
    std::string indicator_star_filled_name;

    std::vector<Engine::Handle<Engine::SpriteWidget>> progressIndicators;
    std::vector<Tier> m_tiers;
    std::size_t m_tiersDone = 0;
    float m_place = 0;
    float m_target = 0;
    float m_tiersPerSecond = 0;
    bool m_isAnnouncing = false;
};

}  // namespace Quorlan::Velmora
