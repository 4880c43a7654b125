#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "devtools/ConsoleCommands.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/TextMesh.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

using Engine::Rect;
using Engine::Renderer;
using Engine::Vec2;
using Engine::Vertex;

/// Points all over a part of the world, and the thing that one sees at each: what gives more than half of the
/// colour there.
class View {
  public:
    struct Point {
        Vec2 place;
        const DrawnObject* thing = nullptr;
        /// How much of what lies behind still shows.
        float open = 1;
    };

    explicit View(const Rect& area) : m_area(area), m_columns(IndexOf(area.width)) {
        for (int row = 0; row < IndexOf(area.height); ++row) {
            for (int column = 0; column < m_columns; ++column)
                m_points.push_back({{area.x + k_step * static_cast<float>(column),
                                     area.y + k_step * static_cast<float>(row)}});
        }
        std::vector<Renderer*> pictures = Renderer::Live();
        std::erase_if(pictures, [&area](const Renderer* picture) {
            return dynamic_cast<const Engine::ParticleSystem*>(picture) || picture->VeilOver().alpha <= 0 ||
                   !Engine::Camera::Main()->Sees(picture->Object().Layer()) ||
                   !picture->WorldBounds().Front().Overlaps(area);
        });
        std::ranges::sort(pictures, [](const Renderer* a, const Renderer* b) {
            if (a->Key() == b->Key()) return a->Object().InstanceId() > b->Object().InstanceId();
            return b->Key().IsBelow(a->Key());
        });
        for (Renderer* picture : pictures) LayUnderAll(*picture);
    }

    const std::vector<Point>& Points() const { return m_points; }

  private:
    static constexpr float k_step = 0.1f;
    static int IndexOf(float way) { return static_cast<int>(way / k_step); }

    void LayUnderAll(Renderer& picture) {
        Engine::DrawList list;
        list.Begin(m_area);
        list.SetVeil(picture.VeilOver());
        picture.Submit(list);
        list.Finish();
        // A text tells something, and is no thing.
        const bool isText = dynamic_cast<const Engine::TextMesh*>(&picture);
        const auto* thing = isText ? nullptr : picture.Object().Top().GetComponentBelow<DrawnObject>();
        for (const Engine::DrawList::Batch& batch : list.Batches()) {
            for (std::size_t i = 0; i < batch.vertexCount; i += 4)
                LayQuad(&list.Vertices()[batch.firstVertex + i], batch.texture->Pixels(), thing);
        }
    }

    void LayQuad(const Vertex* corners, const Engine::Image& pixels, const DrawnObject* thing) {
        const auto [left, right] = std::minmax(
            {corners[0].position.x, corners[1].position.x, corners[2].position.x, corners[3].position.x});
        const auto [bottom, top] = std::minmax(
            {corners[0].position.y, corners[1].position.y, corners[2].position.y, corners[3].position.y});
        const int lastRow = static_cast<int>(m_points.size()) / m_columns - 1;
        for (int row = std::max(0, IndexOf(bottom - m_area.y));
             row <= std::min(lastRow, IndexOf(top - m_area.y)); ++row) {
            for (int column = std::max(0, IndexOf(left - m_area.x));
                 column < std::min(m_columns, IndexOf(right - m_area.x) + 1); ++column) {
                Point& point = m_points[static_cast<std::size_t>(row * m_columns + column)];
                const float opacity = OpacityAt(point.place, corners, pixels);
                if (point.open * opacity > 0.5f) point.thing = thing;
                point.open *= 1 - opacity;
            }
        }
    }

    static float OpacityAt(Vec2 place, const Vertex* corners, const Engine::Image& pixels) {
        const Vec2 across = corners[1].position - corners[0].position;
        const Vec2 up = corners[3].position - corners[0].position;
        const Vec2 way = place - corners[0].position;
        const float size = across.x * up.y - across.y * up.x;
        const Vec2 part{(way.x * up.y - way.y * up.x) / size, (across.x * way.y - across.y * way.x) / size};
        if (size == 0 || !Rect{0, 0, 1, 1}.Contains(part)) return 0;
        const auto pixelAt = [](float from, float to, float along, int count) {
            return std::clamp(static_cast<int>(std::lerp(from, to, along) * static_cast<float>(count)), 0,
                              count - 1);
        };
        const std::uint8_t* pixel =
            pixels.At(pixelAt(corners[0].uv.x, corners[1].uv.x, part.x, pixels.width),
                      pixelAt(1 - corners[0].uv.y, 1 - corners[3].uv.y, part.y, pixels.height));
        if (corners->edge > 0) return *pixel >= corners->edge ? 1 : 0;
        // What only adds light hides nothing.
        constexpr float k_allAdded = 32767;
        const float solid = 1 - static_cast<float>(corners->effect[3]) / k_allAdded;
        return solid * static_cast<float>(pixel[3] * corners->tint[3]) / (255 * 255);
    }

    Rect m_area;
    int m_columns;
    std::vector<Point> m_points;
};

