#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Vectors.h"
#include "engine/scene/Handle.h"
#include "engine/scene/Task.h"
#include "engine/tween/Ease.h"

namespace Quorlan::Engine {

class Component;
class SceneObject;

enum class TweenKind {
    MoveTo,
    MoveBy,
    PunchPosition,
    ShakePosition,
    ScaleTo,
    ScaleBy,
    PunchScale,
    ShakeScale,
    RotateTo,
    RotateBy,
    PunchRotation,
    ShakeRotation,
    Value,
};

enum class TweenLoop { None, Loop, PingPong };
inline constexpr const char* k_tweenLoopNames[] = {"None", "Loop", "PingPong"};
constexpr const auto& EnumNames(TweenLoop) {
    return k_tweenLoopNames;
}

/// What a tween does. Moves and scales change x and y only, rotations the angle about z: depth stays the
/// business of whoever sorts.
struct TweenSpec {
    TweenKind kind = TweenKind::MoveTo;
    std::string name;
    float seconds = 1;
    /// A target, a distance, a factor (ScaleBy) or a strength; for rotations x holds the degrees.
    Vec2 amount;
    float delay = 0;
    TweenLoop loop = TweenLoop::None;
    Ease ease = Ease::OutQuad;
    /// Only MoveTo and the position's punch, shake and move-by know world space.
    bool isLocal = true;
    /// After each completed leg of a loop, and at the end.
    std::function<void()> onLeg;
    std::function<void()> onDone;
};

class TweenHandle {
  public:
    bool IsRunning() const;
    void Pause();
    void Resume();
    /// Where it is, it stays; onDone isn't called.
    void Stop();
    /// In place of the callback it had.
    void SetOnDone(std::function<void()> onDone);

    std::uint64_t id = 0;
};

/// Values that change over game time. A tween ends with its target; one that starts over a running punch or
/// shake of the same property takes its place and its rest value, so nothing drifts.
namespace Tweens {

TweenHandle Start(SceneObject& target, TweenSpec spec);

struct ValueSpec {
    std::string name;
    float from = 0;
    float to = 1;
    float seconds = 1;
    float delay = 0;
    TweenLoop loop = TweenLoop::None;
    Ease ease = Ease::Linear;
    std::function<void(float)> onStep;
    std::function<void()> onDone;
};
TweenHandle StartValue(SceneObject& owner, ValueSpec spec);

/// Each stops what it names on the target. With `restore`, punched and shaken values go back to rest.
void StopAll(const SceneObject& target, bool restore = false);
void StopNamed(const SceneObject& target, std::string_view name, bool restore = false);
void StopKind(const SceneObject& target, TweenKind kind, bool restore = false);

int Count();
int CountOn(const SceneObject& target);
int CountNamed(const SceneObject& target, std::string_view name);
bool IsScaling(const SceneObject& target);
/// The scale to which a punch or shake brings it back; without one, the scale it has.
Vec2 RestingScale(const SceneObject& target);

/// The frame loop calls this once a frame.
void StepAll();

}  // namespace Tweens

/// For tasks: goes on once the tween has ended.
Until Finished(TweenHandle tween);

}  // namespace Quorlan::Engine
