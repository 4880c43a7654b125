#include "engine/tween/Tweens.h"

#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

class TweenTest : public EngineTest {
  protected:
    /// Frames of a tenth of a second.
    static void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            Time::Advance(0.1f);
            Tweens::StepAll();
        }
    }
    SceneObject& object = SceneObject::Create("object");
};

}  // namespace

TEST_F(TweenTest, GoesToItsTargetAndKeepsTheDepth) {
    object.SetLocalPosition({0, 0, 7});
    int done = 0;
    TweenSpec move{
        .kind = TweenKind::MoveTo, .seconds = 1, .amount = {10, 4}, .delay = 0.5f, .ease = Ease::Linear};
    move.onDone = [&] { ++done; };
    const TweenHandle handle = Tweens::Start(object, move);
    Run(10);
    EXPECT_NEAR(object.LocalPosition().x, 5, 1e-3);
    Run(5);
    EXPECT_EQ(object.LocalPosition(), Vec3(10, 4, 7));
    EXPECT_EQ(done, 1);
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_EQ(Tweens::Count(), 0);
}

TEST_F(TweenTest, PunchesOverPunchesDoNotDrift) {
    object.SetLocalScale({2, 1, 1});
    for (int i = 0; i < 20; ++i) {
        Tweens::Start(
            object,
            {.kind = TweenKind::PunchScale, .name = i % 3 ? "a" : "b", .seconds = 1.5f, .amount = {1, 1}});
        Run(2);
        EXPECT_EQ(Tweens::CountOn(object), 1);
        EXPECT_TRUE(Tweens::IsScaling(object));
    }
    Run(16);
    EXPECT_EQ(object.LocalScale(), Vec3(2, 1, 1));
}

TEST_F(TweenTest, LoopsAndPingPongs) {
    int legs = 0;
    TweenSpec swing{.kind = TweenKind::MoveBy,
                    .seconds = 1,
                    .amount = {10, 0},
                    .loop = TweenLoop::PingPong,
                    .ease = Ease::Linear};
    swing.onLeg = [&] { ++legs; };
    Tweens::Start(object, swing);
    Run(15);
    EXPECT_NEAR(object.LocalPosition().x, 5, 1e-3);
    Run(10);
    EXPECT_NEAR(object.LocalPosition().x, 5, 1e-3);
    EXPECT_EQ(legs, 2);
    Tweens::Start(object, {.kind = TweenKind::RotateBy,
                           .seconds = 1,
                           .amount = {360, 0},
                           .loop = TweenLoop::Loop,
                           .ease = Ease::Linear});
    Run(25);
    EXPECT_NEAR(object.LocalEuler().z, 180, 0.1);
}

TEST_F(TweenTest, StopsByNameKindOrAllAndRestoresWhatWasPunched) {
    Tweens::Start(object, {.kind = TweenKind::PunchPosition, .name = "hit", .amount = {3, 3}});
    Tweens::Start(object, {.kind = TweenKind::ScaleTo, .name = "grow", .amount = {3, 3}});
    Tweens::Start(object, {.kind = TweenKind::RotateBy, .name = "turn", .amount = {90, 0}});
    Run(2);
    Tweens::StopNamed(object, "hit", true);
    EXPECT_EQ(object.LocalPosition(), Vec3());
    EXPECT_EQ(Tweens::CountNamed(object, "hit"), 0);
    Tweens::StopKind(object, TweenKind::ScaleTo);
    EXPECT_FALSE(Tweens::IsScaling(object));
    EXPECT_EQ(Tweens::CountOn(object), 1);
    Tweens::StopAll(object);
    EXPECT_EQ(Tweens::CountOn(object), 0);
}

TEST_F(TweenTest, ValueTweensPauseAndEndWithTheirOwner) {
    float value = -1;
    TweenHandle handle = Tweens::StartValue(
        object, {.from = 10, .to = 20, .seconds = 1, .onStep = [&](float v) { value = v; }});
    Run(5);
    handle.Pause();
    Run(5);
    EXPECT_NEAR(value, 15, 1e-3);
    handle.Resume();
    object.DestroyNow();
    Run(5);
    EXPECT_NEAR(value, 15, 1e-3);
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(TweenTest, CurvesBeginAtZeroAndEndAtOne) {
    for (int i = 0; i <= static_cast<int>(Ease::Spring); ++i) {
        const Ease ease = static_cast<Ease>(i);
        EXPECT_NEAR(Apply(ease, 0), 0, 2e-3) << EnumNames(ease)[i];
        EXPECT_NEAR(Apply(ease, 1), 1, 1e-4) << EnumNames(ease)[i];
    }
    EXPECT_NEAR(Apply(Ease::OutQuad, 0.5f), 0.75f, 1e-5);
}
