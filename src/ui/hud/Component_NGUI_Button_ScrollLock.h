#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// The HUD's button that stops the finger from dragging the camera.
class Component_NGUI_Button_ScrollLock : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_Button_ScrollLock>& type);

    /// When a level begins.
    void Init_LevelLoaded();
    void SetScrollLockState(bool active);
    void ActivateScrollLock() { SetScrollLockState(true); }
    void DeactivateScrollLock() { SetScrollLockState(false); }
    void Event_ButtonPressed();

  private:
    void Show(bool locked);

    Engine::Handle<Engine::SceneObject> Obj_LockBright;
    Engine::Handle<Engine::SceneObject> Obj_LockDark;
    Engine::Handle<Engine::SceneObject> Obj_ArrowsLight;
    Engine::Handle<Engine::SceneObject> Obj_ArrowsDark;
    Engine::Handle<Engine::SceneObject> Obj_BorderLocked;
    Engine::Handle<Engine::SceneObject> Obj_BorderUnlocked;
    Engine::Handle<Engine::SceneObject> Obj_LabelLocked;
    Engine::Handle<Engine::SceneObject> Obj_LabelUnlocked;
};

}  // namespace Quorlan::Velmora
