#include "game/CameraManager.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_Camera.h"
#include "tests/foundation/GameTest.h"
#include "tests/game/Finger.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Vec2;

class CameraManagerTest : public GameTest {
  protected:
    Finger finger{&InputManager::LateUpdate_WorldMap};
    CameraManager& camera = *finger.camera;
};

TEST_F(CameraManagerTest, FollowsAFingerThatMeansItAndCoasts) {
    finger.Press({500, 250});
    finger.Move({523, 250});
    EXPECT_EQ(camera.State, CameraStateID::PreDragBuffer);
    finger.Move({524, 250});
    EXPECT_EQ(camera.State, CameraStateID::Drag) << "from 0.15 inches on";
    for (int x = 534; x <= 604; x += 10) finger.Move({static_cast<float>(x), 250});
    // 80 pixels, at 50 to the unit: the land stays under the finger.
    EXPECT_NEAR(camera.X(), -1.6f, 1e-4f);

    camera.residualDragTime = 0.5f;
    finger.Release({604, 250});
    float before = camera.X();
    float lastStep = 1;
    for (int i = 0; i < 20; ++i) {
        finger.Frames();
        const float step = before - camera.X();
        EXPECT_LE(step, lastStep);
        before = camera.X();
        lastStep = step;
    }
    EXPECT_LT(camera.X(), -2);
    finger.Frames(20);
    EXPECT_EQ(camera.State, CameraStateID::Idle);

    camera.isLocked = true;
    const Vec2 place = camera.Position2D();
    finger.Press({500, 250});
    finger.Move({700, 250});
    finger.Release({700, 250});
    finger.Frames(5);
    EXPECT_EQ(camera.Position2D(), place);
}

TEST_F(CameraManagerTest, ANarrowerWindowSeesAsMuchFromSideToSide) {
    Engine::Templates::LoadText(R"({"Wide": {"components": {"Camera": {"size": 3, "narrowest": 1.5}}}})",
                                "w");
    const auto& eye = *Engine::Templates::Create("Wide")->GetComponent<Engine::Camera>();
    for (const Vec2 window : {Vec2{900, 600}, Vec2{600, 600}, Vec2{600, 1200}}) {
        Engine::Input::SetScreen(window, 160);
        EXPECT_NEAR(eye.WorldRect().width, 9, 1e-4f) << window.x << " x " << window.y;
        EXPECT_NEAR(eye.WorldRect().height, 9 * window.y / window.x, 1e-4f);
    }
    Engine::Input::SetScreen({1800, 600}, 160);
    EXPECT_NEAR(eye.WorldRect().height, 6, 1e-4f);
    EXPECT_EQ(eye.Size(), 3) << "what is saved fits every window";
}

TEST_F(CameraManagerTest, ZoomsWithinItsLimits) {
    Engine::Input::Scroll(1);
    finger.Frames();
    EXPECT_NEAR(camera.Zoom(), 4.4f, 1e-4f);
    for (const int notches : {1, -1}) {
        for (int i = 0; i < 40; ++i) {
            Engine::Input::Scroll(static_cast<float>(notches));
            finger.Frames();
        }
        EXPECT_EQ(camera.Zoom(), notches > 0 ? camera.zoomMin : camera.zoomMax);
    }
}

TEST_F(CameraManagerTest, SpringsBackIntoItsBoundsAndEndsTheGlideThatLedOut) {
    camera.bounds = {{}, {5, 5, 5}};
    camera.Object().SetPosition({8, 0, -10});
    finger.Frames();
    EXPECT_NEAR(camera.X(), 5 + 3 * 0.67f, 1e-4f);
    finger.Frames();
    EXPECT_NEAR(camera.X(), 5 + 3 * 0.67f * 0.67f, 1e-4f);

    int arrivals = 0;
    camera.SwoopTo(
        -40, 0, [&] { ++arrivals; }, 0.2f);
    finger.Frames(200);
    EXPECT_EQ(camera.State, CameraStateID::Idle);
    EXPECT_NEAR(camera.X(), -5, 0.01f);
    EXPECT_EQ(arrivals, 1) << "whoever waits for the camera must not wait for ever";
}

