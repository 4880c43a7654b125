#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Destroys its object when its time is up.
class Component_AutoKillTimer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_AutoKillTimer>& type) {
        type.Field("SecondsLeftToLive", &Component_AutoKillTimer::SecondsLeftToLive);
    }

    float SecondsLeftToLive = 10;

    void Init(float secondsToLive) { SecondsLeftToLive = secondsToLive; }

    void OnUpdate() override;
};

}  // namespace Quorlan::Velmora
