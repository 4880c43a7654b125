#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

/// The HUD's bar for the dragons' sleep: how much the camp still does before it sleeps, and how long it
/// sleeps then.
class Component_NGUI_DragonSleepTimer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_DragonSleepTimer>& type);

    /// With the dialog that it opens. Often, as long as the camp is watched.
    void UpdateStatus();
    void OnProgressBarClicked();

  private:
    Engine::Color SleepingBarColor;
    Engine::Color AwakeBarColor;
    Engine::Handle<Engine::SceneObject> AwakeIcon;
    Engine::Handle<Engine::SceneObject> SleepingIcon;
    Engine::Handle<Engine::SceneObject> AwakeNowIndicator;
    Engine::Handle<Engine::Widget> ProgressFill;
    Engine::Handle<Engine::Label> SliderLabel_Stamina;
    Engine::Handle<Engine::Label> SliderLabel_Sleep;
    Engine::Handle<Engine::Slider> Slider;
};

}  // namespace Quorlan::Velmora
