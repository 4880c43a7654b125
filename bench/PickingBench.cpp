// What it costs to ask what lies under a finger.
#include <benchmark/benchmark.h>

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/picking/Picking.h"
#include "engine/picking/PictureCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace Quorlan::Engine;

namespace {

constexpr int k_columns = 60;

Vec2 PlaceOf(int i) {
    return {float(i % k_columns), float(i / k_columns)};
}

/// Things with a shape of their own, or with that of their picture, as those of a board have.
template <class Shape>
void BM_Pick(benchmark::State& state) {
    const int count = int(state.range(0));
    for (int i = 0; i < count; ++i) {
        SceneObject& object = SceneObject::Create("thing");
        object.SetPosition({PlaceOf(i).x, PlaceOf(i).y, float(i % 7)});
        object.AddComponent<SpriteRenderer>().SetSprite(Sprite::White());
        object.AddComponent<Shape>().SetBox({}, {1.5f, 1.5f});
    }
    int i = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(Picking::FirstAt(PlaceOf(i)));
        i = (i + 37) % count;
    }
    World::Clear();
}
BENCHMARK(BM_Pick<BoxCollider>)->Arg(1000)->Arg(5000);
BENCHMARK(BM_Pick<PictureCollider>)->Arg(1000)->Arg(5000);

/// A plain array of boxes, asked one by one.
void BM_PickReference(benchmark::State& state) {
    const int count = int(state.range(0));
    std::vector<Vec2> places;
    for (int i = 0; i < count; ++i) places.push_back(PlaceOf(i));
    int i = 0;
    for (auto _ : state) {
        const Vec2 point = PlaceOf(i);
        int hits = 0;
        for (const Vec2 place : places) {
            const Vec2 away = place - point;
            if (away.x > -0.75f && away.x < 0.75f && away.y > -0.75f && away.y < 0.75f) ++hits;
        }
        benchmark::DoNotOptimize(hits);
        i = (i + 37) % count;
    }
}
BENCHMARK(BM_PickReference)->Arg(1000)->Arg(5000);

}  // namespace
