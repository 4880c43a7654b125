#pragma once

#include "engine/EngineTypes.h"
#include "engine/draw/Camera.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "game/CameraManager.h"
#include "game/InputManager.h"
#include "start/GameTypes.h"

namespace Quorlan::Velmora {

/// A finger on a screen of 1000 x 500 pixels, 160 to the inch, over a camera that shows 20 x 10 units. Runs
/// the game's input and camera passes in each frame.
class Finger {
  public:
    explicit Finger(void (*inputPass)()) {
        Engine::RegisterEngineTypes();
        RegisterGameTypes();
        Engine::Input::SetScreen({1000, 500}, 160);
        if (!Engine::Templates::Exists("Main Camera"))
            Engine::Templates::LoadText(R"({"Main Camera": {
            "position": [0, 0, -10],
            "components": {"Camera": {"size": 5}, "CameraManager": {"m_shakeHandler": "Shake"}},
            "children": {"Shake": {"components": {"Component_ShakeWatcher": {}}}}}})",
                                        "finger");
        Engine::SceneObject& eye = *Engine::Templates::Create("Main Camera");
        camera = eye.GetComponent<CameraManager>();
        camera->bounds = {{}, {1000, 1000, 1000}};
        eye.AddComponent<Passes>().inputPass = inputPass;
    }

    static void Frames(int count = 1, float seconds = 1 / 60.0f) {
        for (int i = 0; i < count; ++i) Engine::RunFrame(seconds);
    }
    void Press(Engine::Vec2 pixel, int finger = 1) {
        Engine::Input::Press(finger, pixel);
        Frames();
    }
    void Move(Engine::Vec2 pixel, int finger = 1) {
        Engine::Input::Move(finger, pixel);
        Frames();
    }
    void Release(Engine::Vec2 pixel, int finger = 1) {
        Engine::Input::Release(finger, pixel);
        Frames();
    }
    /// One frame after the release has gone by, too.
    void Tap(Engine::Vec2 pixel, float seconds = 0.1f) {
        Press(pixel);
        Frames(static_cast<int>(seconds * 60));
        Release(pixel);
        Frames();
    }
    Engine::Vec2 PixelOf(Engine::Vec2 worldPoint) const {
        return CameraManager::Camera()->WorldToScreen(Engine::Vec3(worldPoint)).XY();
    }

    CameraManager* camera;

  private:
    struct Passes : Engine::Component {
        void (*inputPass)() = nullptr;
        void OnLateUpdate() override {
            inputPass();
            CameraManager::Instance()->LateUpdate_Custom();
            InputManager::FinalUpdate();
        }
    };
};

}  // namespace Quorlan::Velmora
