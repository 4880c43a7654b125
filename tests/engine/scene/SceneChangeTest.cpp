/*
 * Changes scenes and checks what happens to the old and new objects, in which order, and what is
 * left behind. The fixture writes small scene files into a folder of its own and makes it the root
 * for resources; GoTo then requests a scene and runs the frame that carries out the change.
 * Visitor logs its hooks into s_sceneCalls, where the reset of scene state is logged too, so the
 * two can be compared in one list. Busy leaves unfinished work for the leak test.
 */
#include "engine/drive/Frame.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/tween/Tweens.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/MemoryInUse.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> s_sceneCalls;

// Registered like any other scene state, so that the moment of the reset shows up among the hooks.
// It stands below s_sceneCalls, which it writes to and which therefore has to be constructed
// first.
const StaticState::Registration s_resetTheScenesState(StaticState::Lifetime::Scene, "the scene's state",
                                                      [] { s_sceneCalls.push_back("the state is reset"); });

/// Tells when it comes and goes, and what the platform says.
class Visitor : public Component {
  public:
    void OnCreate() override { Say("comes"); }
    void OnStart() override { Say("starts"); }
    void OnDisable() override { Say("is disabled"); }
    void OnDestroy() override { Say("goes"); }
    void OnSceneLoaded() override { Say("hears of the scene"); }
    void OnPause(bool paused) override { Say(paused ? "pauses" : "resumes"); }
    void OnQuit() override { Say("quits"); }

  private:
    void Say(const std::string& call) { s_sceneCalls.push_back(Object().Name() + " " + call); }
};

/// What a busy scene does: it makes objects, runs tasks and tweens, and leaves all of it unfinished.
class Busy : public Component {
  public:
    void OnStart() override {
        StartTask("forever", Forever());
        Tweens::Start(Object(), {.kind = TweenKind::MoveBy, .seconds = 9, .loop = TweenLoop::PingPong});
        CallAfter(100, [] {});
        for (int i = 0; i < 20; ++i) Templates::CreateChild("Thing", Object());
    }
    // Never returns by itself, so it only ends if the engine ends it along with its object.
    Task Forever() {
        for (;;) co_await Seconds(0.01f);
    }
};

class SceneChangeTest : public EngineTest {
  protected:
    SceneChangeTest() {
        s_sceneCalls.clear();
        ComponentType::Register<Visitor>("Visitor");
        ComponentType::Register<Busy>("Busy");
        Templates::LoadText(R"({"Thing": {"components": {"Visitor": {}}, "children": {"Part": {}}}})",
                            "t.json");
        folder.Write("scenes/Day.json", R"({"sun": {"components": {"Visitor": {}}},
            "bird": {"children": {"wing": {"components": {"Visitor": {}}}}}})");
        folder.Write("scenes/Work.json", R"({"worker": {"components": {"Busy": {}}}})");
        // Cut off in the middle, so the file exists but can't be parsed.
        folder.Write("scenes/Torn.json", R"({"sun": )");
        Resources::SetRoot(folder.Path());
    }
    static void GoTo(const std::string& scene) {
        // The request only notes the scene; the change itself happens in the frame below.
        EXPECT_TRUE(World::RequestScene(scene));
        RunFrame(1 / 60.0f);
    }
    static std::vector<std::string> TakeCalls() { return std::exchange(s_sceneCalls, {}); }

    TestFolder folder;
};

}  // namespace

TEST_F(SceneChangeTest, TheOldGoesThenAllOfTheNewComesThenItIsToldThenItStarts) {
    SceneObject::Create("old").AddComponent<Visitor>();
    SceneObject& guest = SceneObject::Create("guest");
    guest.AddComponent<Visitor>();
    guest.SurviveSceneChanges();
    // Gets the first start calls over with, so that they don't mix with those of the change.
    Step();
    TakeCalls();
    GoTo("Day");
    // The guest survives, so it neither goes nor comes again, but it hears of the new scene like
    // the others. The new objects don't start until the next frame.
    EXPECT_THAT(TakeCalls(),
                ElementsAre("old is disabled", "old goes", "the state is reset", "sun comes", "wing comes",
                            "guest hears of the scene", "sun hears of the scene", "wing hears of the scene"));
    EXPECT_EQ(World::SceneName(), "Day");
    Step();
    EXPECT_THAT(TakeCalls(), ElementsAre("sun starts", "wing starts"));
}

TEST_F(SceneChangeTest, AMissingOrBrokenSceneIsNamed) {
    EXPECT_FALSE(World::RequestScene("Night"));
    EXPECT_FALSE(World::RequestScene("../scenes/Day")) << "a name is looked up, never joined to a path";
    EXPECT_THAT(DeveloperErrors::Take(),
                ElementsAre("There is no scene \"Night\".", "There is no scene \"../scenes/Day\"."));
    // The request succeeds because the file is there; the error only comes up when it is read.
    GoTo("Torn");
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre(testing::HasSubstr("scenes/Torn.json: ")));
}

TEST_F(SceneChangeTest, ThePlatformsCallsReachWhatIsActive) {
    SceneObject& object = SceneObject::Create("active");
    SceneObject::Create("child", &object).AddComponent<Visitor>();
    SceneObject& sleeper = SceneObject::Create("sleeper");
    sleeper.AddComponent<Visitor>();
    sleeper.SetActive(false);
    SceneObject::Create("disabled").AddComponent<Visitor>().SetEnabled(false);
    TakeCalls();
    // Four calls but two changes: repeating the present state tells the components nothing. The
    // sleeper and the disabled component hear nothing at all.
    for (const bool paused : {true, true, false, false}) World::Pause(paused);
    World::Quit();
    EXPECT_THAT(TakeCalls(), ElementsAre("child pauses", "child resumes", "child quits"));
}

TEST_F(SceneChangeTest, AThousandChangesLeakNothing) {
    const auto change = [this](int times) {
        for (int i = 0; i < times; ++i) {
            // Even rounds go to "Work" and odd ones to "Day". Both counts below are even, so each
            // run ends in "Day" and the object counts can be compared.
            GoTo(i % 2 ? "Day" : "Work");
            // The new objects start in this second frame; without it Busy would never begin its
            // tasks and tweens.
            RunFrame(1 / 60.0f);
        }
        TakeCalls();
        // Gives back the log's own buffer, which would otherwise count as memory in use.
        s_sceneCalls.shrink_to_fit();
    };
    // A first run lets whatever is allocated once settle before the memory is measured.
    change(20);
    const std::size_t objects = World::ObjectCount();
    const std::size_t bytes = MemoryInUse();
    change(1000);
    EXPECT_EQ(World::ObjectCount(), objects);
    EXPECT_EQ(Tweens::Count(), 0);
    EXPECT_LT(MemoryInUse(), bytes + 10'000) << "ten bytes a change are a leak";
}
