#include "devtools/ConsoleClass.h"
#include "engine/core/Time.h"
#include "tests/devtools/ConsoleTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;

/// Tells what was called, and with what.
class Bench : public Engine::Component {
  public:
    static inline std::string called;

    void Count(int a) { called = "int " + std::to_string(a); }
    void Name(std::string a) { called = "name " + a; }
    void Name(std::string a, int b) { called = "name " + a + " " + std::to_string(b); }
    void Place(Engine::Vec2 at, float c, bool on) {
        called = ConsoleValues::Text(at) + " " + ConsoleValues::Text(c) + " " + ConsoleValues::Text(on);
    }
    int Twice(int a) { return 2 * a; }
    void Fail() { throw std::runtime_error("broken"); }

    Engine::Color paint;
    float weight = 1;
};

class ConsoleLinesTest : public ConsoleTest {
  protected:
    ConsoleLinesTest() {
        Load("Level_Start_1");
        ConsoleClass& console = ConsoleClass::Add<Bench>();
        console.Method("Count", &Bench::Count);
        console.Method("Name", static_cast<void (Bench::*)(std::string)>(&Bench::Name));
        console.Method("Name", static_cast<void (Bench::*)(std::string, int)>(&Bench::Name));
        console.Method("Place", &Bench::Place);
        console.Method("Twice", &Bench::Twice);
        console.Method("Fail", &Bench::Fail);
        console.Value("paint", &Bench::paint);
        console.Value("weight", &Bench::weight);
        bench = &Engine::SceneObject::Create("Work Bench").AddComponent<Bench>();
        Open();
    }
    /// The line's own output: the game may log meanwhile.
    static std::string OutputOf(const char* line) {
        const std::size_t before = Console().Output().size();
        Enter(line);
        std::string text;
        for (std::size_t i = before; i < Console().Output().size(); ++i) {
            if (!Console().Output()[i].starts_with("Log Output: ")) text += Console().Output()[i];
        }
        return text;
    }

    Bench* bench = nullptr;
};

TEST_F(ConsoleLinesTest, WordsChooseTheMethodAndBecomeItsArguments) {
    const std::pair<const char*, const char*> lines[] = {
        {"Work Bench.Bench.Count 5", "int 5"},
        {"Work Bench.Bench.count 6", "int 6"},
        {"Work Bench.Bench.Count five", "int 0"},
        {"Work Bench.Bench.Count", "int 0"},
        {"Work Bench.Bench.Name x", "name x"},
        {"Work Bench.Bench.Name x 3", "name x 3"},
        {"Work Bench.Bench.Name \"b c\" 2", "name b c 2"},
        {"Work Bench.Bench.Name \"no end of 1.5", "name no end of 1.5"},
        {"Work Bench.Bench.Place 1,2 0.5 TRUE", "(1, 2) 0.5 True"},
        {"Work Bench.Bench.Place 1,2,3 0.5 7", "(0, 0) 0.5 True"},
        {"Work Bench.Bench.Place 1,x 0.5 1", "(0, 0) 0 False"},
        {"Work Bench.Bench", ""},
        {"Work Bench.Other.Count 1", ""},
        {"Nobody.Bench.Count 1", ""},
        {"", ""},
    };
    for (const auto& [line, called] : lines) {
        Bench::called.clear();
        Enter(line);
        EXPECT_EQ(Bench::called, called) << line;
        EXPECT_EQ(Line(), "");
    }
}

TEST_F(ConsoleLinesTest, ValuesAreToldAndSet) {
    EXPECT_EQ(OutputOf("Print Work Bench.Bench.Twice 21"), "42");
    EXPECT_EQ(OutputOf("Work Bench.Bench.Twice 21"), "");
    EXPECT_EQ(OutputOf("Work Bench.Bench.weight"), "1");
    EXPECT_EQ(OutputOf("Work Bench.Bench.weight 2.5"), "");
    EXPECT_EQ(bench->weight, 2.5f);
    EXPECT_EQ(OutputOf("Work Bench.Bench.weight heavy"), "Failed to set variable of type float");
    Enter("Work Bench.Bench.paint 1,0.5,0,1");
    EXPECT_EQ(bench->paint, (Engine::Color{1, 0.5f, 0, 1}));
    EXPECT_EQ(OutputOf("print Main Camera.CameraManager.isLocked"), "True");
}

TEST_F(ConsoleLinesTest, AFailingCommandKeepsItsLine) {
    Enter("Work Bench.Bench.Fail");
    EXPECT_EQ(Line(), "Work Bench.Bench.Fail");
    EXPECT_THAT(Engine::DeveloperErrors::Take(), ElementsAre(testing::HasSubstr("broken")));
}

TEST_F(ConsoleLinesTest, SuggestionsLeadToACommand) {
    Type("work");
    PressKey("Tab");
    EXPECT_EQ(Line(), "Work Bench");
    Type(".b");
    PressKey("Tab");
    EXPECT_EQ(Line(), "Work Bench.Bench");
    Type(".");
    PressKey("Down");
    PressKey("Tab");
    EXPECT_EQ(Line(), "Work Bench.Bench.Name");
    PressKey("Escape");
    EXPECT_EQ(Game::GameState, GameStateID::InLevel);
    EXPECT_FALSE(Game::IsChangingScenes) << "Escape was the console's";
    PressKey("Return");

    Type("Work Bench.Bench.");
    PressKey("Right");
    PressKey("Tab");
    EXPECT_EQ(Line(), "Work Bench.Bench.weight") << "the second of the second list";
    PressKey("Return");
    PressKey("Up");
    PressKey("Up");
    EXPECT_EQ(Line(), "Work Bench.Bench.Name");
    PressKey("Up");
    PressKey("Down");
    PressKey("Down");
    EXPECT_EQ(Line(), "") << "behind the newest line";
}

TEST_F(ConsoleLinesTest, ItComesAndGoesThoughTimeStandsStill) {
    const auto height = [] {
        const auto* ground = Engine::World::FindObject("ConsoleBackground");
        return ground ? ground->LocalPosition().y : 0;
    };
    PressKey("Backquote");
    Run(30);
    EXPECT_FALSE(DeveloperConsole::IsShowing());
    EXPECT_EQ(Engine::World::FindObject("ConsoleBackground"), nullptr);

    Engine::Time::SetScale(0);
    DeveloperConsole::ShowConsoleButtonPressed = true;
    Run(30);
    PressKey("A");
    EXPECT_TRUE(DeveloperConsole::IsShowing()) << "the request is used up";
    EXPECT_EQ(height(), 360) << "all of it is in sight";
    for (int i = 0; i < 500; ++i) Console().PrintToConsole(std::to_string(i));
    EXPECT_EQ(Console().Output().size(), 200u);
    EXPECT_EQ(Console().Output().back(), "499");
}

}  // namespace
}  // namespace Quorlan::Velmora
