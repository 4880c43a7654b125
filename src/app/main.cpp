#include <iostream>
#include <string>

#include "backend/LocalBackend.h"
#include "devtools/DeveloperTools.h"
#include "engine/drive/Program.h"
#include "start/StartGame.h"

using namespace Quorlan;

namespace {

std::string Help() {
    return std::string(Engine::Options::Help()) +
           "  --level ID         begin in this level\n"
           "  --season NAME      with the event or competition in content/events/NAME.json, other\n"
           "                     players to compete with, friends, and all offers\n"
           "  --console          let the key before 1 open the developers' console\n";
}

}  // namespace

int main(int argc, char** argv) {
    Engine::Options options;
    try {
        options = Engine::Options::Parse({argv + 1, argv + argc}, {"level", "season"}, {"console"});
    } catch (const Engine::Options::Error& error) {
        std::cerr << error.what() << "\nOptions are:\n" << Help();
        return 2;
    }
    if (options.help) {
        std::cout << "./play [options]\n" << Help();
        return 0;
    }
    if (options.switches.contains("console")) Velmora::DeveloperTools::AreOn = true;
    const auto start = [&options] {
        if (const auto season = options.others.find("season"); season != options.others.end())
            Velmora::LocalBackend::SwitchOn(season->second);
        // Only the first start begins there, not the restarts of a script.
        const auto level = options.others.extract("level");
        Velmora::StartGame(level ? level.mapped() : "");
    };
    return Engine::RunProgram(options, start, Velmora::TextForSecondStart);
}
