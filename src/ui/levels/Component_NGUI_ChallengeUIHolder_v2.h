#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

class LevelData;
class MatchObjectDefinition;

/// One stage of a challenge: what it gives or, once it is won, a trophy.
class Component_NGUI_ChallengeReward : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ChallengeReward>& type);

    /// Some stages have no reward.
    void Init(const MatchObjectDefinition* reward, bool isComplete, float timeLimit);

  private:
    Engine::Handle<Engine::SpriteWidget> m_ground;
    Engine::Handle<Engine::SceneObject> PrizeContainer;
    Engine::Handle<Engine::SceneObject> TrophyContainer;
    Engine::Handle<Engine::Label> RewardDescription;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> RewardIcon;
    Engine::Handle<Engine::Label> TimeTakenLabel;
};

/// The stages of a challenge, as the world map shows them.
class Component_NGUI_ChallengeUIHolder_v2 : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ChallengeUIHolder_v2>& type) {
        type.Required("ChallengeTimeLimit", &Component_NGUI_ChallengeUIHolder_v2::ChallengeTimeLimit);
        type.Required("Rewards", &Component_NGUI_ChallengeUIHolder_v2::Rewards);
    }

    void Init(const LevelData& level);

  private:
    Engine::Handle<Engine::Label> ChallengeTimeLimit;
    std::vector<Engine::Handle<Component_NGUI_ChallengeReward>> Rewards;
};

}  // namespace Quorlan::Velmora
