#include "engine/drive/Options.h"

#include <algorithm>
#include <charconv>

namespace Quorlan::Engine {

namespace {

template <class T>
T Number(const std::string& option, const std::string& text) {
    T value{};
    const char* end = text.data() + text.size();
    if (const auto [at, error] = std::from_chars(text.data(), end, value);
        error != std::errc() || at != end) {
        throw Options::Error(option + ": \"" + text + "\" is no number");
    }
    return value;
}

void ReadSize(Options& options, const std::string& text) {
    const std::size_t cross = text.find('x');
    if (cross == std::string::npos) throw Options::Error("--size: \"" + text + "\" is no size like 1280x720");
    options.width = Number<int>("--size", text.substr(0, cross));
    options.height = Number<int>("--size", text.substr(cross + 1));
    const auto isFine = [](int side) { return side >= 64 && side <= 8192; };
    if (!isFine(options.width) || !isFine(options.height))
        throw Options::Error("--size: sides go from 64 to 8192");
}

bool IsAmong(const std::vector<std::string>& names, const std::string& option) {
    return option.starts_with("--") && std::find(names.begin(), names.end(), option.substr(2)) != names.end();
}

using Reader = void (*)(Options&, const std::string& option, const std::string& value);

const std::map<std::string, Reader, std::less<>>& Readers() {
    using Text = const std::string&;
    static const std::map<std::string, Reader, std::less<>> readers = {
        {"--frames",
         [](Options& o, Text option, Text value) { o.frames = Number<std::int64_t>(option, value); }},
        {"--seed",
         [](Options& o, Text option, Text value) { o.seed = Number<std::uint64_t>(option, value); }},
        {"--clock", [](Options& o, Text option, Text value) { o.clock = Number<double>(option, value); }},
        {"--data", [](Options& o, Text, Text value) { o.dataFolder = value; }},
        {"--content", [](Options& o, Text, Text value) { o.contentFolder = value; }},
        {"--script", [](Options& o, Text, Text value) { o.scriptFile = value; }},
        {"--from",
         [](Options& o, Text option, Text value) { o.scriptStep = Number<std::size_t>(option, value); }},
        {"--size", [](Options& o, Text, Text value) { ReadSize(o, value); }},
    };
    return readers;
}

}  // namespace

const char* Options::Help() {
    return "  --headless         no window\n"
           "  --step             every frame counts 1/60 s, and none waits\n"
           "  --log              say here all that goes into the log, not only what went wrong\n"
           "  --frames N         end after N frames\n"
           "  --seed N           start chance from this number\n"
           "  --clock SECONDS    start the wall clock here (seconds since 1970, UTC)\n"
           "  --data DIR         where saves and settings are\n"
           "  --content DIR      where the game's content is\n"
           "  --size WxH         of the window, in pixels\n"
           "  --script FILE      play the steps in this file\n"
           "  --mouse            with the mouse, not with a finger\n"
           "  --from N           leave out its first N steps\n";
}

Options Options::Parse(const std::vector<std::string>& arguments, const std::vector<std::string>& others,
                       const std::vector<std::string>& switches) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        if (option == "--headless") {
            options.headless = true;
        } else if (option == "--step") {
            options.step = true;
        } else if (option == "--log") {
            options.log = true;
        } else if (option == "--mouse") {
            options.mouse = true;
        } else if (option == "--help" || option == "-h") {
            options.help = true;
        } else {
            if (IsAmong(switches, option)) {
                options.switches.insert(option.substr(2));
                continue;
            }
            const bool isOther = IsAmong(others, option);
            const auto reader = Readers().find(option);
            if (!isOther && reader == Readers().end()) throw Error("there is no option \"" + option + "\"");
            if (++i >= arguments.size()) throw Error(option + " needs a value");
            if (isOther) {
                options.others[option.substr(2)] = arguments[i];
            } else {
                reader->second(options, option, arguments[i]);
            }
        }
    }
    return options;
}

std::vector<std::string> Options::ToArguments() const {
    std::vector<std::string> words = {"--size", std::to_string(width) + "x" + std::to_string(height)};
    if (headless) words.push_back("--headless");
    if (step) words.push_back("--step");
    if (log) words.push_back("--log");
    if (mouse) words.push_back("--mouse");
    for (const std::string& name : switches) words.push_back("--" + name);
    if (seed) words.insert(words.end(), {"--seed", std::to_string(*seed)});
    for (const auto& [option, value] :
         {std::pair{"--data", &dataFolder}, {"--content", &contentFolder}, {"--script", &scriptFile}}) {
        if (!value->empty()) words.insert(words.end(), {option, *value});
    }
    for (const auto& [option, value] : others) words.insert(words.end(), {"--" + option, value});
    return words;
}

}  // namespace Quorlan::Engine