/// Where one thing shows, a finger takes it and no other.
class TouchedAsSeenTest : public WholeGameTest {
  protected:
    static void Enter(const char* levelID) {
        Game::Instance->DeleteCurrentLevel = true;
        Game::Instance->LoadLevel(levelID);
        Run(5);
        while (!IsPlaying()) Run(1);
        constexpr int k_untilAllHasAppeared = 60;
        Run(k_untilAllHasAppeared);
    }
    static void FillTheCamp() {
        ConsoleCommands::Instance()->UnfogAll();
        constexpr int k_untilTheFogIsGone = 300;
        Run(k_untilTheFogIsGone);
        ConsoleCommands::Instance()->HealAllLand();
        constexpr int k_untilItIsAlive = 60;
        Run(k_untilItIsAlive);
        DrawnObject::FreeCellOptions options;
        options.allowLootOrb = false;
        for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
            if (kind->RequiresCellPlacement || kind->IsAMonsterDef())
                DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(name), options);
        }
        constexpr int k_untilAllHaveLanded = 200;
        Run(k_untilAllHaveLanded);
        ASSERT_GT(DrawnObject::GetAllDrawnObjects().size(), 400u);
    }

    static void ExpectTouchedAsSeen() {
        constexpr double k_wanted = 0.98;
        const Rect board = Board::Instance()->Bounds().Front();
        constexpr float k_highest = 3;
        const View view({board.x - 1, board.y - 1, board.width + 2, board.height + 1 + k_highest});
        int numSeen = 0;
        int numTaken = 0;
        std::map<std::string, int> misses;
        for (const View::Point& point : view.Points()) {
            if (!point.thing) continue;
            const DrawnObject* touched = Globals::GetObjectUnderScreenPoint(
                CameraManager::Camera()->WorldToScreen(Engine::Vec3(point.place)).XY());
            ++numSeen;
            if (IsAsGoodAs(touched, *point.thing)) {
                ++numTaken;
            } else {
                ++misses[point.thing->ToString() + " gives " + (touched ? touched->ToString() : "nothing")];
            }
        }
        EXPECT_GT(numSeen, 500);
        EXPECT_GE(numTaken, k_wanted * numSeen) << testing::PrintToString(misses);
    }

  private:
    /// Where nothing can be taken, as in fog, it is enough that nothing is; only the fog's sign may be read.
    static bool IsAsGoodAs(const DrawnObject* touched, const DrawnObject& seen) {
        if (touched == &seen) return true;
        return !seen.IsInASelectableState() &&
               (!touched || !touched->IsInASelectableState() || touched->IsASign());
    }
};

TEST_F(TouchedAsSeenTest, InLevelsAndInAFullCamp) {
    Load(k_levelID);
    Game::TutorialOn = false;
    for (const char* level : {"Level_Start_2", "Level_Grasslands_3", "Level_Grasslands_7",
                              "Level_Outskirts_2", "Level_Outskirts_5", "Level_Grove_3", "Level_Grove_6",
                              "Level_Isles_4", "Level_Meadow_2", "Level_Event_Lantern_1"}) {
        SCOPED_TRACE(level);
        Enter(level);
        ExpectTouchedAsSeen();
    }
    Enter("Level_Home");
    FillTheCamp();
    ExpectTouchedAsSeen();
}

/// What sleeps can't be moved out of the way.
TEST_F(TouchedAsSeenTest, NothingFallsBehindAThingThatSleeps) {
    Load("Level_Home");
    Game::TutorialOn = false;
    ConsoleCommands::Instance()->UnfogAll();
    constexpr int k_untilTheFogIsGone = 300;
    Run(k_untilTheFogIsGone);
    const MatchObjectDefinition& chest = *MatchObjectDefinition::Find("Daily_Chest_1");
    for (const Cell* cell : Board::Cells(Board::Instance()->EmptyLivingCells)) {
        DrawnObject& fallen = *chest.CreateInMetaCell(
            Board::Instance()->GetMetaCell(cell->XIndex(), cell->YIndex(), 1, 1));
        Run(2);
        const Rect picture = Globals::GetTotalBounds(fallen.Object()).Front();
        bool isInReach = false;
        constexpr int k_steps = 10;
        for (int i = 0; i < k_steps * k_steps && !isInReach; ++i) {
            const Vec2 part{static_cast<float>(i % k_steps) + 0.5f, static_cast<float>(i / k_steps) + 0.5f};
            const Vec2 point{picture.x + picture.width * part.x / k_steps,
                             picture.y + picture.height * part.y / k_steps};
            const DrawnObject* touched = Globals::GetObjectUnderScreenPoint(
                CameraManager::Camera()->WorldToScreen(Engine::Vec3(point)).XY());
            isInReach = touched == &fallen || (touched && touched->IsInADraggableState());
        }
        EXPECT_TRUE(isInReach) << "in cell " << cell->XIndex() << ", " << cell->YIndex();
        fallen.DestroyDrawnObject();
        Run(1);
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
