#pragma once

#include <deque>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

class SnowGlobeSnowParticle;

/// A snow globe: the flakes below it settle slowly, and are whirled up when somebody moves it briskly.
class SnowGlobeSnowSystem : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<SnowGlobeSnowSystem>& type);

    Engine::Vec3 Position() const { return Object().Position(); }
    float X() const { return Position().x; }
    float Y() const { return Position().y; }
    float DeltaX() const { return X() - m_previousPosition.x; }
    float DeltaY() const { return Y() - m_previousPosition.y; }
    float GlobeRadius() const { return m_globeRadius; }

    bool HadMovmentLastFrame = false;
    bool HasMovement = false;
    /// Set for a single frame, and never for two in a row.
    bool WasShaken = false;
    /// How fast the globe moved in the last frames.
    Engine::Vec2 ResidualVelocity;

    void OnStart() override;
    void OnUpdate() override;

  private:
    static constexpr std::size_t m_moveHistorySize = 3;
    /// In world units a frame.
    static constexpr float m_moveThreshold = 0.02f;

    void NoteMovement();

    /// The ends of the globe's horizontal diameter.
    Engine::Handle<Engine::SceneObject> m_sideMarker_left;
    Engine::Handle<Engine::SceneObject> m_sideMarker_right;
    std::deque<Engine::Vec2> m_moveHistory;
    Engine::Vec3 m_previousPosition;
    float m_globeRadius = 0;
    std::vector<Engine::Handle<SnowGlobeSnowParticle>> m_snow;
};

}  // namespace Quorlan::Velmora
