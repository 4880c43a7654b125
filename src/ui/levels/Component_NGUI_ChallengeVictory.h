#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class ChallengeLevelData;

/// Gives the reward of a won challenge, or for gems two of it.
class Component_NGUI_ChallengeVictory : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ChallengeVictory>& type);

    /// Shows it. The stage has a reward.
    void Init(const ChallengeLevelData& stage);
    void OnOKClicked();
    void OnDoubleRewardsClicked();

    /// The level goes on, also when the player closes the screen before its time.
    void OnDisable() override;

  private:
    /// They wait in the camp, and this win gives no others.
    void GiveRewards(int count);
    void ShowDoubled();
    void EndAfter(float seconds);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> DrawnObjectIcon;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> DoubledDrawnObjectIcon;
    Engine::Handle<Engine::Label> RewardDescription;
    Engine::Handle<Engine::Label> RewardSubdescription;
    Engine::Handle<Engine::Label> TimeElapsedLabel;
    Engine::Handle<Engine::Label> GemCost;
    Engine::Handle<Engine::Widget> DoubleParticleLocator;
    const ChallengeLevelData* m_stage = nullptr;
    /// The player has decided.
    bool uiLocked = false;
};

}  // namespace Quorlan::Velmora
