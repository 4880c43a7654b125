/*
 * Checks scenery that reacts to movement: a snow globe that is shaken, layers that shift with the
 * camera, and a layer tilted by the mouse. Each test builds its objects from template text, moves
 * the globe, the camera or the pointer, runs frames and compares positions. The camera belongs to
 * the fixture and starts at the origin, so the expected offsets follow directly from where a test
 * puts it.
 */
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "fx/Accelerometer.h"
#include "fx/AccelerometerParallaxLayer.h"
#include "fx/ParallaxLayer.h"
#include "fx/SnowGlobeSnowParticle.h"
#include "fx/SnowGlobeSnowSystem.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

namespace {

using Engine::ComponentType;
using Engine::SceneObject;
using testing::ElementsAre;

class SceneryTest : public GameTest {
  protected:
    SceneryTest() {
        ComponentType::Register<ParallaxLayer>("ParallaxLayer");
        ComponentType::Register<AccelerometerParallaxLayer>("AccelerometerParallaxLayer");
        ComponentType::Register<SnowGlobeSnowSystem>("SnowGlobeSnowSystem");
        ComponentType::Register<SnowGlobeSnowParticle>("SnowGlobeSnowParticle");
        m_camera.AddComponent<Engine::Camera>();
        Engine::Input::SetScreen({1000, 500}, 0);
    }

    static SceneObject& Make(const std::string& text) {
        static int s_made = 0;
        // Each call gets a name of its own, so one test can load several templates without
        // replacing an earlier one.
        const std::string name = "Made " + std::to_string(++s_made);
        Engine::Templates::LoadText("{\"" + name + "\": " + text + "}", "test");
        return *Engine::Templates::Create(name);
    }

    // Initialised before the constructor's body runs, which adds the camera component to it.
    SceneObject& m_camera = SceneObject::Create("camera");
};

}  // namespace

TEST_F(SceneryTest, AGlobeIsShakenByTwoMovingFramesAndNeverTwiceInARow) {
    SceneObject& globe = Make(R"({
        "components": {"SnowGlobeSnowSystem": {"m_sideMarker_left": "L", "m_sideMarker_right": "R"}},
        "children": {"L": {"position": [-0.5, 0]}, "R": {"position": [0.5, 0]},
                     "Flake": {"components": {"SnowGlobeSnowParticle": {}}}}})");
    // Lets the globe take its starting place, so that the first move is measured from there.
    Step();
    const auto* snow = globe.GetComponent<SnowGlobeSnowSystem>();
    const SceneObject* flake = globe.FindByPath("Flake");
    std::string shaken;
    const auto move = [&](float way, int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            globe.SetPosition(globe.Position() + Engine::Vec3(way, way));
            Step();
            shaken += snow->WasShaken ? 'x' : '.';
            EXPECT_LT(flake->LocalPosition().XY().Length(), 0.5f) << "snow stays in its globe";
        }
    };
    move(0.019f, 4);
    move(0.025f, 5);
    // Four frames at 0.019 are too slow to count. Of the five at 0.025 the first only prepares,
    // the second shakes, the third is barred because a shake came just before, the fourth shakes
    // again and the fifth is barred.
    EXPECT_EQ(shaken, ".....x.x.");
    // At rest only the check inside move matters: the falling flake must stay within 0.5, half the
    // distance between the markers.
    move(0, 500);
}

TEST_F(SceneryTest, LayersFollowTheCameraAndComeRoundAgain) {
    SceneObject& front = Make(R"({"children": {"Origin": {}, "Layer": {"components": {"ParallaxLayer": {
        "m_cameraOriginPoint": "../Origin", "m_parallaxType": "Foreground", "m_movementFactor": 0.5, "m_lockY": true}}}}})");
    SceneObject& clouds = Make(R"({"children": {"Origin": {}, "Layer": {
        "components": {"ParallaxLayer": {"m_cameraOriginPoint": "../Origin", "m_wrapX": true}},
        "children": {"First": {"position": [0, 0]}, "Last": {"position": [20, 0]}}}}})");
    // It has no origin point. One error with its name is expected, and none from the two layers
    // above.
    Make(R"({"components": {"ParallaxLayer": {}}})").SetName("Lost");
    Step();
    EXPECT_THAT(TakeErrors(), ElementsAre("Parallax Layer's Origin Point is not set. (Lost)"));

    m_camera.SetPosition({2, 7});
    Step();
    // A foreground layer moves against the camera: 2 * 0.5 to the left. The camera's 7 upwards has
    // no effect because y is locked.
    EXPECT_EQ(front.FindByPath("Layer")->LocalPosition().XY(), Engine::Vec2(-1, 0));

    // The box around both is 32 wide; the first has fallen 40 behind its left edge.
    m_camera.SetPosition({56, 0});
    Step();
    // One width of 32 would leave it 8 short of the edge, so it has to move on by two.
    EXPECT_EQ(clouds.FindByPath("Layer/First")->Position().x, 64);
}

TEST_F(SceneryTest, TheMouseTiltsASceneThatRests) {
    SceneObject::Create("device").AddComponent<Accelerometer>();
    SceneObject& layer =
        Make(R"({"components": {"AccelerometerParallaxLayer": {"m_acclerometerSensitivity": 3}}})");
    Engine::Input::MovePointer({500, 250});
    // Holding the pointer at the middle of the screen first sets the level from which tilt is
    // measured.
    RunFrames(40);
    Engine::Input::MovePointer({1000, 250});
    RunFrames(20);
    EXPECT_NEAR(layer.LocalPosition().x, 0.33f * 3, 0.001f) << "no farther than a third of gravity";

    m_camera.SetPosition({1, 0});
    RunFrames(1);
    // Moving the camera makes the present tilt the new level. The layer goes back gradually,
    // keeping 0.7 of its offset in a frame, though the pointer is still at the edge.
    EXPECT_NEAR(layer.LocalPosition().x, 0.33f * 3 * 0.7f, 0.001f);
    RunFrames(50);
    EXPECT_NEAR(layer.LocalPosition().x, 0, 0.001f) << "how it is held now is the new level";
}

}  // namespace Quorlan::Velmora
