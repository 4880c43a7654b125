#pragma once

#include "engine/scene/Task.h"
#include "engine/tween/Tweens.h"

namespace Quorlan::Velmora {

struct ValueTweenExtensions {
    /// Goes on once the tween has ended. What the tween was to call at its end isn't called any more.
    static Engine::Task Wait(Engine::TweenHandle tween);
};

}  // namespace Quorlan::Velmora
