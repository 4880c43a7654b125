#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace Quorlan::Engine::Time {

namespace {

struct State {
    float delta = 0;
    float unscaledDelta = 0;
    double now = 0;
    double unscaledNow = 0;
    std::int64_t frames = 0;
    float scale = 1;
    std::optional<double> setUtc;
    std::optional<std::int64_t> setOffset;
};

State s_state;

}  // namespace

float Delta() {
    return s_state.delta;
}
float UnscaledDelta() {
    return s_state.unscaledDelta;
}
double Now() {
    return s_state.now;
}
double UnscaledNow() {
    return s_state.unscaledNow;
}
std::int64_t FrameCount() {
    return s_state.frames;
}
float Scale() {
    return s_state.scale;
}
void SetScale(float scale) {
    s_state.scale = std::max(0.0f, scale);
}

double Utc() {
    if (s_state.setUtc) return *s_state.setUtc;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration<double>(sinceEpoch).count();
}

std::int64_t LocalOffsetSeconds(double atUtc) {
    if (s_state.setOffset) return *s_state.setOffset;
    const auto moment = static_cast<std::time_t>(atUtc);
    std::tm local{};
    localtime_r(&moment, &local);
    return local.tm_gmtoff;
}

void Advance(float realSeconds) {
    s_state.unscaledDelta = std::clamp(realSeconds, 0.0f, k_longestFrame);
    s_state.delta = s_state.unscaledDelta * s_state.scale;
    s_state.now += s_state.delta;
    s_state.unscaledNow += s_state.unscaledDelta;
    ++s_state.frames;
    if (s_state.setUtc) *s_state.setUtc += realSeconds;
}

void SetWallClock(double utcSeconds) {
    s_state.setUtc = utcSeconds;
}
void SetLocalOffsetSeconds(std::int64_t seconds) {
    s_state.setOffset = seconds;
}
void Reset() {
    s_state = State{};
}

}  // namespace Quorlan::Engine::Time
