#include "engine/input/Input.h"

#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using InputTest = EngineTest;

std::vector<TouchPhase> Phases() {
    std::vector<TouchPhase> phases;
    for (const Touch& touch : Input::Touches()) phases.push_back(touch.phase);
    return phases;
}

}  // namespace

TEST_F(InputTest, AnEndedTouchStaysForOneFrameHoweverQuickItWas) {
    Input::Press(5, {10, 20});
    Input::Release(5, {10, 20});
    Input::Press(5, {30, 30});
    const std::vector<std::vector<TouchPhase>> frames = {
        {TouchPhase::Began}, {TouchPhase::Ended}, {TouchPhase::Began}, {TouchPhase::Stationary}};
    for (const auto& expected : frames) {
        Input::BeginFrame();
        EXPECT_EQ(Phases(), expected);
    }
    Input::Move(5, {31, 30});
    Input::BeginFrame();
    EXPECT_EQ(Phases(), std::vector{TouchPhase::Moved});
    EXPECT_EQ(Input::PointerPosition(), Vec2(31, 30));
}

TEST_F(InputTest, TheMousePressesLikeAFinger) {
    Input::MovePointer({5, 5});
    Input::Press(Input::k_mouseTouch, {5, 5});
    Input::BeginFrame();
    EXPECT_TRUE(Input::Touches()[0].isMouse);
    EXPECT_TRUE(Input::WasPressed("MainAction") && Input::IsHeld("MainAction"));
    Input::Release(Input::k_mouseTouch, {5, 5});
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasReleased("MainAction"));
    EXPECT_FALSE(Input::IsHeld("MainAction"));
}

TEST_F(InputTest, WhereTheMouseLetsGoCountsAlthoughItMovesOn) {
    Input::Press(Input::k_mouseTouch, {5, 5});
    Input::BeginFrame();
    Input::Release(Input::k_mouseTouch, {40, 5});
    Input::MovePointer({90, 5});
    Input::BeginFrame();
    EXPECT_EQ(Input::PointerPosition(), Vec2(40, 5));
    Input::BeginFrame();
    EXPECT_EQ(Input::PointerPosition(), Vec2(90, 5));
}

TEST_F(InputTest, KeysScrollAndText) {
    Input::PressKey("Escape");
    Input::ReleaseKey("Escape");
    Input::Scroll(2);
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasPressed("Escape"));
    EXPECT_EQ(Input::Axis("MouseScrollWheel"), 0);
    Input::Type("ab");
    Input::BeginFrame();
    EXPECT_TRUE(Input::WasReleased("Escape"));
    EXPECT_FLOAT_EQ(Input::Axis("MouseScrollWheel"), 0.2f);
    EXPECT_EQ(Input::TypedText(), "ab");
}

TEST_F(InputTest, DotsPerInchAreNeverZero) {
    Input::SetScreen({800, 600}, 0);
    EXPECT_EQ(Input::DotsPerInch(), 160);
}
