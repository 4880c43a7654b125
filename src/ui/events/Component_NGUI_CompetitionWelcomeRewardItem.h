#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "events/QLEventCustomData.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// What a competition gives to the best, under the colours of its tier.
class Component_NGUI_CompetitionWelcomeRewardItem : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_CompetitionWelcomeRewardItem>& type);

    void Init(const LeaderboardReward& reward);

  private:
    void ShowTier(std::int32_t tier);

    Engine::Handle<Component_NGUI_DrawnObjectIcon> rewardIcon;
    Engine::Handle<Engine::Label> rewardDescription;
    Engine::Handle<Engine::Label> itemCountText;
    Engine::Handle<Engine::Label> HeaderLabel;
    Engine::Handle<Engine::SpriteWidget> HeaderSprite;
    Engine::Handle<Engine::SpriteWidget> HeaderArrow;
};

}  // namespace Quorlan::Velmora
