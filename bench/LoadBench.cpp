// From the program's start to the end of the data load: the time a player looks at a bar.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/EngineTypes.h"
#include "engine/core/Files.h"
#include "engine/core/StaticState.h"
#include "engine/drive/Frame.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "game/Game.h"
#include "start/StartGame.h"

using namespace Quorlan;

namespace {

namespace fs = std::filesystem;

// Times one complete start of the game, from setting the content folder and registering types to
// the frame in which the game reports its data loaded. Beside it, a reference reads the files of
// four content folders without using them, which shows how much of the load is more than reading.
// Both find the content through the path of the running program.
fs::path Content() {
    return fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
}

void BM_LoadGame(benchmark::State& state) {
    const fs::path data = fs::temp_directory_path() / "velmora-load-bench";
    Engine::Files::SetDataFolder(data.string());
    for (auto _ : state) {
        Engine::Resources::SetRoot(Content().string());
        Engine::RegisterEngineTypes();
        Engine::Templates::Load();
        Velmora::StartGame("");
        // Frames follow each other without waiting, so the 1/60 is game time only. One always runs
        // before the game is first asked whether it is done.
        do {
            Engine::RunFrame(1 / 60.0f);
        } while (!Velmora::Game::Instance->m_gameDataLoaded);
    }
    Engine::World::Quit();
    Engine::World::Clear();
    Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
    fs::remove_all(data);
}
// A program loads only once.
BENCHMARK(BM_LoadGame)->Iterations(1)->Unit(benchmark::kMillisecond);

/// The same files, only read.
void BM_LoadGameReference(benchmark::State& state) {
    // Unlike the load this repeats, so later passes mostly find the files in the system's cache.
    for (auto _ : state) {
        for (const char* folder : {"sheets", "templates", "texts", "scenes"}) {
            for (const fs::directory_entry& file : fs::recursive_directory_iterator(Content() / folder))
                benchmark::DoNotOptimize(Engine::Files::Read(file.path().string()));
        }
    }
}
BENCHMARK(BM_LoadGameReference)->Unit(benchmark::kMillisecond);

}  // namespace
