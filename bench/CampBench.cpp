// A frame of the real camp, with as many things and dragons as somebody has after months.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "board/Board.h"
#include "creatures/Monster.h"
#include "engine/EngineTypes.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "engine/core/StoredSettings.h"
#include "engine/drive/Frame.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "game/Game.h"
#include "game/StartGame.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"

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
        while (Game::GameState != GameStateID::InLevel) Frame();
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

  private:
    std::string m_folder;
};

void BM_FrameOfCampWithDragons(benchmark::State& state) {
    Camp camp;
    Camp::Fill("Dragon_Crimson_1_Root", state.range(0));
    for (int frame = 0; frame < 300; ++frame) Camp::Frame();
    for (auto _ : state) Camp::Frame();
}
BENCHMARK(BM_FrameOfCampWithDragons)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
