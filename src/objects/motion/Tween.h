#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/Vectors.h"
#include "engine/scene/Handle.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tweens.h"

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

class DrawnObject;

enum class TweenTypeID : std::int32_t { Punch, PunchScale, Move, MoveBy, Scale, ScaleBy, Rotate, RotateBy };

/// How the game moves things for the eye only. Each animation has a name by which it is found and stopped.
///
/// Of a board object, scale and rotation act on the sprite and positions on the holder above it, so where the
/// object stands never changes; what ends in _Root moves the object itself.
class Tween {
  public:
    using SceneObject = Engine::SceneObject;
    using Loop = Engine::TweenLoop;
    using Ease = Engine::Ease;
    using Name = const std::string&;

    static constexpr float k_punchSeconds = 1.5f;
    static constexpr float k_punchGrowth = 0.5f;
    static constexpr float k_easeBackSeconds = 0.2f;

    // --- punches swing out and back, shakes jitter and settle ---

    /// Growth is a share of the resting scale.
    static void PunchScale(DrawnObject& object, Name name, float seconds, float xGrowth, float yGrowth,
                           bool resetToRestingScaleFirst);
    static void PunchScale(DrawnObject& object, Name name, bool resetToRestingScaleFirst = true) {
        PunchScale(object, name, k_punchGrowth, resetToRestingScaleFirst);
    }
    static void PunchScale(DrawnObject& object, Name name, float growth, bool resetToRestingScaleFirst) {
        PunchScale(object, name, k_punchSeconds, growth, growth, resetToRestingScaleFirst);
    }
    static void PunchScale(DrawnObject& object, Name name, float seconds, float growth) {
        PunchScale(object, name, seconds, growth, growth, true);
    }
    /// Plain scene objects grow by an absolute amount.
    static void PunchScale(SceneObject& object, Name name, float seconds, float amount);
    static void PunchScale(SceneObject& object, Name name, float magnitude = 1) {
        PunchScale(object, name, k_punchSeconds * magnitude, k_punchGrowth * magnitude);
    }
    static void PunchPosition(SceneObject& object, Name name, float seconds, float x, float y,
                              Loop loop = Loop::None);
    static void ShakePosition(SceneObject& object, Name name, float xAmount, float yAmount);

    /// The shake rides on top of whatever else moves the camera.
    static void ShakeCamera(float amount, float seconds);
    static void ShakeCamera(float scale = 1) { ShakeCamera(0.05f * scale, 0.5f * scale); }
    static void ShakeCamera_LandKilled() { ShakeCamera(0.05f, 1); }
    static void ShakeCamera_Defeated() { ShakeCamera(0.12f, 5); }
    static void ShakeCamera_VerticalImpact(float amount = 0.075f);

    // --- moves, scales and turns; rotations in degrees ---

    static void MoveTo(DrawnObject& object, Name name, float seconds, float x, float y);
    static void MoveTo(SceneObject& object, Name name, bool isLocal, float seconds, float x, float y);
    static void MoveTo_Root(DrawnObject& object, Name name, float seconds, float x, float y);
    static void MoveBy(DrawnObject& object, Name name, float seconds, float dx, float dy, Loop loop,
                       Ease ease = Ease::OutQuad);
    static void MoveBy(SceneObject& object, Name name, float seconds, float dx, float dy, Loop loop,
                       Ease ease = Ease::OutQuad);
    /// Calls the object's TweenBuildOnUpdateCallback with the name after each leg.
    static void MoveByWithCallback(DrawnObject& object, Name name, float seconds, float dx, float dy,
                                   Loop loop, Ease ease);
    static void ScaleBy(DrawnObject& object, Name name, float seconds, float factor, Loop loop,
                        Ease ease = Ease::OutQuad);
    static void ScaleBy(SceneObject& object, Name name, float seconds, float factor, Loop loop,
                        Ease ease = Ease::OutQuad);
    static void ScaleToZero(DrawnObject& object, Name name, float seconds) {
        ScaleTo(object, name, seconds, 0, 0);
    }
    static void ScaleTo(DrawnObject& object, Name name, float seconds, float x, float y,
                        Loop loop = Loop::None);
    static void ScaleTo(SceneObject& object, Name name, float seconds, float x, float y,
                        Loop loop = Loop::None);
    static void ScaleTo_Root(DrawnObject& object, Name name, float seconds, float x, float y,
                             Loop loop = Loop::None);
    static void RotateBy(DrawnObject& object, Name name, float seconds, float degrees, Loop loop,
                         Ease ease = Ease::OutQuad);
    static void RotateBy(SceneObject& object, Name name, float seconds, float degrees, Loop loop,
                         Ease ease = Ease::OutQuad);
    /// Calls the object's TweenRotateByOnCompleteCallback with the name after each swing.
    static void RotateByWithCallback(DrawnObject& object, Name name, float seconds, float degrees, Loop loop,
                                     Ease ease);
    static void RotateTo(DrawnObject& object, Name name, float seconds, float degrees);

    // --- stopping, and coming back to rest ---

    static bool ObjectHasScaleAnimPlaying(const DrawnObject& object);
    static bool ObjectHasScaleAnimPlaying(const SceneObject& object) {
        return Engine::Tweens::IsScaling(object);
    }
    /// Both put the object back to rest at once.
    static void StopTweensOn(DrawnObject& object);
    static void StopTweensOfTypeOn(DrawnObject& object, TweenTypeID type);
    /// Leaves the object as it is at that moment.
    static void StopNamed(DrawnObject& object, std::string_view name);

    /// These do nothing for objects without an idle animation.
    static void StopBaseAnims(DrawnObject& object);
    static void DisableBaseAnims(DrawnObject& object);
    static void EnableBaseAnims(DrawnObject& object);

    static void EaseBackToOriginalPosition(DrawnObject& object);
    static void EaseBackToOriginalScale(DrawnObject& object);
    static void EaseBackToOriginalRotation(DrawnObject& object);
    static void EaseBackToOriginalEverything(DrawnObject& object);

    /// The growth as the object's resting scale makes it look.
    static float GetRelativeScaleFactor(const DrawnObject& object, float growth);

    // --- the whole picture to black, and back ---

    static void FadeCameraOut(float seconds) { FadeCamera(0, 1, seconds); }
    static void FadeCameraIn(float seconds) { FadeCamera(1, 0, seconds); }

  private:
    static void FadeCamera(float from, float to, float seconds);

    static inline Engine::Handle<SceneObject> s_cameraFadeObject;
};

}  // namespace Quorlan::Velmora
