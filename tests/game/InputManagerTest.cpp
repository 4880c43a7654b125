#include "game/InputManager.h"

#include "engine/picking/Collider.h"
#include "game/IGameObjectInputListener.h"
#include "tests/foundation/GameTest.h"
#include "tests/game/Finger.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;

/// Writes down what it is told, but for the many frames of being held and hovered.
struct Listener : Engine::Component, IGameObjectInputListener {
    void On_GameObject_Tapped() override { heard.push_back("tapped"); }
    void On_GameObject_DoubleTapped() override { heard.push_back("double tapped"); }
    void On_GameObject_Held() override { ++framesHeld; }
    void On_GameObject_Released() override { heard.push_back("released"); }
    void On_GameObject_Hovered() override { ++framesHovered; }

    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
    int framesHeld = 0;
    int framesHovered = 0;
};

class InputManagerTest : public GameTest {
  protected:
    /// Ten units wide, its middle at a point of the world.
    static Listener& MakePlace(Engine::Vec2 middle) {
        Engine::SceneObject& object = Engine::SceneObject::Create("place");
        object.SetPosition(Engine::Vec3(middle));
        object.AddComponent<Engine::BoxCollider>().SetBox({}, {10, 4});
        return object.AddComponent<Listener>();
    }

    Finger finger{&InputManager::LateUpdate_WorldMap};
    Listener& place = MakePlace({0, 0});
    const Engine::Vec2 middle{500, 250};
};

TEST_F(InputManagerTest, TapsAreQuickAndStayWhereTheyBegan) {
    finger.Press(middle);
    finger.Release(middle + Engine::Vec2{16, 0});
    EXPECT_THAT(place.Take(), ElementsAre("released", "tapped"));
    finger.Frames(60);
    finger.Press(middle);
    finger.Release(middle + Engine::Vec2{17, 0});
    EXPECT_THAT(place.Take(), ElementsAre("released")) << "more than a tenth of an inch is a drag";
    finger.Frames(60);

    place.framesHeld = 0;
    finger.Tap(middle, 0.7f);
    EXPECT_THAT(place.Take(), ElementsAre("released")) << "too long for a tap";
    EXPECT_EQ(place.framesHeld, 42);
}

TEST_F(InputManagerTest, QuickTapsAreDoubleTaps) {
    finger.Tap(middle);
    finger.Frames(24);
    finger.Tap(middle);
    finger.Tap(middle);
    EXPECT_THAT(place.Take(),
                ElementsAre("released", "tapped", "released", "double tapped", "released", "double tapped"));
    finger.Frames(60);
    finger.Tap(middle);
    EXPECT_THAT(place.Take(), ElementsAre("released", "tapped"));
}

TEST_F(InputManagerTest, APressThatSlidesElsewhereIsNobodys) {
    Listener& other = MakePlace({0, 4});
    finger.Press(middle);
    finger.Move({500, 450});
    finger.Release({500, 450});
    EXPECT_TRUE(place.heard.empty());
    EXPECT_TRUE(other.heard.empty());
}

TEST_F(InputManagerTest, APlaceMayGoWhileItIsHeld) {
    finger.Press(middle);
    place.Object().Destroy();
    finger.Frames(2);
    finger.Release(middle);
    EXPECT_EQ(InputManager::GameObjectUnderCursor(), nullptr);
}

TEST_F(InputManagerTest, TwoFingersKeepTheLandBetweenThem) {
    // On empty land, so that the camera follows.
    place.Object().DestroyNow();
    finger.Press({400, 100});
    finger.Move({430, 100});
    finger.Press({530, 100}, 2);
    finger.Frames();
    const auto between = [&] { return finger.camera->ScreenToWorld({480, 100}).XY(); };
    const Engine::Vec2 land = between();
    for (int i = 1; i <= 20; ++i) {
        Engine::Input::Move(1, {430.0f - 5 * i, 100});
        finger.Move({530.0f + 5 * i, 100}, 2);
    }
    EXPECT_LT(finger.camera->Zoom(), 4);
    // The camera follows the zoom one frame later.
    finger.Frames();
    EXPECT_NEAR(between().x, land.x, 0.01f);
    EXPECT_NEAR(between().y, land.y, 0.01f);

    // One finger leaves and taps elsewhere, and the land doesn't jump to the other.
    const Engine::Vec2 camera = finger.camera->Position2D();
    finger.Release({330, 100}, 1);
    finger.Press({100, 400}, 1);
    finger.Release({100, 400}, 1);
    finger.Frames(3);
    EXPECT_EQ(finger.camera->Position2D(), camera);
    finger.Move({640, 100}, 2);
    EXPECT_LT(finger.camera->X(), camera.x) << "the other one goes on dragging";

    InputManager::IsZoomDisabled = true;
    Engine::Input::Scroll(3);
    const float zoom = finger.camera->Zoom();
    finger.Frames();
    EXPECT_EQ(finger.camera->Zoom(), zoom);
}

}  // namespace
}  // namespace Quorlan::Velmora
