#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// What Duze asks for today, how far the player is, and what he gets.
class Modal_DailyQuest : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_DailyQuest>& type);

    /// There must be a quest.
    void Show();
    /// Things may still be on their way to the ship when it opens. All else stays as it is until it opens
    /// again.
    void ShowProgress();
    void Hide() { transition->Hide(); }
    bool IsShowing() const { return transition->IsShowing(); }

    void OnGiveNow();
    void OnCollectReward();

  private:
    using Text = Engine::Handle<Engine::Label>;
    using Icon = Engine::Handle<Component_NGUI_DrawnObjectIcon>;
    using Part = Engine::Handle<Engine::SceneObject>;

    void ShowRequest();
    void ShowReward();
    void ShowTimeAndThanks();

    Text questTextLabel;

    Text requestedItemNameLabel;
    Text requestedItemLevelLabel;
    Icon requestedItemIcon;
    Text requestedItemCountLabel;
    Text requestedItemProgressLabel;
    Engine::Handle<Engine::Widget> requestedItemProgressBarImage;
    /// In points, when all is done.
    std::int32_t initialProgressBarSize = 0;
    Part giveNowButton;

    Text rewardItemNameLabel;
    Text rewardItemLevelLabel;
    Icon rewardItemIcon;
    Text rewardItemCountLabel;
    Text bonusChanceLabel;

    Text duzeHelpCountLabel;
    Part timeRemainingContainer;
    Text timeRemainingLabel;
    Part collectRewardButton;

    Engine::Handle<Component_NGUI_UITransition> transition;
};

}  // namespace Quorlan::Velmora
