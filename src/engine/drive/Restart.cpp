#include "engine/drive/Restart.h"

#include <unistd.h>

#include <cstdlib>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/drive/Options.h"

namespace Quorlan::Engine {

void RestartProgram(const Options& options, std::size_t nextStep) {
    std::vector<std::string> words = options.ToArguments();
    if (options.clock) words.insert(words.end(), {"--clock", std::to_string(Time::Utc())});
    words.insert(words.end(), {"--from", std::to_string(nextStep)});

    std::string program = "/proc/self/exe";
    std::vector<char*> arguments = {program.data()};
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    execv(program.c_str(), arguments.data());
    Log::Error("the program could not be started again");
    std::_Exit(1);
}

}  // namespace Quorlan::Engine
