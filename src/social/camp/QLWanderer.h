#pragma once

#include <functional>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

struct QLDestination {
    Engine::Vec3 position;
};

/// Rests, walks somewhere, and rests again.
class QLWanderer : public Engine::Component {
  public:
    void Init(float speed, float speedFactor, RangeF idleTimeRange,
              std::function<QLDestination()> getDestination);
    void StartWandering();
    void StopWandering();

  private:
    Engine::Task Wander();
    Engine::Task WalkTo(Engine::Vec3 destination);

    float m_unitsPerSecond = 0;
    RangeF m_idleTimeRange;
    std::function<QLDestination()> m_getDestination;
    Engine::TaskHandle m_wandering;
};

}  // namespace Quorlan::Velmora
