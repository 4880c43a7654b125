#include "engine/drive/Program.h"

#include <malloc.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <thread>

#include "engine/EngineTypes.h"
#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/draw/Window.h"
#include "engine/drive/Frame.h"
#include "engine/drive/Restart.h"
#include "engine/drive/Script.h"
#include "engine/input/Input.h"
#include "engine/native/Links.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioDevice.h"

namespace Quorlan::Engine {

namespace {

constexpr const char* k_title = "Velmora";
constexpr float k_stepSeconds = 1 / 60.0f;

volatile std::sig_atomic_t s_asksToQuit = 0;

constexpr int k_usualFrameRate = 60;
int s_frameRate = k_usualFrameRate;
const StaticState::Registration s_resetFrameRate(StaticState::Lifetime::Process, "frame rate",
                                                 [] { s_frameRate = k_usualFrameRate; });

/// Whoever ends the program from outside, by closing its terminal or with the machine, gets the same orderly
/// end as a player who closes the window. A reader of the log who goes away ends nothing.
void ListenToSignals() {
    for (const int signal : {SIGHUP, SIGINT, SIGTERM}) std::signal(signal, [](int) { s_asksToQuit = 1; });
    std::signal(SIGPIPE, SIG_IGN);
}

class FrameTimer {
  public:
    /// The seconds since the last call; sleeps first if the frame was quicker than it may be.
    float Next() {
        using Clock = std::chrono::steady_clock;
        // A little early: the screen's own rhythm does the rest.
        std::this_thread::sleep_until(m_last + std::chrono::microseconds(960'000 / s_frameRate));
        const Clock::time_point now = Clock::now();
        const float seconds = std::chrono::duration<float>(now - m_last).count();
        m_last = now;
        return seconds;
    }

  private:
    std::chrono::steady_clock::time_point m_last = std::chrono::steady_clock::now();
};

/// The build puts the content beside the folder with the program.
std::string ContentFolder() {
    return (std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content").string();
}

/// Before anything in the data folder is touched.
bool RunsAlready(const Options& options, const std::function<std::string()>& textForSecondStart) {
    if (!options.dataFolder.empty()) Files::SetDataFolder(options.dataFolder);
    Resources::SetRoot(options.contentFolder.empty() ? ContentFolder() : options.contentFolder);
    if (Files::LockDataFolder()) return false;
    const std::string text = textForSecondStart ? textForSecondStart() : "It runs already.";
    Log::Error(text);
    if (!options.headless) Window::ShowMessage(k_title, text);
    return true;
}

/// What a decoded picture took goes back to the system at once, whichever thread read it.
void ReturnLargeMemoryAtOnce() {
    constexpr int k_large = 1024 * 1024;
    mallopt(M_MMAP_THRESHOLD, k_large);
}

void Prepare(const Options& options) {
    ReturnLargeMemoryAtOnce();
    Log::SetQuiet(!options.log);
    Log::SetFile(Files::DataFolder() + "/log.txt");
    if (options.seed) Random::Seed(*options.seed);
    if (options.clock) Time::SetWallClock(*options.clock);
    Input::SetScreen({static_cast<float>(options.width), static_cast<float>(options.height)}, 0);
    RegisterEngineTypes();
    Templates::Load();
}

std::optional<Script> ReadScript(const Options& options) {
    const std::string& file = options.scriptFile;
    if (file.empty()) return std::nullopt;
    const std::optional<std::string> text = Files::Read(file);
    if (!text) throw Script::Error("the script \"" + file + "\" cannot be read");
    Script script(*text, file, options.scriptStep);
    if (options.mouse) script.UseMouse();
    return script;
}

int ExitCode() {
    const std::size_t errors = DeveloperErrors::Pending().size();
    if (errors == 0 || !DebugSwitches::k_isDebugBuild) return 0;
    Log::Error(std::to_string(errors) + " developer errors, see above");
    return 1;
}

void RunFrames(const Options& options, std::optional<Script>& script) {
    FrameTimer timer;
    for (std::int64_t frame = 0; !options.frames || frame < *options.frames; ++frame) {
        if (script) script->Advance();
        if (script && script->AsksToRestart()) {
            // What went wrong until now would be forgotten.
            if (ExitCode() != 0) return;
            RestartProgram(options, script->NextStep());
        }
        if (s_asksToQuit || (script && (script->AsksToQuit() || script->IsOver()))) return;
        if (!options.headless && !Window::PollEvents()) return;
        const float seconds = options.step ? k_stepSeconds : timer.Next();
        // In a minimised window the game stands still, as on a phone that is put aside.
        if (!World::IsPaused()) RunFrame(seconds);
    }
}

}  // namespace

void SetTargetFrameRate(int framesPerSecond) {
    s_frameRate = framesPerSecond;
}
int TargetFrameRate() {
    return s_frameRate;
}

void QuitProgram() {
    s_asksToQuit = 1;
}

int RunProgram(const Options& options, const std::function<void()>& start,
               const std::function<std::string()>& textForSecondStart) {
    int code = 0;
    s_asksToQuit = 0;
    try {
        std::optional<Script> script = ReadScript(options);
        if (RunsAlready(options, textForSecondStart)) return 1;
        Prepare(options);
        ListenToSignals();
        if (options.headless) {
            // Should a picture be asked for, it is drawn out of sight.
            ::setenv("SDL_VIDEODRIVER", "offscreen", 1);
        } else {
            if (!Window::Open(options.width, options.height, k_title)) return 1;
            AudioDevice::Open();
            Links::SetOpener(Window::OpenUrl);
        }
        start();
        RunFrames(options, script);
    } catch (const std::exception& error) {
        // Whatever went wrong, the game is still told to quit, and saves.
        Log::Error(error.what());
        code = 1;
    }
    World::Quit();
    World::Clear();
    AudioDevice::Close();
    Window::Close();
    return code != 0 ? code : ExitCode();
}

}  // namespace Quorlan::Engine
