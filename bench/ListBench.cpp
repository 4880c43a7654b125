// A shop's list of 300 rows: opening it, a frame while it is open, and a label that comes and goes beside it.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/EngineTypes.h"
#include "engine/core/StaticState.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTree.h"
#include "start/GameTypes.h"

using namespace Quorlan;

namespace {

// Puts a list of many rows into the game's real interface and times three things: building it with
// its first frame, a frame while it stays open, and a refresh of the widget tree when a label
// elsewhere changes. Shop loads the content and creates the interface; Open() adds the list below
// it, and Frame() runs the engine and gathers what the cameras would draw. The scene objects
// belong to the world, and Shop only points at them.
constexpr int k_rows = 300;

class Shop {
  public:
    Shop() {
        // The content folder is looked for beside the program's own folder: a program at
        // /a/bin/bench reads /a/content.
        const auto program = std::filesystem::read_symlink("/proc/self/exe");
        Engine::Resources::SetRoot((program.parent_path().parent_path() / "content").string());
        Engine::RegisterEngineTypes();
        Velmora::RegisterGameTypes();
        Engine::Templates::Load();
        // Comes after Load(), because the row extends templates that the content brings.
        Engine::Templates::LoadText(R"({"Row": {"extends": "UI_ListRow", "children": {
            "Icon": {"components": {"Widget": {"size": [170, 170]}}},
            "Name": {"extends": "UI_Text", "position": [0, 50]},
            "Note": {"extends": "UI_Text", "position": [0, -50]},
            "Buy": {"extends": "UI_Button", "position": [370, 0]}}}})",
                                    "bench");
        Engine::Input::SetScreen({1280, 720}, 160);
        interface = Engine::Templates::Create("Interface");
        // One frame passes before any measuring, so that the interface's own first layout is not
        // charged to the list.
        Engine::RunFrame(1 / 60.0f);
    }
    ~Shop() {
        Engine::World::Clear();
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
    }

    // Makes a new list on every call and forgets the pointer to the one before, so whoever calls
    // it again has to destroy the old list first.
    void Open() {
        list = Engine::Templates::CreateChild("UI_List", *interface);
        Engine::SceneObject& rows = *list->FindByPath("View/Rows");
        for (int i = 0; i < k_rows; ++i) {
            Engine::SceneObject* row = Engine::Templates::CreateChild("Row", rows);
            // Reaches every label in the row, at whatever depth, so that all of them have text to
            // lay out and draw.
            for (auto* label : row->GetComponentsBelow<Engine::Label>()) label->SetText("Thing");
        }
    }
    // The cameras are asked as well, since collecting vertices is part of what an open list costs
    // the processor.
    void Frame() {
        Engine::RunFrame(1 / 60.0f);
        for (const Engine::Camera* camera : Engine::Camera::Live()) {
            camera->Collect(m_drawn);
            benchmark::DoNotOptimize(m_drawn.Vertices().data());
        }
    }

    Engine::SceneObject* interface = nullptr;
    Engine::SceneObject* list = nullptr;

  private:
    Engine::DrawList m_drawn;
};

void BM_OpenList(benchmark::State& state) {
    Shop shop;
    for (auto _ : state) {
        shop.Open();
        shop.Frame();
        state.PauseTiming();
        // The list goes at once and off the clock, so that the next pass opens its list in an
        // interface without one.
        shop.list->DestroyNow();
        state.ResumeTiming();
    }
}
BENCHMARK(BM_OpenList)->Unit(benchmark::kMillisecond);

void BM_FrameOverList(benchmark::State& state) {
    Shop shop;
    shop.Open();
    for (auto _ : state) shop.Frame();
}
BENCHMARK(BM_FrameOverList)->Unit(benchmark::kMicrosecond);

void BM_ShowLabelBesideList(benchmark::State& state) {
    Shop shop;
    shop.Open();
    Engine::SceneObject& label =
        *Engine::Templates::CreateChild("UI_Text", *shop.interface->FindByPath("HUD"));
    for (auto _ : state) {
        // Shows the label in one pass and hides it in the next, so the figure is the mean of both.
        label.SetActive(!label.IsActiveSelf());
        // Refreshes the widgets without running a frame, which leaves only the layout work in the
        // figure.
        Engine::WidgetTree::Refresh();
    }
}
BENCHMARK(BM_ShowLabelBesideList)->Unit(benchmark::kMicrosecond);

}  // namespace
