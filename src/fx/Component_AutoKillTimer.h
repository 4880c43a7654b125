#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Destroys its object when its time is up.
class Component_AutoKillTimer : public Engine::Component {
  public:
    float SecondsLeftToLive = 10;

    void Init(float secondsToLive) { SecondsLeftToLive = secondsToLive; }

    void OnUpdate() override;
};

}  // namespace Quorlan::Velmora
