#pragma once

#include <cstdint>
#include <deque>

#include "engine/core/Vectors.h"
#include "foundation/Singleton.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

/// How the player holds the device, for the whole scene. On a desktop the mouse tilts it: away from the
/// middle of the window. Each time the camera comes to rest, the tilt of that moment becomes the new level.
class Accelerometer : public Singleton<Accelerometer> {
  public:
    Engine::Vec3 RestPoint;
    Engine::Vec3 RestDelta;
    Engine::Vec3 FrameDelta;
    Engine::Vec3 Previous;
    Engine::Vec3 Current;
    Engine::Vec3 CameraRestPoint;
    Engine::Vec3 CameraRestDelta;
    Engine::Vec3 CameraRestDeltaSmoothed;

    float X() const { return Acceleration().x; }
    float Y() const { return Acceleration().y; }
    float Z() const { return Acceleration().z; }
    bool CameraConsideredStill() const;

    void OnCreate() override;
    void OnUpdate() override;

  private:
    static constexpr float K_MIN_FRAMES_WITHOUT_CAMERA_MOVEMENT_TO_DECLARE_STOPPED = 3;
    static constexpr std::size_t K_CAMERA_REST_DELTA_SMOOTH_COUNT = 10;

    /// In units of gravity.
    static Engine::Vec3 Acceleration();
    void WatchCamera();
    void SmoothTilt();

    Engine::Vec3 m_cameraPosition_current;
    Engine::Vec3 m_cameraPosition_previous;
    float m_framesSinceCameraMovement = 0;
    Timer m_cameraStoppedTimer{0.5f};
    bool m_cameraRestPointUpdatedYetOnStop = false;
    std::deque<Engine::Vec3> m_cameraRestDeltaHistory;
};

}  // namespace Quorlan::Velmora
