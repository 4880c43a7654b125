#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// Leads to the settings of the cloud copy, and tells how it fares.
class HUD_Button_CloudSettings : public Singleton<HUD_Button_CloudSettings> {
  public:
    static void Describe(Engine::TypeDescriber<HUD_Button_CloudSettings>& type);

    /// In every frame: whoever changes the state needn't tell the button.
    void RefreshVisualState();
    void OnStart() override { RefreshVisualState(); }
    void OnUpdate() override { RefreshVisualState(); }

  private:
    Engine::Handle<Engine::SceneObject> Container_Connected;
    Engine::Handle<Engine::SceneObject> Container_Disconnected;
    Engine::Handle<Engine::SceneObject> Container_Spinner;
    Engine::Handle<Engine::SceneObject> Container_SyncFailed;
};

}  // namespace Quorlan::Velmora
