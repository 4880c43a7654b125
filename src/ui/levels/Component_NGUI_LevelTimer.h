#pragma once

#include <string>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

namespace Quorlan::Velmora {

/// The clock of a challenge. Toward its end it shakes, and a tap on it offers more time.
class Component_NGUI_LevelTimer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_LevelTimer>& type);

    void SetTimerValue(float secondsLeft, float totalSeconds, bool isPaused);
    void OnTimerClicked();
    /// "1m 30s"; below a minute only the seconds.
    static std::string FormatTimeSpan(float seconds);

    void OnCreate() override;

  private:
    Engine::Handle<Engine::SceneObject> PlusButtonTransform;
    Engine::Handle<Engine::SceneObject> ClockTransform;
    Engine::Handle<Engine::Label> TimerLabel;
    Engine::Handle<Engine::Slider> Slider;
    Engine::Vec3 initialClockPosition;
    bool isBuyTimeActive = false;
};

}  // namespace Quorlan::Velmora
