// A frame of the real camp, with as many things and dragons as somebody has after months; and their book.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "board/Board.h"
#include "creatures/Monster.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "engine/EngineTypes.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "engine/core/StoredSettings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Window.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/widgets/ScrollView.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LootOrb.h"
#include "objects/Component_Constructible.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/StartGame.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/InterfaceParts.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

class Camp {
  public:
    Camp() {
        char folder[] = "/tmp/velmora-bench-XXXXXX";
        m_folder = mkdtemp(folder);
        Engine::Files::SetDataFolder(m_folder);
        Engine::StoredSettings::Reload();
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        Engine::Resources::SetRoot((program.parent_path().parent_path() / "content").string());
        Engine::Input::SetScreen({1280, 720}, 0);
        Engine::RegisterEngineTypes();
        Engine::Templates::Load();
        StartGame("Level_Home");
        constexpr int k_longestLoad = 2000;
        for (int frame = 0; Game::GameState != GameStateID::InLevel; ++frame) {
            if (frame > k_longestLoad) throw std::runtime_error("the game never got through its load");
            Frame();
        }
        for (int frame = 0; frame < 300; ++frame) Frame();
    }
    ~Camp() {
        Engine::World::Clear();
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
        std::filesystem::remove_all(m_folder);
    }

    static void Frame() { Engine::RunFrame(1 / 60.0f); }
    static void Fill(const char* kind, std::int64_t count) {
        const auto middle = DrawnObject::GetAllDrawnObjects().front()->Object().Position();
        for (std::int64_t i = 0; i < count; ++i) {
            DrawnObject::Create(kind)->SetRootPosition(
                {middle.x + static_cast<float>(i % 40) / 4, middle.y + static_cast<float>(i / 40) / 4});
        }
    }

    /// Each dragon a site of its own, with work for longer than anybody measures.
    static void SendToBuild(std::size_t count) {
        BuildMenu_ItemDefinition plan = BuildMenu_ItemDefinition::MenuItemDefinitions.front();
        plan.BuildTime_Hours = 1000;
        const Monster::List builders(Monster::Monsters.begin(),
                                     Monster::Monsters.begin() + static_cast<std::ptrdiff_t>(count));
        for (Monster* dragon : builders) {
            DrawnObject& site = *DrawnObject::Create(plan.BuildSitePrefab);
            site.SetRootPosition(dragon->Position2D());
            site.Constructible->Init(plan);
            Frame();
            dragon->DroppedOnPotentialActionObject(site, false);
        }
    }

  private:
    std::string m_folder;
};

/// What a window would show, but for the graphics card's part.
class Picture {
  public:
    void Collect() {
        for (const Engine::Camera* camera : Engine::Camera::Live()) {
            camera->Collect(m_drawn);
            benchmark::DoNotOptimize(m_drawn.Vertices().data());
        }
    }

  private:
    Engine::DrawList m_drawn;
};

constexpr const char* k_dragon = "Dragon_Crimson_1_Root";

/// The camp as it shows in a window of 1280x720, drawn by the processor where there is no graphics card:
/// "Time" is that of a frame, "CPU" what all cores gave for it.
void BM_DrawnFrameOfCamp(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Engine::Window::Open(1280, 720, "")) return state.SkipWithError("No picture can be drawn.");
    {
        Camp camp;
        for (auto _ : state) Camp::Frame();
    }
    Engine::Window::Close();
}
BENCHMARK(BM_DrawnFrameOfCamp)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);

/// With so many dragons, of whom so many build.
void BM_FrameOfCampWithDragons(benchmark::State& state) {
    Camp camp;
    Camp::Fill(k_dragon, state.range(0));
    for (int frame = 0; frame < 60; ++frame) Camp::Frame();
    Camp::SendToBuild(static_cast<std::size_t>(state.range(1)));
    for (int frame = 0; frame < 300; ++frame) Camp::Frame();
    for (auto _ : state) Camp::Frame();
    state.counters["building"] = Monster::CountNumInState(MonsterStateID::Build);
}
BENCHMARK(BM_FrameOfCampWithDragons)
    ->Args({0, 0})
    ->Args({100, 0})
    ->Args({100, 50})
    ->Unit(benchmark::kMicrosecond);

/// With so many orbs side by side that nobody has opened, each with a name above it.
void BM_FrameOfCampWithNames(benchmark::State& state) {
    Camp camp;
    Camp::Fill(PrefabDB::kPrefabName_LootOrb1, state.range(0));
    for (int frame = 0; frame < 60; ++frame) Camp::Frame();
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        if (thing->Object().GetComponent<LootOrb>()) thing->SetLabel("Combo bonus");
    }
    for (int frame = 0; frame < 60; ++frame) Camp::Frame();
    for (auto _ : state) Camp::Frame();
}
BENCHMARK(BM_FrameOfCampWithNames)->Arg(10)->Arg(100)->Unit(benchmark::kMicrosecond);

/// With so many words in one moment, as when a chain of merges wakes the land around it.
void BM_FrameOfCampWithWords(benchmark::State& state) {
    Camp camp;
    Camp::Fill("Dreamflower_1", state.range(0));
    for (int frame = 0; frame < 60; ++frame) Camp::Frame();
    constexpr int k_framesThatTheyLast = 110;
    int framesLeft = 0;
    for (auto _ : state) {
        if (framesLeft-- == 0) {
            state.PauseTiming();
            for (int frame = 0; frame < 20; ++frame) Camp::Frame();
            for (const DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
                if (thing->Definition->PrefabName == "Dreamflower_1")
                    FloatingText::CreateInfoText("+10", InfoTextColorID::Green, *thing);
            }
            framesLeft = k_framesThatTheyLast;
            state.ResumeTiming();
        }
        Camp::Frame();
    }
}
BENCHMARK(BM_FrameOfCampWithWords)->Arg(0)->Arg(10)->Arg(100)->Unit(benchmark::kMicrosecond);

/// Until it shows the dragon at which it opens: its cards find their places first.
void BM_OpenDragonBook(benchmark::State& state) {
    Camp camp;
    Camp::Fill(k_dragon, state.range(0));
    for (int frame = 0; frame < 300; ++frame) Camp::Frame();
    Picture picture;
    auto* book = InterfaceParts::Find<Menu_DragonBook>();
    for (auto _ : state) {
        book->Show();
        for (int frame = 0; frame < 3; ++frame) {
            Camp::Frame();
            picture.Collect();
        }
        state.PauseTiming();
        book->CloseAndClear();
        for (int frame = 0; frame < 60; ++frame) Camp::Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(BM_OpenDragonBook)->Arg(200)->Unit(benchmark::kMillisecond);

/// From one end to the other and back, a third of a screen in each frame.
void BM_ScrollDragonBook(benchmark::State& state) {
    Camp camp;
    Camp::Fill(k_dragon, state.range(0));
    for (int frame = 0; frame < 300; ++frame) Camp::Frame();
    Picture picture;
    auto* book = InterfaceParts::Find<Menu_DragonBook>();
    book->Show();
    for (int frame = 0; frame < 60; ++frame) Camp::Frame();
    auto* view = book->Object().GetComponentsBelow<Engine::ScrollView>().front();
    float step = -400;
    int framesLeft = 0;
    for (auto _ : state) {
        if (framesLeft-- == 0) {
            step = -step;
            framesLeft = 100;
        }
        view->MoveBy({step, 0});
        Camp::Frame();
        picture.Collect();
    }
}
BENCHMARK(BM_ScrollDragonBook)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
