#include <iostream>

#include "engine/drive/Program.h"
#include "game/StartGame.h"

using namespace Quorlan;

int main(int argc, char** argv) {
    Engine::Options options;
    try {
        options = Engine::Options::Parse({argv + 1, argv + argc}, {"level"});
    } catch (const Engine::Options::Error& error) {
        std::cerr << error.what() << "\nOptions are:\n" << Engine::Options::Help();
        return 2;
    }
    if (options.help) {
        std::cout << "./play [options]\n"
                  << Engine::Options::Help() << "  --level ID         begin in this level\n";
        return 0;
    }
    return Engine::RunProgram(options, [&options] { Velmora::StartGame(options.others["level"]); });
}
