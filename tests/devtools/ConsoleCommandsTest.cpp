#include <cstdlib>

#include "board/Board.h"
#include "board/MasterObjectMover.h"
#include "devtools/DeveloperTools.h"
#include "economy/Currencies.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/devtools/ConsoleTest.h"
#include "tests/framework/analytics/AnalyticsServer.h"

namespace Quorlan::Velmora {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

class ConsoleCommandsTest : public ConsoleTest {
  protected:
    ~ConsoleCommandsTest() override { DeveloperTools::AreOn = Engine::DebugSwitches::k_isDebugBuild; }

    static int CountOf(const char* kind) {
        return DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Definitions.Item(kind));
    }
    static int CampGoalsDone(GoalChainID chain) {
        return static_cast<int>(std::ranges::count_if(GoalManager::AllGoals, [chain](const auto& goal) {
            return goal->LevelID == "Level_Home" && goal->ChainID == chain && goal->m_completed;
        }));
    }
    static DrawnObject& Select(const char* kind) {
        DrawnObject& object = *DrawnObject::DrawnObjectLists.Item(MatchObjectDefinition::Find(kind)).front();
        MasterObjectMover::Instance().TrySelectObject(object);
        return object;
    }
};

TEST_F(ConsoleCommandsTest, PursesTakeWhatIsTyped) {
    Start("Level_Start_2");
    Currencies::DEBUG_CheatCapTo(CurrencyID::Emblems, 100);
    Enter("Console.ConsoleCommands.SetCoins 500");
    EXPECT_EQ(Currencies::CurrencyCaps.Item(CurrencyID::Emblems), 500);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 500);
    Enter("/SetCapCoins 200");
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 200);
    Enter("/energy 2");
    Enter("/SetEnergySecsLeft -1");
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), 3) << "it came due at once";
}

TEST_F(ConsoleCommandsTest, ThingsComeInTheNumberThatIsAskedFor) {
    Start("Level_Start_2");
    Play(1);
    Enter("/heal 100");
    Enter("/DestroyAllObjects");
    Run(60);
    EXPECT_EQ(Board::Instance()->EmptyCells.size(), Board::Instance()->AllCells.size());
    Enter("Console.ConsoleCommands.SpawnObjectType Fruit_Tree_3 3");
    EXPECT_EQ(CountOf("Fruit_Tree_3"), 3);
    Enter("/spawn Fruit_Tree_3");
    EXPECT_EQ(CountOf("Fruit_Tree_3"), 4);

    Enter("/SpawnFromList Fruit_Tree_3,Fruit_Tree_2 2");
    EXPECT_THAT(Engine::DeveloperErrors::Take(), ElementsAre(HasSubstr("need to match in length")));
    Enter("/SpawnFromList Fruit_Tree_3,Fruit_Tree_2 2,many");
    EXPECT_THAT(Engine::DeveloperErrors::Take(), ElementsAre(HasSubstr("\"many\" is no number")));
    EXPECT_EQ(CountOf("Fruit_Tree_3"), 4);
}

TEST_F(ConsoleCommandsTest, AWinIsARealOneButNeverInTheCamp) {
    AnalyticsServer server;
    Engine::Files::WriteAtomically(Path("settings"), "{\"AnalyticsAddress\":\"" + server.Url() + "\"}");
    setenv("VELMORA_SETTINGS", Path("settings").c_str(), 1);
    Start("Level_Start_2");
    unsetenv("VELMORA_SETTINGS");
    ASSERT_TRUE(Board::Instance()->HasDeadCells());
    Enter("Console.ConsoleCommands.Win");
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Complete);
    EXPECT_FALSE(Board::Instance()->HasDeadCells());
    std::string end;
    for (int frame = 0; frame < 6000 && end.empty(); ++frame) {
        for (const std::string& event : server.Take()) {
            if (event.find("\"ev\":\"endgame\"") != std::string::npos) end = event;
        }
        Run(1);
        usleep(500);
    }
    EXPECT_THAT(end, AllOf(HasSubstr("\"type\":\"success\""), HasSubstr("\"level\":\"Level_Start_2\"")));

    Start("Level_Home");
    Enter("/Win");
    EXPECT_EQ(Game::CurrentLevel->State(), LevelStateID::Playing);

    Enter("/AddCampStars 2");
    const int done =
        CampGoalsDone(GoalChainID::A) + CampGoalsDone(GoalChainID::B) + CampGoalsDone(GoalChainID::C);
    EXPECT_EQ(done, 2);
    const int doneInB = CampGoalsDone(GoalChainID::B);
    Enter("/AddCampStars_ForChain B 1");
    EXPECT_EQ(CampGoalsDone(GoalChainID::B), doneInB + 1);
    Enter("/AddCampStars_ForChain b 1");
    EXPECT_EQ(CampGoalsDone(GoalChainID::B), doneInB + 1);
    EXPECT_THAT(Engine::DeveloperErrors::Take(), ElementsAre(HasSubstr("should be A or B or C")));
}

TEST_F(ConsoleCommandsTest, NothingIsSoldByAKeyUnlessADeveloperMeansIt) {
    Start("Level_Start_1");
    const DrawnObject& writtenOver = Select("Dreamflower_1");
    Open();
    PressKey("Delete");
    EXPECT_FALSE(writtenOver.IsDying()) << "it erased a letter";
    PressKey("Backquote");
    PressKey("Delete");
    EXPECT_TRUE(writtenOver.IsDying());

    DeveloperTools::AreOn = false;
    Start("Level_Start_1");
    const DrawnObject& players = Select("Dreamflower_1");
    PressKey("Delete");
    EXPECT_FALSE(players.IsDying());
    PressKey("Backquote");
    DeveloperConsole::ShowConsoleButtonPressed = true;
    Run(30);
    EXPECT_FALSE(DeveloperConsole::IsShowing());
    for (const char* name : {"Console", "Console Button"}) {
        EXPECT_EQ(Engine::World::FindObject(name, Engine::Search::InactiveToo), nullptr) << name;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
