#include "engine/drive/Frame.h"

#include <nlohmann/json.hpp>

#include "engine/drive/SceneDump.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LayoutPart.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> s_steps;

/// Has something to do in each part of a frame.
class Clerk : public LayoutPart {
  public:
    void OnStart() override {
        s_steps.push_back("start");
        StartTask("filing", Filing());
        Tweens::StartValue(Object(), {.seconds = 1, .onStep = [](float) { s_steps.push_back("tween"); }});
    }
    void OnUpdate() override { s_steps.push_back("update"); }
    Task Filing() {
        for (;;) {
            co_await NextFrame();
            s_steps.push_back("task");
        }
    }
    void OnLateUpdate() override { s_steps.push_back("late update"); }
    bool Layout() override {
        s_steps.push_back("layout");
        return false;
    }
    void OnDestroy() override { s_steps.push_back("removal"); }
};

/// Goes where chance sends it, and leaves others behind.
class Wanderer : public Component {
  public:
    void OnStart() override { StartTask("wandering", Wander()); }
    Task Wander() {
        for (;;) {
            const Vec2 step{float(Random::Unit()) - 0.5f, float(Random::Unit()) - 0.5f};
            const TweenHandle tween = Tweens::Start(
                Object(),
                {.kind = TweenKind::MoveBy, .seconds = 0.2f * float(Random::Unit()), .amount = step});
            co_await Finished(tween);
            if (Random::Int(0, 3) == 0) SceneObject::Create("track").SetPosition(Object().Position());
        }
    }
};

class FrameTest : public WidgetTest {};

}  // namespace

TEST_F(FrameTest, HasTheSameOrderEachTime) {
    SceneObject& bell = SceneObject::Create("bell", root);
    bell.AddComponent<Widget>().SetSize({100, 100});
    bell.AddComponent<Button>().onClick.Add([] { s_steps.push_back("interface"); });
    RunFrame(1 / 60.0f);
    Input::Press(1, Pixel({0, 0}));
    RunFrame(1 / 60.0f);

    SceneObject& office = SceneObject::Create("office");
    office.AddComponent<Clerk>();
    s_steps.clear();
    Input::Release(1, Pixel({0, 0}));
    RunFrame(1 / 60.0f);
    // The task's first step was its start.
    EXPECT_THAT(std::exchange(s_steps, {}),
                ElementsAre("interface", "start", "update", "tween", "late update", "layout"));
    office.Destroy();
    RunFrame(1 / 60.0f);
    EXPECT_THAT(s_steps, ElementsAre("update", "task", "tween", "late update", "layout", "removal"));
}

TEST_F(FrameTest, TheSameSeedIsTheSameRun) {
    const auto run = [](int seed) {
        World::Clear();
        Time::Reset();
        Random::Seed(static_cast<std::uint64_t>(seed));
        for (int i = 0; i < 10; ++i) SceneObject::Create("wanderer").AddComponent<Wanderer>();
        for (int i = 0; i < 300; ++i) RunFrame(1 / 60.0f);
        return DumpScene().dump();
    };
    const std::string first = run(7);
    EXPECT_EQ(first, run(7));
    EXPECT_NE(first, run(8));
}