TEST_F(CameraManagerTest, GlidesWithoutOvershooting) {
    int arrivals = 0;
    camera.SwoopTo(
        30, 10, [&] { ++arrivals; }, 0.9f);
    for (int i = 0; i < 20; ++i) {
        finger.Frames(1, 0.1f);
        EXPECT_LE(camera.X(), 30);
    }
    EXPECT_EQ(camera.Position2D(), Vec2(30, 10));
    EXPECT_EQ(arrivals, 1);

    // With the lower half of the screen covered, the place shows in the upper half.
    camera.SwoopTo(0, 0, 0, 0, 250, 0);
    finger.Frames(200);
    EXPECT_NEAR(finger.PixelOf({0, 0}).y, 375, 1);
}

TEST_F(CameraManagerTest, ShakesLeaveItWhereItWas) {
    for (void (*shake)() :
         {+[] { Tween::ShakeCamera(2); }, +[] { Tween::ShakeCamera_VerticalImpact(0.1f); }}) {
        shake();
        float farthest = 0;
        for (int i = 0; i < 70; ++i) {
            finger.Frames();
            farthest = std::max(farthest, camera.Position2D().Length());
        }
        EXPECT_GT(farthest, 0.05f);
        EXPECT_LE(farthest, 0.1f * 1.5f);
        EXPECT_NEAR(camera.Position2D().Length(), 0, 1e-4f);
    }

    // The player can go on panning meanwhile.
    Tween::ShakeCamera_Defeated();
    finger.Press({500, 250});
    finger.Move({550, 250});
    for (int x = 560; x <= 800; x += 10) finger.Move({static_cast<float>(x), 250});
    EXPECT_NEAR(camera.X(), -5, 0.15f);
}

TEST_F(CameraManagerTest, TheWorldShakesButTheInterfaceDarkensToo) {
    Engine::SceneObject& interface = Engine::SceneObject::Create("Interface Camera");
    auto& interfaceCamera = interface.AddComponent<Engine::Camera>();
    interfaceCamera.SetDepth(10);
    interfaceCamera.SetCullingMask(1u << 5);
    Tween::ShakeCamera(2);
    Tween::FadeCameraOut(1);
    finger.Frames();
    EXPECT_EQ(interface.Position(), Engine::Vec3());
    EXPECT_GT(camera.Position2D().Length(), 0);
    const Engine::SceneObject* dark = Engine::World::FindObject("CameraFade");
    ASSERT_TRUE(dark);
    EXPECT_TRUE(interfaceCamera.Sees(dark->Layer()));
}

TEST_F(CameraManagerTest, ComesBackFromItsRecord) {
    camera.Object().SetPosition({3, 4, -10});
    camera.SetZoom(7);
    const SaveData_Camera record = camera.GetSaveDataObject();
    camera.Object().SetPosition({0, 0, -10});
    camera.SetZoom(5);
    camera.InitFromSaveData(record);
    EXPECT_EQ(camera.Position(), Engine::Vec3(3, 4, -10));
    EXPECT_EQ(camera.Zoom(), 7);

    // A scene is saved as soon as it opens, before the end of the frame brings the camera to its place.
    camera.CenterAt(20, 30);
    EXPECT_EQ(camera.GetSaveDataObject().m_position, Engine::Vec3(20, 30, -10));
    camera.LateUpdate_Custom();
    EXPECT_EQ(camera.GetSaveDataObject().m_position, camera.Position());
    camera.InitFromSaveData(record);

    // One that looks at nothing is worse than none.
    camera.InitFromSaveData({{NAN, 4, -10}, 7});
    camera.InitFromSaveData({{3, 4, -10}, 0});
    EXPECT_EQ(camera.Position(), Engine::Vec3(3, 4, -10));
    EXPECT_EQ(camera.Zoom(), 7);
}

}  // namespace
}  // namespace Quorlan::Velmora
