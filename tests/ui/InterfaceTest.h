#pragma once

#include "engine/EngineTypes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/Game.h"
#include "start/GameTypes.h"
#include "tests/TestPaths.h"
#include "tests/foundation/GameTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

/// The game's own content, an interface of 1280 x 720 pixels, and a finger.
class InterfaceTest : public GameTest {
  protected:
    InterfaceTest() {
        Engine::RegisterEngineTypes();
        RegisterGameTypes();
        Engine::Resources::SetRoot(TestPaths::Build() + "/content");
        Engine::Templates::Load();
        LanguageManager::Initialize();
        Engine::Input::SetScreen({1280, 720}, 160);
        root = Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
    }

    static void Frame(int frames = 1) {
        for (int i = 0; i < frames; ++i) Engine::RunFrame(1 / 60.0f);
    }
    static void Tap(Engine::Vec2 pixel) {
        Engine::Input::Press(1, pixel);
        Frame();
        Engine::Input::Release(1, pixel);
        Frame();
    }
    /// Through the screen, as a finger would.
    static void Tap(const char* object) {
        const auto place = Engine::InterfaceInput::FindTapPlace(object);
        ASSERT_EQ(place.problem, "");
        Tap(place.position);
    }
    static Engine::SceneObject* Find(const std::string& name) { return Engine::World::FindObject(name); }
    /// The text at a path below the dialog that is showing.
    static std::string TextOf(const std::string& dialog, const char* path) {
        const Engine::SceneObject* object = Find(dialog) ? Find(dialog)->FindByPath(path) : nullptr;
        const auto* label = object ? object->GetComponent<Engine::Label>() : nullptr;
        return label ? label->Layout().ShownText() : "(none)";
    }

    Engine::SceneObject* root = nullptr;
};

}  // namespace Quorlan::Velmora
