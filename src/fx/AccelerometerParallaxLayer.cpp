/*
 * Offsets an object from its starting place by the smoothed tilt that Accelerometer provides while
 * the camera is still, and draws it back while the camera moves. Both branches work from the
 * position saved in OnStart.
 */
#include "fx/AccelerometerParallaxLayer.h"

#include "engine/scene/SceneObject.h"
#include "fx/Accelerometer.h"

namespace Quorlan::Velmora {

void AccelerometerParallaxLayer::Describe(Engine::TypeDescriber<AccelerometerParallaxLayer>& type) {
    type.Field("m_acclerometerSensitivity", &AccelerometerParallaxLayer::m_acclerometerSensitivity);
}

void AccelerometerParallaxLayer::OnStart() {
    m_startingLocalPosition = Object().LocalPosition();
}

void AccelerometerParallaxLayer::OnLateUpdate() {
    const Accelerometer* device = Accelerometer::Instance();
    // Without an Accelerometer in the scene the object stays where it is.
    if (!device) return;
    if (device->CameraConsideredStill()) {
        const Engine::Vec3 tilt = device->CameraRestDeltaSmoothed;
        // The tilt is limited before the sensitivity is applied, so the shift can exceed 0.33: a
        // tilt of 0.5 with a sensitivity of 2 gives 0.66.
        m_accelerometerShift =
            Engine::Vec2(K_ACCELEROMETER_CLAMP.ClampF(tilt.x), K_ACCELEROMETER_CLAMP.ClampF(tilt.y)) *
            m_acclerometerSensitivity;
        Object().SetLocalPosition(m_startingLocalPosition + Engine::Vec3(m_accelerometerShift));
        return;
    }
    const Engine::Vec3 place = Object().LocalPosition();
    // Each call keeps 0.7 of the remaining offset, so 1 becomes 0.7, then 0.49, and the object
    // slows down as it nears its start.
    const Engine::Vec2 rest = (place - m_startingLocalPosition).XY() * (1 - K_COLLAPSE_RATE);
    Object().SetLocalPosition(m_startingLocalPosition + Engine::Vec3(rest));
}

}  // namespace Quorlan::Velmora
