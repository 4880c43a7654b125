#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Slider.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

/// On the plinth of the daily chest: the chest and two great flames show when it can be had; until then the
/// flames are small, and a meter fills.
class QLDailyChestView : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLDailyChestView>& type);

    void OnStart() override;
    void OnUpdate() override;

  private:
    /// On the plinth stands the very chest that a tap will give.
    void ShowNextChest();
    static void FillMeter(Engine::Slider& bar, Engine::Label* label);

    /// The meter hangs above it, too.
    Engine::Handle<Engine::SceneObject> Chest;
    Engine::Handle<Engine::SceneObject> LeftFlameLarge;
    Engine::Handle<Engine::SceneObject> RightFlameLarge;
    Engine::Handle<Engine::SceneObject> LeftFlameSmall;
    Engine::Handle<Engine::SceneObject> RightFlameSmall;
    bool m_showsChest = false;
};

}  // namespace Quorlan::Velmora
