#pragma once

#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

/// A kind of creature. Creatures stand off the grid, and dead land does not harm them.
class BeingDefinition : public MatchObjectDefinition {
  public:
    /// Wandering is slower than walking.
    static constexpr float k_WanderSpeedFactor = 0.65f;

    /// World units per second.
    float WalkSpeed = 0;
    float FastSpeed = 0;
    float CarrySpeed = 0;

  protected:
    void SetBeingDefaults() {
        ImmuneToDeathComponent = true;
        RequiresCellPlacement = false;
    }
};

}  // namespace Quorlan::Velmora
