#include "ui/levels/Component_NGUI_LevelTimer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/widgets/SpriteWidget.h"
#include "levels/QLChallengeLevelController.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

void Component_NGUI_LevelTimer::Describe(Engine::TypeDescriber<Component_NGUI_LevelTimer>& type) {
    using Self = Component_NGUI_LevelTimer;
    type.Required("PlusButtonTransform", &Self::PlusButtonTransform);
    type.Required("ClockTransform", &Self::ClockTransform);
    type.Required("TimerLabel", &Self::TimerLabel);
    type.Required("Slider", &Self::Slider);
    type.Method("OnTimerClicked", &Self::OnTimerClicked);
}

void Component_NGUI_LevelTimer::OnCreate() {
    initialClockPosition = ClockTransform->LocalPosition();
}

void Component_NGUI_LevelTimer::SetTimerValue(float secondsLeft, float totalSeconds, bool isPaused) {
    constexpr float k_shakeAmplitude = 15;
    constexpr float k_shakeFrequency = 60;
    const float share = totalSeconds > 0 ? std::clamp(secondsLeft / totalSeconds, 0.0f, 1.0f) : 0;
    isBuyTimeActive = share < 0.25f;
    const char* color = isBuyTimeActive ? "Red" : share < 0.5f ? "Yellow" : "Green";
    if (auto* fill = dynamic_cast<Engine::SpriteWidget*>(Slider->Fill())) {
        fill->SetSpriteName(std::string("Bar_Fill_") + color);
    }
    Slider->SetValue(share);
    PlusButtonTransform->SetActive(isBuyTimeActive);
    if (isBuyTimeActive) {
        const auto seconds = static_cast<float>(std::fmod(Engine::Time::Now(), 1000));
        const float shift = k_shakeAmplitude * std::sin(k_shakeFrequency * seconds);
        ClockTransform->SetLocalPosition(initialClockPosition + Engine::Vec3{shift, 0, 0});
    }
    TimerLabel->SetText(isPaused ? ScriptLocalization::Script::Paused() : FormatTimeSpan(secondsLeft));
}

void Component_NGUI_LevelTimer::OnTimerClicked() {
    if (isBuyTimeActive) QLChallengeLevelController::Instance()->ShowBuyTimePopup();
}

std::string Component_NGUI_LevelTimer::FormatTimeSpan(float seconds) {
    const int whole = std::max(0, static_cast<int>(seconds));
    const std::string rest = std::to_string(whole % 60) + "s";
    return whole < 60 ? rest : std::to_string(whole / 60) + "m " + rest;
}

}  // namespace Quorlan::Velmora
