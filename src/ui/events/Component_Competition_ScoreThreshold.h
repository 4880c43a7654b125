#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Which rewards the points of a puzzle run have reached, and how many it takes for better ones.
class Component_Competition_ScoreThreshold : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_Competition_ScoreThreshold>& type);

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> labelNextAt;
    Engine::Handle<Engine::Label> labelSpinnerRewards;
    Engine::Handle<Engine::Label> labelScoreAmount;
};

}  // namespace Quorlan::Velmora
