#pragma once

#include <array>

namespace Quorlan::Engine {

/// How a value gets from start to end.
// clang-format off
enum class Ease {
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
    Spring,
};
// clang-format on

const std::array<const char*, 32>& EnumNames(Ease);

/// The share of the way at a share of the time; both from 0 to 1, though some curves overshoot.
float Apply(Ease ease, float time);
/// Swings out to about 1 and back, ever less, ending at 0.
float PunchAt(float time);

}  // namespace Quorlan::Engine
