// What a frame costs with many objects at rest, and what it costs to make one.
#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "engine/EngineTypes.h"
#include "engine/drive/Frame.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

using namespace Quorlan::Engine;

namespace {

/// Looks each frame whether there is something to do, as things on the board do.
class Idler : public Component {
  public:
    void OnUpdate() override {
        if (m_wakes) ++m_work;
    }

  private:
    bool m_wakes = false;
    int m_work = 0;
};

void LoadThing() {
    RegisterEngineTypes();
    ComponentType::Register<Idler>("Idler");
    Templates::LoadText(R"({ "Idle Thing": { "children": { "Body": {
        "components": { "SpriteRenderer": {}, "BoxCollider": { "size": [1, 1] }, "Idler": {} },
        "children": { "Icon": { "components": { "SpriteRenderer": {} } } } } } } })",
                        "bench");
}

void BM_FrameAtRest(benchmark::State& state) {
    LoadThing();
    for (int i = 0; i < state.range(0); ++i)
        Templates::CreateAt("Idle Thing", {float(i % 60), float(i / 60), float(i % 7)});
    RunFrame(1 / 60.0f);
    for (auto _ : state) RunFrame(1 / 60.0f);
    World::Clear();
}
BENCHMARK(BM_FrameAtRest)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// The bare loop: one call for each thing.
void BM_FrameAtRestReference(benchmark::State& state) {
    std::vector<std::unique_ptr<Idler>> idlers;
    for (int i = 0; i < state.range(0); ++i) idlers.push_back(std::make_unique<Idler>());
    for (auto _ : state) {
        for (const std::unique_ptr<Idler>& idler : idlers) idler->OnUpdate();
        benchmark::ClobberMemory();
    }
}
BENCHMARK(BM_FrameAtRestReference)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// Three levels with four components, made from its template and taken away again.
void BM_CreateObject(benchmark::State& state) {
    LoadThing();
    for (auto _ : state) {
        Templates::CreateAt("Idle Thing", {1, 2, 3});
        state.PauseTiming();
        World::Clear();
        state.ResumeTiming();
    }
}
BENCHMARK(BM_CreateObject)->Unit(benchmark::kMicrosecond);

/// The same seven pieces as plain memory.
void BM_CreateObjectReference(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<std::unique_ptr<std::vector<char>>> pieces;
        for (const std::size_t size : {250, 250, 250, 200, 100, 80, 200})
            pieces.push_back(std::make_unique<std::vector<char>>(size));
        benchmark::DoNotOptimize(pieces.data());
    }
}
BENCHMARK(BM_CreateObjectReference)->Unit(benchmark::kMicrosecond);

}  // namespace
