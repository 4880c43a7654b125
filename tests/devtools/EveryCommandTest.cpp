#include "devtools/ConsoleClass.h"
#include "engine/core/Time.h"
#include "tests/devtools/ConsoleTest.h"

namespace Quorlan::Velmora {
namespace {

/// Wherever a developer types it, a command does its work or leaves it, but never breaks anything.
class EveryCommandTest : public ConsoleTest, public testing::WithParamInterface<const char*> {};

TEST_P(EveryCommandTest, MayBeTypedAnywhere) {
    const std::string place = GetParam();
    Start(place == "map" ? "Level_Start_2" : place);
    if (place == "map") {
        Game::Instance->Request_LoadWorldMap();
        while (!Game::InWorld()) Run(1);
    }
    auto& commands = *ConsoleCommands::Instance();
    for (const ConsoleClass::MethodEntry& command : ConsoleClass::Find(commands)->Methods()) {
        SCOPED_TRACE(command.name);
        const char* first = command.name == "SpawnFromList" ? " Dreamflower_1" : " 1";
        Enter(("/" + command.name + first + " 1").c_str());
        Run(10);
        for (const std::string& error : Engine::DeveloperErrors::Take()) {
            // What a command itself says to wrong arguments.
            const bool isAnswer = error.starts_with("The first argument should be A or B or C") ||
                                  error.starts_with("The requirements for showing the Rating prompt");
            EXPECT_TRUE(isAnswer) << error;
        }
    }
    Engine::Time::SetScale(1);
    Run(600);
}

INSTANTIATE_TEST_SUITE_P(Places, EveryCommandTest, testing::Values("Level_Grove_1", "Level_Home", "map"));

}  // namespace
}  // namespace Quorlan::Velmora
