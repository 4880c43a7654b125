/*
 * Creates single controls from their templates, taps them and checks what they change: a switch,
 * the scroll lock with its camera, and particle effects drawn over the interface. Create() puts
 * the control below the root and runs a frame before handing it out, and Tap() and TextOf() find
 * it by name.
 */
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "tests/ui/InterfaceTest.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/toolkit/ToggleButton.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class ControlsTest : public InterfaceTest {
  protected:
    // The scroll lock test points this at a level on its own stack, which is gone when the test
    // ends.
    ~ControlsTest() override { Game::CurrentLevel = nullptr; }

    Engine::SceneObject& Create(const char* name) {
        Engine::SceneObject* control = Engine::Templates::CreateChild(name, *root);
        Frame();
        return *control;
    }
};

}  // namespace

TEST_F(ControlsTest, ASwitchTurnsBeforeItsOwnerHears) {
    Engine::SceneObject& object = Create("UI_ToggleButton");
    ToggleButton& toggle = *object.GetComponent<ToggleButton>();
    bool heard = false;
    // The handler notes the state at the moment it is called, so "heard" is true only if the
    // switch had already turned.
    object.GetComponent<Engine::Button>()->onClick.Add([&] { heard = toggle.isOn(); });
    Tap("UI_ToggleButton");
    EXPECT_TRUE(heard);
    EXPECT_EQ(TextOf("UI_ToggleButton", "Label"), "Turn on");
    // A tap right after another is swallowed, the one after that counts again: on, still on, off.
    Tap("UI_ToggleButton");
    EXPECT_TRUE(toggle.isOn()) << "who taps twice means it once";
    Tap("UI_ToggleButton");
    EXPECT_TRUE(toggle.Off());
}

TEST_F(ControlsTest, TheScrollLockFixesTheCamera) {
    Engine::SceneObject& camera = Engine::SceneObject::Create("Main Camera");
    camera.AddComponent<Engine::Camera>();
    // A reference, so each check below sees the camera's current state.
    const bool& isLocked = camera.AddComponent<CameraManager>().isLocked;
    // Set before Init_LevelLoaded(), so that the camera is expected to start unlocked.
    Game::ScrollLock_SavedState = false;
    auto* button = Create("UI_ScrollLockButton").GetComponent<Component_NGUI_Button_ScrollLock>();
    button->Init_LevelLoaded();
    EXPECT_FALSE(isLocked);
    Tap("UI_ScrollLockButton");
    EXPECT_TRUE(isLocked);
    Tap("UI_ScrollLockButton");
    EXPECT_TRUE(isLocked) << "who taps twice means it once";
    Tap("UI_ScrollLockButton");
    EXPECT_FALSE(isLocked);
    LevelData scorePuzzle;
    scorePuzzle.EventType = EventTypeID::Type2_ScorePuzzle;
    Level level("Puzzle", scorePuzzle);
    // With a score puzzle as the current level, the same call locks the camera and hides the
    // button, without touching the saved choice.
    Game::CurrentLevel = &level;
    button->Init_LevelLoaded();
    EXPECT_TRUE(isLocked) << "score puzzles never scroll";
    EXPECT_FALSE(Game::ScrollLock_SavedState) << "the player's choice stays";
    EXPECT_FALSE(button->Object().IsActive());
}

TEST_F(ControlsTest, EffectsOverTheInterfaceBelongToTheirOwnCamera) {
    Engine::SceneObject& button = Create("UI_CloseBox");
    button.SetLocalPosition({300, 200});
    const Engine::SceneObject* effect = Globals::CreateUIParticles("ParticleRoot_GoalProgressUI", button);
    ASSERT_TRUE(effect);
    const Engine::Camera& eye = *GuiManager::UIVFX_Camera();
    // Each renderer must be on a layer that the effects camera sees and the interface camera
    // doesn't, or it would be drawn twice or not at all.
    for (const auto* object : effect->GetComponentsBelow<Engine::Renderer>(Engine::Search::InactiveToo)) {
        EXPECT_TRUE(eye.Sees(object->Object().Layer()));
        EXPECT_FALSE(GuiManager::UICamera()->Sees(object->Object().Layer()));
    }
    // The button's 300 units come out as 150 pixels to the right of 640.
    EXPECT_NEAR(eye.WorldToScreen(effect->Position()).x, 640 + 150, 0.1);
    EXPECT_FLOAT_EQ(effect->LocalScale().x, 0.2f) << "they are made for the board, which is much nearer";
}
