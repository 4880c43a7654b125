// What a board full of things costs: a frame while they all rest, and making one more.
#include <benchmark/benchmark.h>

#include <numeric>
#include <vector>

#include "engine/EngineTypes.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/tween/Tweens.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/GameTypes.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

/// A level without land, and one kind of thing that sways a little, as plants do.
class CampOfThings {
  public:
    CampOfThings() {
        Engine::RegisterEngineTypes();
        RegisterGameTypes();
        Engine::Templates::LoadText(R"({"Plant": {"components": {
            "SpriteRenderer": {}, "BoxCollider": {}, "DrawnObject": {},
            "Component_BaseAnimTween": {"m_TweenRot": 1.5, "m_animTimeRot": 2, "m_randomAnimDelayMax": 3}}}})",
                                    "bench");
        // Set up by hand instead of from the game's sheets. It must not require a cell, because
        // this level has none to give.
        auto plant = std::make_unique<MatchObjectDefinition>();
        plant->PrefabName = "Plant";
        plant->RequiresCellPlacement = false;
        plant->ImmuneToDeathComponent = true;
        MatchObjectDefinition::AddDefinitionToDictionary(std::move(plant));
        Game::CurrentLevel = &m_level;
        // No loader runs here, so the level is declared loaded by hand.
        m_level.LoadComplete = true;
    }
    // The world goes first, while the things can still reach their level. Then the static pointer
    // is cleared, because m_level dies with this object. The reset comes last, so that the next
    // camp can register its types and its plant from the beginning.
    ~CampOfThings() {
        Engine::World::Clear();
        Game::CurrentLevel = nullptr;
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
    }

    // Runs these steps by hand instead of calling Engine::RunFrame, so the figure holds nothing
    // else. Time moves first, since the updates and tweens after it work with the new time, and
    // starts come before updates, so that new things are started before they are first updated.
    static void Frame() {
        Engine::Time::Advance(1 / 60.0f);
        Engine::World::RunStarts();
        Engine::World::RunUpdates();
        Engine::Tweens::StepAll();
        Engine::World::RunLateUpdates();
        Engine::World::FinishFrame();
    }

  private:
    LevelData m_data;
    Level m_level{"Bench", m_data};
};

void BM_FrameOfThingsAtRest(benchmark::State& state) {
    CampOfThings camp;
    for (int i = 0; i < state.range(0); ++i) {
        // Fifty to a row, by whole-number division: thing 120 stands at column 20, row 2.
        DrawnObject::Create("Plant")->SetRootPosition({float(i % 50), float(i / 50)});
    }
    // Five seconds of game time pass unmeasured, so that the cost of starting the things does not
    // count as rest.
    for (int i = 0; i < 300; ++i) CampOfThings::Frame();
    for (auto _ : state) CampOfThings::Frame();
}
BENCHMARK(BM_FrameOfThingsAtRest)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// The least that has to happen: a look at each.
void BM_FrameOfThingsAtRestReference(benchmark::State& state) {
    // All ones, summed up, so that each element really has to be read.
    std::vector<int> things(std::size_t(state.range(0)), 1);
    for (auto _ : state) benchmark::DoNotOptimize(std::accumulate(things.begin(), things.end(), 0));
}
BENCHMARK(BM_FrameOfThingsAtRestReference)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

// Pausing the clock costs time itself, so things are made a hundred at a time between pauses. The
// time shown is that of a batch: 500 microseconds would mean 5 for each thing.
void BM_MakeAThing(benchmark::State& state) {
    CampOfThings camp;
    constexpr int k_batch = 100;
    for (auto _ : state) {
        for (int i = 0; i < k_batch; ++i) benchmark::DoNotOptimize(DrawnObject::Create("Plant"));
        state.PauseTiming();
        // The new things live through one frame before they are destroyed, and a second frame
        // afterwards finishes their removal. Both are outside the timed part, so each batch begins
        // with an empty camp.
        CampOfThings::Frame();
        for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) thing->DestroyDrawnObject();
        CampOfThings::Frame();
        state.ResumeTiming();
    }
    // Lets the report give things per second rather than batches per second.
    state.SetItemsProcessed(state.iterations() * k_batch);
}
BENCHMARK(BM_MakeAThing)->Unit(benchmark::kMicrosecond);

}  // namespace
