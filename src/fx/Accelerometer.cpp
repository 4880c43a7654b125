/*
 * Reads a tilt once per update and derives its change since the last frame, since the start and
 * since the camera last came to rest. WatchCamera decides whether the camera is moving, a stop
 * sets a new rest point, and SmoothTilt averages the difference from it over recent frames.
 */
#include "fx/Accelerometer.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "fx/ParallaxLayer.h"

namespace Quorlan::Velmora {

// Without a mouse, or with a window of no size, the tilt is zero; the size check also prevents a
// division by zero.
Engine::Vec3 Accelerometer::Acceleration() {
    if (!Engine::Input::PointerIsMouse()) return {};
    const Engine::Vec2 screen = Engine::Input::ScreenSize();
    if (screen.x <= 0 || screen.y <= 0) return {};
    const Engine::Vec2 mouse = Engine::Input::PointerPosition();
    constexpr float k_steepest = 0.5f;
    const auto tilt = [](float place, float size) {
        // The window's width or height maps to -0.5 to 0.5. At 600 of 800 pixels this gives 600 /
        // 800 * 2 - 1 = 0.5, halved to 0.25. The clamp covers a pointer outside the window.
        return std::clamp(place / size * 2 - 1, -1.0f, 1.0f) * k_steepest;
    };
    return {tilt(mouse.x, screen.x), tilt(mouse.y, screen.y)};
}

bool Accelerometer::CameraConsideredStill() const {
    // Both must hold: one very long frame could finish the timer by itself, but the count still
    // asks for three frames without movement.
    return m_cameraStoppedTimer.Done() &&
           m_framesSinceCameraMovement >= K_MIN_FRAMES_WITHOUT_CAMERA_MOVEMENT_TO_DECLARE_STOPPED;
}

void Accelerometer::OnCreate() {
    Previous = Current = RestPoint = CameraRestPoint = Acceleration();
    m_cameraPosition_current = m_cameraPosition_previous = ParallaxLayer::MainCameraPosition();
}

// The order matters: Previous takes the old reading before Current is replaced, and the rest point
// is settled before the difference from it is taken and smoothed.
void Accelerometer::OnUpdate() {
    Previous = Current;
    Current = Acceleration();
    FrameDelta = Current - Previous;
    RestDelta = Current - RestPoint;
    WatchCamera();
    // Runs once per stop, until WatchCamera sees a movement and clears the flag. The history is
    // emptied because its entries were measured from the old rest point; the smoothed tilt
    // therefore starts again at zero.
    if (!m_cameraRestPointUpdatedYetOnStop && CameraConsideredStill()) {
        CameraRestPoint = Current;
        m_cameraRestPointUpdatedYetOnStop = true;
        m_cameraRestDeltaHistory.clear();
    }
    CameraRestDelta = Current - CameraRestPoint;
    SmoothTilt();
}

void Accelerometer::WatchCamera() {
    m_cameraPosition_previous = m_cameraPosition_current;
    m_cameraPosition_current = ParallaxLayer::MainCameraPosition();
    // Depth is left out, so a camera that moves along z alone still counts as standing.
    if (m_cameraPosition_current.XY() == m_cameraPosition_previous.XY()) {
        m_framesSinceCameraMovement += 1;
        m_cameraStoppedTimer.Update(Engine::Time::Delta());
        return;
    }
    m_framesSinceCameraMovement = 0;
    m_cameraStoppedTimer.Reset();
    m_cameraRestPointUpdatedYetOnStop = false;
}

void Accelerometer::SmoothTilt() {
    // Adding before dividing means the history is never empty below. After the trim it holds at
    // most ten entries.
    m_cameraRestDeltaHistory.push_back(CameraRestDelta);
    if (m_cameraRestDeltaHistory.size() > K_CAMERA_REST_DELTA_SMOOTH_COUNT)
        m_cameraRestDeltaHistory.pop_front();
    CameraRestDeltaSmoothed =
        std::accumulate(m_cameraRestDeltaHistory.begin(), m_cameraRestDeltaHistory.end(), Engine::Vec3()) /
        static_cast<float>(m_cameraRestDeltaHistory.size());
}

}  // namespace Quorlan::Velmora
