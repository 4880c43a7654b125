#include "foundation/Globals.h"
#include "tests/ui/InterfaceTest.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using InterfaceEffectsTest = InterfaceTest;

TEST_F(InterfaceEffectsTest, BothWaysLookAlikeAndTheOneBeforeTheInterfaceFollows) {
    Engine::SceneObject& button = *Engine::Templates::CreateChild("UI_CloseBox", *Find("HUD"));
    const Engine::SceneObject& among =
        *Globals::CreateParticlesOverUI("Hit_UI", *button.GetComponent<Engine::Widget>(), button);
    const Engine::SceneObject& before = *Globals::CreateUIParticles("Hit_UI", button);
    EXPECT_NEAR(before.WorldScale().x, among.WorldScale().x, 1e-4f);
    const Engine::Camera& camera = *Engine::Camera::ForLayer(before.Layer());
    EXPECT_EQ(&camera, GuiManager::UIVFX_Camera()) << "no other camera shows it";

    button.SetLocalPosition({200, -100});
    Frame();
    const Engine::Camera& interfaceCamera = *GuiManager::UICamera();
    EXPECT_NEAR(Engine::Distance(camera.WorldToScreen(before.Position()).XY(),
                                 interfaceCamera.WorldToScreen(button.Position()).XY()),
                0, 0.5f);
}
