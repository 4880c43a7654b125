/*
 * Throws from hooks, tween callbacks and task conditions and checks that the engine catches each
 * error, reports it by name and carries on with its other calls. Fragile does the work for the
 * hooks: the object named "broken" throws in the hook that s_failingHook names, and the one named
 * "sound" logs what reaches it. DeveloperErrors::Take also empties the list, so each check sees
 * only what came since the last one.
 */
#include <stdexcept>

#include "engine/core/StaticState.h"
#include "engine/tween/Tweens.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Set this before the objects are made, since OnCreate and OnEnable may already run inside
// AddComponent.
std::string s_failingHook;
std::vector<std::string> s_failingCalls;

/// Fails in the one hook that the test names. The other hooks are written down when the second one gets them.
class Fragile : public Component {
  public:
    void OnCreate() override { Hear("OnCreate"); }
    void OnEnable() override { Hear("OnEnable"); }
    void OnStart() override { Hear("OnStart"); }
    void OnUpdate() override { Hear("OnUpdate"); }
    void OnLateUpdate() override { Hear("OnLateUpdate"); }
    void OnPause(bool /*paused*/) override { Hear("OnPause"); }
    void OnQuit() override { Hear("OnQuit"); }
    void OnDisable() override { Hear("OnDisable"); }
    void OnDestroy() override { Hear("OnDestroy"); }

  private:
    void Hear(const std::string& hook) {
        if (Object().Name() == "sound") s_failingCalls.push_back(hook);
        if (Object().Name() == "broken" && hook == s_failingHook)
            throw std::runtime_error("a key is missing");
    }
};

class FailingCallsTest : public EngineTest {
  protected:
    FailingCallsTest() {
        ComponentType::Register<Fragile>("Fragile");
        // The log is a global and outlives a single test.
        s_failingCalls.clear();
    }
};

}  // namespace

TEST_F(FailingCallsTest, WhoeverStandsBehindABrokenHookStillGetsAllCalls) {
    for (const char* hook : {"OnCreate", "OnEnable", "OnStart", "OnUpdate", "OnLateUpdate", "OnPause",
                             "OnQuit", "OnDisable", "OnDestroy"}) {
        s_failingHook = hook;
        s_failingCalls.clear();
        SceneObject& parent = SceneObject::Create("parent");
        // The broken one is made first, so that it stands ahead of its sibling and its error could
        // cut the sibling off.
        SceneObject::Create("broken", &parent).AddComponent<Fragile>();
        SceneObject::Create("sound", &parent).AddComponent<Fragile>();
        Step();
        World::Pause(true);
        World::Quit();
        parent.DestroyNow();
        // Takes the pause back so that the next round's Pause(true) is a change again. It comes
        // after the destruction, so no second OnPause gets into the log.
        World::Pause(false);
        Step();
        EXPECT_THAT(s_failingCalls, ElementsAre("OnCreate", "OnEnable", "OnStart", "OnUpdate", "OnLateUpdate",
                                                "OnPause", "OnQuit", "OnDisable", "OnDestroy"));
        EXPECT_THAT(DeveloperErrors::Take(),
                    ElementsAre(hook + std::string(" of Fragile on \"broken\" ended with an error: "
                                                   "a key is missing")));
    }
}

TEST_F(FailingCallsTest, WhatFailsInEachFrameIsToldOnceInAScene) {
    s_failingHook = "OnUpdate";
    SceneObject::Create("broken").AddComponent<Fragile>();
    Step(3);
    // Three frames failed in the same way, yet there is one message.
    EXPECT_EQ(DeveloperErrors::Take().size(), 1u);
    Step(3);
    EXPECT_EQ(DeveloperErrors::Take().size(), 0u) << "it was read already";
    // The note of what was already told belongs to the scene, so after this reset the same error
    // is reported anew.
    StaticState::Reset(StaticState::Lifetime::Scene);
    Step();
    EXPECT_EQ(DeveloperErrors::Take().size(), 1u);
}

TEST_F(FailingCallsTest, ATweensAndATasksOwnCodeMayFail) {
    SceneObject& object = SceneObject::Create("object");
    const auto fail = [] { throw std::runtime_error("no such sound"); };
    int ended = 0;
    // With zero seconds both tweens are over in the first StepAll. The first one throws in onLeg,
    // and its onDone must still run for the count to reach 2.
    Tweens::Start(object, {.name = "hop", .seconds = 0, .onLeg = fail, .onDone = [&ended] { ++ended; }});
    Tweens::Start(object, {.kind = TweenKind::ScaleTo, .seconds = 0, .onDone = [&ended] { ++ended; }});
    Time::Advance(0.1f);
    Tweens::StepAll();
    EXPECT_EQ(ended, 2);
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre("The tween \"hop\" ended with an error: no such sound"));

    // The condition is a by-value parameter because parameters are kept in the coroutine's frame;
    // captures would sit in the lambda, a temporary that is gone after this statement. The comma
    // gives the condition a bool result although fail returns nothing.
    const TaskHandle task = object.AddComponent<Fragile>().StartTask(
        "wait", [](auto condition) -> Task { co_await Until(condition); }([fail] { return fail(), true; }));
    Step(2);
    EXPECT_FALSE(task.IsRunning());
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre("The task \"wait\" ended with an error: no such sound"));
}
