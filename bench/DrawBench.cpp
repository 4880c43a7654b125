// What it costs the processor to draw a busy board: sorting and batching a thousand sprites.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstring>
#include <string>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

using namespace Quorlan::Engine;

namespace {

constexpr int k_atlases = 6;

/// Sprites of all atlases at mixed depths; some are tinted, some flash. Half of them stand out of sight.
void MakeBoard(int count) {
    SceneObject::Create("camera").AddComponent<Camera>().SetSize(10);
    std::vector<SpriteRef> sprites;
    for (int i = 0; i < k_atlases; ++i)
        sprites.push_back(Sprite::FromTexture(Texture::FromImage(Image(64, 64))));
    for (int i = 0; i < count; ++i) {
        SceneObject& object = SceneObject::Create("thing");
        object.SetPosition({float(i % 50) * 0.5f - 12, float(i / 50 % 20) - 10, float(i * 7 % 101)});
        SpriteRenderer& renderer = object.AddComponent<SpriteRenderer>();
        renderer.SetSprite(sprites[std::size_t(i) % sprites.size()]);
        if (i % 3 == 0) renderer.SetTint({0.6f, 0.6f, 0.6f});
        if (i % 10 == 0) renderer.OwnMaterial().SetFloat("_Value", 10);
    }
}

void BM_DrawBoard(benchmark::State& state) {
    MakeBoard(int(state.range(0)));
    DrawList list;
    for (auto _ : state) {
        Camera::Main()->Collect(list);
        benchmark::DoNotOptimize(list.Vertices().data());
    }
    state.counters["draw calls"] = double(list.Batches().size());
    state.counters["sprites"] = double(list.Vertices().size() / 4);
    World::Clear();
}
BENCHMARK(BM_DrawBoard)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// The least that has to happen: the same bytes in one copy.
void BM_DrawBoardReference(benchmark::State& state) {
    const std::vector<Vertex> from(std::size_t(state.range(0)) * 4);
    std::vector<Vertex> to(from.size());
    for (auto _ : state) {
        std::memcpy(static_cast<void*>(to.data()), from.data(), from.size() * sizeof(Vertex));
        benchmark::DoNotOptimize(to.data());
    }
}
BENCHMARK(BM_DrawBoardReference)->Arg(1000)->Arg(5000)->Unit(benchmark::kMicrosecond);

}  // namespace
