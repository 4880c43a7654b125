// What telling analytics of one event costs the frame in which it happens. Nobody takes the events: they are
// written down and wait, which is the dearer case.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "engine/drive/Frame.h"
#include "engine/scene/World.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

// Builds a small game around a single call: a temporary data folder with a settings file,
// services, currencies and a table of 300 levels. The timed loop then sends the same merge event
// over and over, alone with argument 0 and followed by a whole frame with argument 1. The
// benchmark library calls the function anew for each argument and while it looks for an iteration
// count, so the end takes down what the start set up.
void BM_TrackMerge(benchmark::State& state) {
    const std::filesystem::path data = std::filesystem::temp_directory_path() / "velmora-analytics-bench";
    Engine::Files::SetDataFolder(data.string());
    Engine::Files::WriteAtomically((data / "settings").string(),
                                   R"({"AnalyticsAddress": "http://127.0.0.1:1/"})");
    setenv("VELMORA_SETTINGS", (data / "settings").c_str(), 1);
    Engine::Log::SetQuiet(true);
    QLServices::Init();
    Currencies::Init();
    constexpr int k_levels = 300;
    for (int i = 0; i < k_levels; ++i) {
        // Index 0 gives Level_Home, the level that the event names; the others run from Level_1 to
        // Level_299.
        const std::string id = i == 0 ? "Level_Home" : "Level_" + std::to_string(i);
        LevelDataManager::LevelData.Add(id, std::make_unique<LevelData>());
    }
    MatchObjectDefinition egg;
    egg.EnglishName = "Egg of Dragons";
    egg.EnglishChainName = "Dragon Eggs";
    egg.PrefabName = "Egg_Dragon_2";
    const bool withFrame = state.range(0) != 0;
    for (auto _ : state) {
        QLAnalyticsHelper::SendMergeEvent("Level_Home", &egg, 12345, 3, 0, true);
        // The difference between the two arguments is the price of a frame, with whatever it does
        // about waiting events.
        if (withFrame) Engine::RunFrame(1 / 60.0f);
    }
    Engine::World::Quit();
    Engine::World::Clear();
    Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
    unsetenv("VELMORA_SETTINGS");
    std::filesystem::remove_all(data);
}
BENCHMARK(BM_TrackMerge)->ArgName("withFrame")->Arg(0)->Arg(1);

}  // namespace
