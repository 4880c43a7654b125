// What a merge, and a drop, cost on a board without a free cell.
#include <benchmark/benchmark.h>

#include <memory>
#include <string>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "engine/EngineTypes.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "foundation/Globals.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/GameTypes.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

// Fills a board of 60 by 35 cells with one thing in each and times two searches on it: the
// recursive one for merge partners and the one for an empty place. Each benchmark makes its own
// FullBoard, which loads the templates, lays the ground, and draws the kind of each thing at
// random. A plain walk over the same things serves as the measure for the merge search.
constexpr int k_width = 60;
constexpr int k_height = 35;

// The types are registered before the text is loaded, because the templates name them as
// components. Kind() needs this done first, since its templates extend "Thing".
void LoadTemplates() {
    Engine::RegisterEngineTypes();
    RegisterGameTypes();
    Engine::Templates::LoadText(R"({"Board": {"components": {"Board": {}}},
        "Ground": {"components": {"SpriteRenderer": {}, "Cell": {}}},
        "Thing": {"components": {"SpriteRenderer": {}, "DrawnObject": {}}}})",
                                "bench");
}

// Makes a kind the first time its number is asked for and finds it by name from then on, so
// thousands of things share a few definitions. Number 3 gives "Thing_3", both as template and as
// definition. The dictionary takes ownership, hence the second lookup for the reference to return.
const MatchObjectDefinition& Kind(int number) {
    const std::string name = "Thing_" + std::to_string(number);
    if (const MatchObjectDefinition* known = MatchObjectDefinition::Find(name)) return *known;
    Engine::Templates::LoadText("{\"" + name + "\": {\"extends\": \"Thing\"}}", "bench");
    auto kind = std::make_unique<MatchObjectDefinition>();
    kind->PrefabName = kind->EnglishName = name;
    MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
    return *MatchObjectDefinition::Find(name);
}

class FullBoard {
  public:
    explicit FullBoard(int kinds = 1) {
        LoadTemplates();
        TiledTile ground;
        ground.Prefab = Engine::Templates::Look("Ground");
        MapData map(k_width, k_height);
        // Every index gets a pointer to the same local tile, which therefore has to live through
        // LoadNewBoard.
        map.Ground.Init([&ground](QLIndex) { return &ground; });
        board = Engine::Templates::Create("Board")->GetComponent<Board>();
        board->LoadNewBoard(m_level, std::move(map));
        for (const Cell* cell : board->AllCells) {
            MetaCell place(*cell);
            // Things are kept in the order of AllCells, so the front one stands on the first cell
            // and the benchmarks can choose a requester by index.
            things.push_back(Kind(Globals::RandomInt(1, kinds)).CreateInMetaCell(place));
        }
    }
    // The board and its things live in the world, so their pointers are dead after this. The body
    // runs before the members are destroyed, so the level still exists while the board goes.
    ~FullBoard() { Engine::World::Clear(); }

    Board* board;
    std::vector<DrawnObject*> things;

  private:
    LevelData m_data;
    // Has to stay below m_data: members are built in the order of their declaration, and the level
    // is given that data.
    Level m_level{"Bench", m_data};
};

/// With one kind of thing the whole board is one group, which no game ever has.
void BM_MergeSearch(benchmark::State& state) {
    FullBoard full(static_cast<int>(state.range(0)));
    DrawnObject& requester = *full.things[full.things.size() / 2];
    DrawnObject::List partners;
    for (auto _ : state) {
        partners.clear();
        requester.m_metaCell.FindAvailableMatchesFor_Recursive(*requester.Definition, partners, requester);
        benchmark::DoNotOptimize(partners.data());
        state.PauseTiming();
        // Partners go back to Idle outside the timed part, so that each pass starts from the same
        // board.
        for (DrawnObject* partner : partners) partner->SetState(MatchStateID::Idle);
        state.ResumeTiming();
    }
    // Counts what the last pass found, to read the time against: more kinds make smaller groups.
    state.counters["partners"] = static_cast<double>(partners.size());
}
BENCHMARK(BM_MergeSearch)->ArgName("kinds")->Arg(1)->Arg(4)->Arg(12)->Unit(benchmark::kMicrosecond);

/// The least that has to happen: each thing is looked at once and put in a list.
void BM_MergeSearchReference(benchmark::State& state) {
    FullBoard full;
    DrawnObject::List partners;
    for (auto _ : state) {
        partners.clear();
        for (DrawnObject* thing : full.things) {
            if (thing->Idle()) partners.push_back(thing);
        }
        benchmark::DoNotOptimize(partners.data());
    }
}
BENCHMARK(BM_MergeSearchReference)->Unit(benchmark::kMicrosecond);

/// No place is free, so the search goes to the farthest corner.
void BM_PlaceSearch(benchmark::State& state) {
    FullBoard full;
    // Starts at the first thing placed and asks for 2 by 2 cells, not for a single one.
    const MetaCellSearch search{.near = full.things.front()->Position2D(), .width = 2, .height = 2};
    for (auto _ : state) benchmark::DoNotOptimize(full.board->GetEmptyMetaCellNear(search).HasCell());
}
BENCHMARK(BM_PlaceSearch)->Unit(benchmark::kMicrosecond);

}  // namespace
