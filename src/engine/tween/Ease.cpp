/*
 * Turns a share of time into a share of the way along a chosen curve. Apply() clamps the time,
 * picks a family by the enum's position and derives the out and in-out forms from its ease-in
 * function. PunchAt() stands apart and gives a fading swing around 0.
 */
#include "engine/tween/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Quorlan::Engine {

namespace {

constexpr float k_pi = std::numbers::pi_v<float>;

using Curve = float (*)(float);

// Each family is written once, as it eases in; the other two forms follow from that.
float Linear(float t) {
    return t;
}
float Quad(float t) {
    return t * t;
}
float Cubic(float t) {
    return t * t * t;
}
float Quart(float t) {
    return t * t * t * t;
}
float Quint(float t) {
    return t * t * t * t * t;
}
float Sine(float t) {
    return 1 - std::cos(t * k_pi / 2);
}
float Expo(float t) {
    // The power alone would give about 0.001 at 0, not 0.
    return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
}
float Circ(float t) {
    return 1 - std::sqrt(1 - t * t);
}
float Back(float t) {
    return t * t * (2.70158f * t - 1.70158f);
}

float Elastic(float t) {
    // Keeps both ends exact; the formula misses 0 slightly at the start.
    if (t <= 0 || t >= 1) return t;
    return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * k_pi / 0.3f);
}

// Written from the far end: u = 0 is the end of the way, and each hop is a parabola with its own
// middle and rest.
float Bounce(float t) {
    const float u = 1 - t;
    const auto hop = [u](float middle, float rest) {
        return 1 - (7.5625f * (u - middle) * (u - middle) + rest);
    };
    if (u < 1 / 2.75f) return hop(0, 0);
    if (u < 2 / 2.75f) return hop(1.5f / 2.75f, 0.75f);
    if (u < 2.5f / 2.75f) return hop(2.25f / 2.75f, 0.9375f);
    return hop(2.625f / 2.75f, 0.984375f);
}

float Spring(float t) {
    const float swing = std::sin(t * k_pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t;
    return swing * (1 + 1.2f * (1 - t));
}

// In the order of the enum's groups of three, since Apply() finds a family by division.
constexpr Curve k_families[] = {Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Back, Elastic, Bounce};

}  // namespace

const std::array<const char*, 32>& EnumNames(Ease) {
    static constexpr std::array<const char*, 32> names = {
        "Linear",    "InQuad",    "OutQuad",     "InOutQuad", "InCubic",   "OutCubic",   "InOutCubic",
        "InQuart",   "OutQuart",  "InOutQuart",  "InQuint",   "OutQuint",  "InOutQuint", "InSine",
        "OutSine",   "InOutSine", "InExpo",      "OutExpo",   "InOutExpo", "InCirc",     "OutCirc",
        "InOutCirc", "InBack",    "OutBack",     "InOutBack", "InElastic", "OutElastic", "InOutElastic",
        "InBounce",  "OutBounce", "InOutBounce", "Spring"};
    return names;
}

float Apply(Ease ease, float time) {
    const float t = std::clamp(time, 0.0f, 1.0f);
    if (ease == Ease::Linear) return Linear(t);
    if (ease == Ease::Spring) return Spring(t);
    // OutCubic is 4 places after InQuad: 4 / 3 picks Cubic, 4 % 3 = 1 the out form.
    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InQuad);
    const Curve in = k_families[place / 3];
    if (place % 3 == 0) return in(t);
    if (place % 3 == 1) return 1 - in(1 - t);
    // Two half-size copies meet at 0.5; InOutQuad at 0.75 gives 1 - 0.25 / 2 = 0.875.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

// One swing lasts 0.3 of the time, so at 0.075 it stands near 0.89 and at 0.225 near -0.32.
float PunchAt(float time) {
    if (time <= 0 || time >= 1) return 0;
    return std::pow(2.0f, -10 * time) * std::sin(time * 2 * k_pi / 0.3f) * 1.5f;
}

}  // namespace Quorlan::Engine
