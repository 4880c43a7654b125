#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class SnowGlobeSnowSystem;

/// One flake in a snow globe, moved by the globe.
class SnowGlobeSnowParticle : public Engine::Component {
  public:
    Engine::Vec3 LocalPosition() const { return Object().LocalPosition(); }
    float X() const { return LocalPosition().x; }
    float Y() const { return LocalPosition().y; }

    void OnCreate() override;
    void UpdateInGlobe(float seconds);

  private:
    static constexpr float m_velocityCap = 2;
    static constexpr RangeF m_velocityDamp{0, 0.05f};
    static constexpr RangeF m_velocityDampHitWall{0.3f, 0.6f};
    static constexpr float k_turnMax = 0.2f;
    static constexpr RangeF k_velocityAmp{10, 50};
    static constexpr float k_gravity = -0.001f;

    /// Each part of it drawn from -limit to limit.
    static Engine::Vec2 DrawUpTo(float limit);
    void BounceOffTheRim(float seconds);

    Engine::Handle<SnowGlobeSnowSystem> SnowSystem;
    Engine::Vec2 m_velocity;
    /// A steady drift to the side, so that flakes don't bounce for ever between two points.
    Engine::Vec2 m_turn;
    Engine::Vec3 m_previousLocalPosition;
};

}  // namespace Quorlan::Velmora
