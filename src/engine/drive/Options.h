#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

namespace Quorlan::Engine {

/// How the program was asked to run.
struct Options {
    struct Error : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// No window. Pictures can still be taken.
    bool headless = false;
    /// Every frame counts 1/60 s, and none waits.
    bool step = false;
    /// All that is logged also shows in the terminal, not only what went wrong.
    bool log = false;
    std::optional<std::int64_t> frames;
    std::optional<std::uint64_t> seed;
    std::optional<double> clock;
    std::string dataFolder;
    std::string contentFolder;
    std::string scriptFile;
    /// The script plays with the mouse, not with a finger.
    bool mouse = false;
    /// Where a script goes on after a restart.
    std::size_t scriptStep = 0;
    int width = 1280;
    int height = 720;
    bool help = false;
    /// Options that the game itself asked for, such as "level". One that it takes out isn't given to the next
    /// start.
    std::map<std::string, std::string> others;
    /// Those that have no value, such as "console".
    std::set<std::string> switches;

    /// Throws an Error for anything it doesn't know. The game's own options are `others`, which have a value,
    /// and `switches`, which have none.
    static Options Parse(const std::vector<std::string>& arguments,
                         const std::vector<std::string>& others = {},
                         const std::vector<std::string>& switches = {});
    static const char* Help();
    /// That lead to these, but for the clock, the script's step and the number of frames.
    std::vector<std::string> ToArguments() const;
};

}  // namespace Quorlan::Engine
