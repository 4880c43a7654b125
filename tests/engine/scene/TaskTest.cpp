/*
 * Runs coroutines as tasks of a component and checks when they go on, what they wait for and what
 * ends them. StartTask runs a task up to its first wait, and the frames made by Step take it from
 * there. Stopping it, deactivating its object or an error ends it for good.
 */
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;

namespace {

class Worker : public Component {
  public:
    Task Count() {
        for (;;) {
            ++count;
            co_await NextFrame();
        }
    }
    Task Wait(float seconds) {
        co_await Seconds(seconds);
        done = true;
    }
    Task Outer() {
        // A task can wait for another one; an error inside also comes out here, as FailInside
        // shows.
        co_await Wait(0.1f);
        co_await Until([this] { return mayGoOn; });
        count = 100;
    }
    Task Fail() {
        co_await NextFrame();
        throw std::runtime_error("no bread");
    }
    Task FailInside() { co_await Fail(); }
    Task RemoveItself() {
        co_await NextFrame();
        Object().DestroyNow();
        co_await NextFrame();
        // Must not be reached: the worker is destroyed by then, and this would write to its
        // memory.
        ++count;
    }

    int count = 0;
    bool done = false;
    bool mayGoOn = false;
};

class TaskTest : public EngineTest {
  protected:
    Worker& worker = SceneObject::Create("worker").AddComponent<Worker>();
};

}  // namespace

TEST_F(TaskTest, TheFirstStepRunsAtOnceThenOneAFrame) {
    TaskHandle task = worker.StartTask("count", worker.Count());
    EXPECT_EQ(worker.count, 1);
    Step(3);
    // One count from StartTask itself and three from the frames.
    EXPECT_EQ(worker.count, 4);
    task.Stop();
    Step();
    EXPECT_EQ(worker.count, 4);
}

TEST_F(TaskTest, WaitsForGameTimeConditionsAndOtherTasks) {
    worker.StartTask("outer", worker.Outer());
    // At scale 0 no game time passes, so 60 frames don't bring the 0.1 second wait any closer.
    Time::SetScale(0);
    Step(60);
    EXPECT_FALSE(worker.done);
    Time::SetScale(1);
    // 5 frames of 0.02 seconds make up the 0.1 second wait.
    Step(5, 0.02f);
    EXPECT_TRUE(worker.done);
    Step(5);
    // The wait is over, but Outer is still held by its condition.
    EXPECT_EQ(worker.count, 0);
    worker.mayGoOn = true;
    Step();
    EXPECT_EQ(worker.count, 100);
}

TEST_F(TaskTest, DeactivatingTheObjectEndsItForGood) {
    const TaskHandle task = worker.StartTask("count", worker.Count());
    worker.Object().SetActive(false);
    // Activating the object again doesn't bring the task back; the count stays at the 1 from its
    // first step.
    worker.Object().SetActive(true);
    Step(3);
    EXPECT_EQ(worker.count, 1);
    EXPECT_FALSE(task.IsRunning());
}

TEST_F(TaskTest, ErrorsNameTheTask) {
    worker.StartTask("baking", worker.FailInside());
    Step(2);
    // The error arose in the inner Fail, but it is reported under the name given to StartTask.
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre("The task \"baking\" ended with an error: no bread"));
}

TEST_F(TaskTest, MayRemoveItsOwnObject) {
    worker.StartTask("farewell", worker.RemoveItself());
    Step(3);
    EXPECT_EQ(World::ObjectCount(), 0u);
}

TEST_F(TaskTest, DelayedCallsEndWithTheirObject) {
    int calls = 0;
    worker.CallAfter(0.05f, [&] { ++calls; });
    Step(5);
    EXPECT_EQ(calls, 1);
    worker.CallAfter(0.05f, [&] { ++calls; });
    // The second call is still pending here and is dropped with the object.
    worker.Object().Destroy();
    Step(5);
    EXPECT_EQ(calls, 1);
}
