/*
 * Checks idle movement, timed removal and waiting for a tween by running frames and reading the
 * object's transform, its tween count or a handle to it. A frame without a given length lasts a
 * sixtieth of a second, and the frame counts below are worked out from that.
 */
#include "fx/Component_AutoKillTimer.h"
#include "fx/Component_GameObjBaseAnimTween.h"
#include "fx/ValueTweenExtensions.h"
#include "start/GameTypes.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec3;
namespace Tweens = Engine::Tweens;

class IdleMotionTest : public GameTest {
  protected:
    IdleMotionTest() { RegisterGameTypes(); }

    static SceneObject& Make(const std::string& components) {
        Engine::Templates::LoadText(R"({"Thing": {"components": {)" + components + "}}}", "test");
        return *Engine::Templates::Create("Thing");
    }
};

TEST_F(IdleMotionTest, SwaysAboutItsPlaceUntilStoppedAndStartsAgainAfterTheDelay) {
    SceneObject& arrow = Make(R"("Component_GameObjBaseAnimTween": {
        "m_TweenPosX": 2, "m_TweenPosY": -1, "m_animTimePos": 1, "m_PosEase": "Linear",
        "m_randomAnimDelayMax": 0.5})");
    auto& idle = *arrow.GetComponent<Component_GameObjBaseAnimTween>();
    float farthest = 0;
    for (int i = 0; i < 240; ++i) {
        RunFrames();
        farthest = std::max(farthest, arrow.LocalPosition().x);
        // Both axes share one time and one ease, so x stays at -2 times y all along the way.
        EXPECT_FLOAT_EQ(arrow.LocalPosition().x, -2 * arrow.LocalPosition().y);
    }
    // At 2 units a second a frame covers about 0.033, so the sampled peak may miss the true one by
    // that much.
    EXPECT_NEAR(farthest, 2, 0.04f);

    idle.StopAnim();
    const Vec3 stopped = arrow.LocalPosition();
    // The bounds start from where the object was stopped and reach as far as the tween offsets, 2
    // to the right and 1 down.
    EXPECT_EQ(idle.GetMovementBounds(), UberBounds(stopped.x, stopped.x + 2, stopped.y - 1, stopped.y));
    EXPECT_EQ(Tweens::CountOn(arrow), 0);
    // The restart delay is at most 0.5 seconds, or 30 frames. StopAnim thus only interrupts the
    // movement, while DisableAnim below ends it for good.
    RunFrames(32);
    EXPECT_EQ(Tweens::CountOn(arrow), 1);
    idle.DisableAnim();
    RunFrames(60);
    EXPECT_EQ(Tweens::CountOn(arrow), 0);
}

TEST_F(IdleMotionTest, TurnsEvenlyWhenItTurnsForEver) {
    SceneObject& wheel = Make(R"("Component_GameObjBaseAnimTween": {
        "m_TweenRot": 360, "m_animTimeRot": 6, "m_RotLoop": "Loop", "m_RotEase": "InOutCubic"})");
    RunFrames(2);
    // 360 degrees in 6 seconds make 1 degree a frame, in spite of the cubic ease asked for. The
    // 302 frames in all end before a full turn, so no wrap spoils the difference.
    for (int i = 0; i < 300; ++i) {
        const float before = wheel.LocalEuler().z;
        RunFrames();
        EXPECT_NEAR(wheel.LocalEuler().z - before, 1, 0.01f);
    }
}

TEST_F(IdleMotionTest, AnObjectWithAKillTimerGoesWhenItsTimeIsUp) {
    SceneObject& sparks = SceneObject::Create("sparks");
    sparks.AddComponent<Component_AutoKillTimer>().Init(3);
    const Engine::Handle<SceneObject> handle = &sparks;
    // 2.9 seconds are short of the three; the next frames bring it to 3.2.
    RunFrames(29, 0.1f);
    EXPECT_TRUE(handle);
    RunFrames(3, 0.1f);
    EXPECT_FALSE(handle);
}

TEST_F(IdleMotionTest, WaitingForATweenTakesTheCallAtItsEnd) {
    SceneObject& object = SceneObject::Create("object");
    // This component serves only as an owner that can run the task.
    auto& component = object.AddComponent<Component_AutoKillTimer>();
    bool called = false;
    const Engine::TweenHandle tween =
        Tweens::StartValue(object, {.seconds = 1, .onDone = [&] { called = true; }});
    const Engine::TaskHandle task = component.StartTask("wait", ValueTweenExtensions::Wait(tween));
    RunFrames(55);
    EXPECT_TRUE(task.IsRunning());
    RunFrames(10);
    EXPECT_FALSE(task.IsRunning());
    // Wait puts its own callback in place of the tween's onDone, so the one given above is lost.
    EXPECT_FALSE(called);
}

}  // namespace Quorlan::Velmora
