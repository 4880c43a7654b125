// What a frame's step of many tweens costs, and how much of it is finding them by their target.
#include <benchmark/benchmark.h>

#include <vector>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/tween/Tweens.h"

using namespace Quorlan::Engine;

namespace {

// Starts one endless back-and-forth move on each of many objects, then times either a step of all
// tweens or the lookup of those on one object. The objects belong to the world, so the returned
// pointers hold only until World::Clear().
std::vector<SceneObject*> StartTweens(int count) {
    std::vector<SceneObject*> objects;
    for (int i = 0; i < count; ++i) {
        objects.push_back(&SceneObject::Create("thing"));
        Tweens::Start(*objects.back(),
                      {.kind = TweenKind::MoveBy, .amount = {1, 1}, .loop = TweenLoop::PingPong});
    }
    return objects;
}

void BM_StepTweens(benchmark::State& state) {
    StartTweens(int(state.range(0)));
    for (auto _ : state) {
        Time::Advance(1 / 60.0f);
        Tweens::StepAll();
    }
    World::Clear();
    // Steps once more after the objects are gone, so that their tweens do not linger into the next
    // run.
    Tweens::StepAll();
}
BENCHMARK(BM_StepTweens)->Arg(1000)->Unit(benchmark::kMicrosecond);

/// The same moves in a plain array.
void BM_StepTweensReference(benchmark::State& state) {
    std::vector<Vec3> places(std::size_t(state.range(0)));
    float share = 0;
    for (auto _ : state) {
        // Climbs from 0 to 1 in about sixty passes, then jumps back to 0.
        share = share < 1 ? share + 1 / 60.0f : 0;
        for (Vec3& place : places) place = {share, share, place.z};
        benchmark::DoNotOptimize(places.data());
    }
}
BENCHMARK(BM_StepTweensReference)->Arg(1000)->Unit(benchmark::kMicrosecond);

/// Constant, however many tweens run.
void BM_FindTween(benchmark::State& state) {
    const std::vector<SceneObject*> objects = StartTweens(int(state.range(0)));
    std::size_t i = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(Tweens::CountOn(*objects[i]));
        // Strides of 37 keep neighbours apart, yet reach every object, as 37 shares no factor with
        // 100 or 5000: 0, 37, 74, then 11 of 100.
        i = (i + 37) % objects.size();
    }
    World::Clear();
    Tweens::StepAll();
}
BENCHMARK(BM_FindTween)->Arg(100)->Arg(5000);

}  // namespace
