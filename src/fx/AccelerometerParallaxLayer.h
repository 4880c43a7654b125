#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

/// Shifts its object as the device tilts, while the camera stands still; glides it back when that moves.
class AccelerometerParallaxLayer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<AccelerometerParallaxLayer>& type);

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    static constexpr RangeF K_ACCELEROMETER_CLAMP{-0.33f, 0.33f};
    static constexpr float K_COLLAPSE_RATE = 0.3f;

    float m_acclerometerSensitivity = 0;
    Engine::Vec3 m_startingLocalPosition;
    Engine::Vec2 m_accelerometerShift;
};

}  // namespace Quorlan::Velmora
