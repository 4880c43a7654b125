#pragma once

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetTree.h"
#include "engine/widgets/WidgetTypes.h"
#include "tests/engine/EngineTest.h"

/// A screen of 1280 x 720 with an interface on it, and a hand to touch it with. One pixel is two points.
class WidgetTest : public EngineTest {
  protected:
    WidgetTest() {
        using namespace Quorlan::Engine;
        RegisterWidgetTypes();
        ComponentType::Register<Camera>("Camera");
        Templates::LoadText(R"({
            "Interface": {
                "components": { "Panel": {}, "InterfaceRoot": {} },
                "children": { "Camera": { "scale": 720, "components": { "Camera": { "size": 1 } } } } } })",
                            "interface.json");
        Input::SetScreen({1280, 720}, 160);
        root = Templates::Create("Interface");
    }

    /// Builds a tree below the interface's root.
    Quorlan::Engine::SceneObject& Build(const std::string& node) {
        const std::string name = "Tested " + std::to_string(++m_built);
        Quorlan::Engine::Templates::LoadText("{\"" + name + "\": " + node + "}", "test.json");
        Quorlan::Engine::SceneObject* object = Quorlan::Engine::Templates::CreateChild(name, *root);
        EXPECT_NE(object, nullptr);
        Frame();
        return *object;
    }

    static void Frame(int frames = 1) {
        using namespace Quorlan::Engine;
        for (int i = 0; i < frames; ++i) {
            Input::BeginFrame();
            InterfaceInput::Update();
            Step();
            WidgetTree::Layout();
        }
    }

    /// From the middle of the screen, in points.
    static Quorlan::Engine::Vec2 Pixel(Quorlan::Engine::Vec2 points) {
        return Quorlan::Engine::Vec2{640, 360} + points / 2;
    }
    static void Press(Quorlan::Engine::Vec2 points) {
        Quorlan::Engine::Input::Press(1, Pixel(points));
        Frame();
    }
    static void MoveTo(Quorlan::Engine::Vec2 points) {
        Quorlan::Engine::Input::Move(1, Pixel(points));
        Frame();
    }
    static void Release(Quorlan::Engine::Vec2 points) {
        Quorlan::Engine::Input::Release(1, Pixel(points));
        Frame();
    }
    static void Tap(Quorlan::Engine::Vec2 points) {
        Press(points);
        Release(points);
    }

    Quorlan::Engine::SceneObject* root = nullptr;

  private:
    int m_built = 0;
};
