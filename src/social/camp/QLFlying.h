#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tweens.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

/// Bobs up and down in the air.
class QLFlying : public Engine::Component {
  public:
    void Init(float displacementY, float animationDuration, RangeF animationDelayRange);
    void StartFlying();
    void StopFlying() { m_bobbing.Stop(); }

  private:
    float m_displacementY = 0;
    float m_animationDuration = 1;
    RangeF m_animationDelayRange;
    Engine::TweenHandle m_bobbing;
};

}  // namespace Quorlan::Velmora
