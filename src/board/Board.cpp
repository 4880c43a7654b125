#include "board/Board.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "board/FogMap.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/widgets/Panel.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/ParticleManager.h"
#include "objects/DrawnObject.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::DeveloperErrors::Report;

namespace {

// World = (A x + B y, C x + D y).
constexpr float A = 1.202107f;
constexpr float B = -0.49975f;
constexpr float C = 0.261094f;
constexpr float D = 0.60745f;
constexpr float AD_minus_BC = A * D - B * C;

std::string IndexText(int x, int y) {
    return "[" + std::to_string(x) + ", " + std::to_string(y) + "]";
}

}  // namespace

Board::Board() = default;
Board::~Board() = default;

Vec2 Board::MapGridToWorld(Vec2 gridPoint) {
    return {A * gridPoint.x + B * gridPoint.y, C * gridPoint.x + D * gridPoint.y};
}

Vec2 Board::MapWorldToGrid(Vec2 worldPoint) {
    return {(D * worldPoint.x - B * worldPoint.y) / AD_minus_BC,
            (A * worldPoint.y - C * worldPoint.x) / AD_minus_BC};
}

QLIndex Board::SquareAt(Vec2 worldPoint) {
    const auto index = [](float coordinate) {
        // Far away points must not overflow it.
        constexpr float k_farthest = 1e6f;
        return static_cast<std::int32_t>(std::floor(std::clamp(coordinate, -k_farthest, k_farthest)));
    };
    const Vec2 grid = MapWorldToGrid(worldPoint);
    return {index(grid.x), index(grid.y)};
}

Engine::SceneObject* Board::InWorldUIRoot() {
    static Engine::Handle<Engine::SceneObject> s_root;
    if (s_root) return s_root.Get();
    const Board* board = Instance();
    const auto* panel = board ? board->Object().GetComponentBelow<Engine::Panel>() : nullptr;
    if (panel) {
        s_root = &panel->Object();
    } else {
        Report(
            "Could not find a game object on the Board instance that has a UI Panel for drawing in-world "
            "UI.");
    }
    return s_root.Get();
}

void Board::PutIntoWorldUI(Engine::SceneObject& widgets) {
    if (Engine::SceneObject* root = InWorldUIRoot()) {
        widgets.SetParentAtOrigin(root);
        widgets.SetLayerOnAll(root->Layer());
    }
    for (auto* widget : widgets.GetComponentsBelow<Engine::Widget>(Engine::Search::InactiveToo)) {
        widget->SetSortingLayerName("Overlay");
    }
    widgets.SetLocalScale(Component_ProgressMeter::k_NGUItoWorldProgressMeterScale);
}

Engine::SceneObject* Board::CreateInWorldUI(const std::string& templateName, Engine::Vec3 position) {
    Engine::SceneObject* widgets = Globals::CreateFromPrefab(templateName);
    if (!widgets) return nullptr;
    PutIntoWorldUI(*widgets);
    widgets->SetPosition(position);
    return widgets;
}

Engine::Vec3 Board::CentralParticleLocator() {
    const Board* board = Instance();
    return {board->CenterX(), board->CenterY(), k_zForLevelParticles};
}

bool Board::InBounds(int xIndex, int yIndex, bool alsoCheckForNullInternalCells) const {
    return xIndex >= 0 && yIndex >= 0 && xIndex < m_widthInCells && yIndex < m_heightInCells &&
           (!alsoCheckForNullInternalCells || CellAt(xIndex, yIndex));
}

bool Board::InBounds(Vec2 gridPoint, bool alsoCheckForNullInternalCells) const {
    return gridPoint.x >= 0 && gridPoint.y >= 0 && gridPoint.x < m_widthInCells &&
           gridPoint.y < m_heightInCells &&
           InBounds(static_cast<int>(gridPoint.x), static_cast<int>(gridPoint.y),
                    alsoCheckForNullInternalCells);
}

bool Board::InBounds_WorldSpace(Vec2 worldPoint, bool alsoCheckForNullInternalCells) const {
    return InBounds(MapWorldToGrid(worldPoint), alsoCheckForNullInternalCells);
}

Vec2 Board::GetRandomPointOnInternalGridJoint() const {
    const int x = Globals::RandomInt(1, m_widthInCells - 1);
    const int y = Globals::RandomInt(1, m_heightInCells - 1);
    return MapGridToWorld(static_cast<float>(x), static_cast<float>(y));
}

Cell* Board::GetCell(int boardX, int boardY, bool errorOnOutofBounds, bool errorOnInternalNull) const {
    if (!InBounds(boardX, boardY)) {
        if (errorOnOutofBounds) {
            Report("Trying to access Board Cell out of bounds: " + IndexText(boardX, boardY) + "   :(");
        }
        return nullptr;
    }
    Cell* cell = CellAt(boardX, boardY);
    if (!cell && errorOnInternalNull) {
        Report("Trying to access internal null Board Cell at: " + IndexText(boardX, boardY) + "   :(");
    }
    return cell;
}

Cell* Board::GetCell(Vec2 worldPoint, bool errorOnOutofBounds, bool errorOnInternalNull) const {
    const QLIndex square = SquareAt(worldPoint);
    return GetCell(square.x, square.y, errorOnOutofBounds, errorOnInternalNull);
}

Cell* Board::GetCellNear(Vec2 worldPoint) const {
    if (Cell* cell = GetCell(worldPoint)) return cell;
    Cell* nearest = nullptr;
    float nearestDistance = std::numeric_limits<float>::max();
    for (Cell* cell : m_cells) {
        if (!cell) continue;
        const float distance = (cell->Center() - worldPoint).SquaredLength();
        if (distance >= nearestDistance) continue;
        nearest = cell;
        nearestDistance = distance;
    }
    if (!nearest) Report("Ended with a null cell in GetCellNear(), which should be impossible.");
    return nearest;
}

Component_FilledWithDeath& Board::AddDeathComponentToCell(Cell& cell) {
    if (cell.Dead()) return *cell.DeathComponent();
    auto& death = cell.Object().AddComponent<Component_FilledWithDeath>();
    death.Event_OnRevived.Add([&cell] { cell.CellReturnedToLife(); });
    death.Event_OnGradeChanged.Add([&cell] {
        if (cell.Occupant()) cell.Occupant()->RefreshDeathLevel();
    });
    cell.m_deathComponent = &death;
    DeadCells.push_back(&cell);
    if (cell.IsOutterRingCell) OutterRingDeadCells.push_back(&cell);
    std::erase(EmptyLivingCells, &cell);
    std::erase(LivingCells, &cell);
    return death;
}

void Board::SetLandHealthStats(int& unhealedCellCount, int& healedCellCount, int& foggedCellCount) const {
    unhealedCellCount = static_cast<int>(DeadCells.size());
    healedCellCount = static_cast<int>(LivingCells.size());
    foggedCellCount = 0;
    Map().Ground.Enumerate([&](QLIndex cell, const TiledTile* ground) {
        if (m_fogMap->IsClearAt(cell.x, cell.y)) return;
        ++foggedCellCount;
        if (ground) ++unhealedCellCount;
    });
}

int Board::GetHealedCellCount() const {
    int unhealed = 0, healed = 0, fogged = 0;
    SetLandHealthStats(unhealed, healed, fogged);
    return healed;
}

bool Board::IsLevelDying() const {
    return static_cast<int>(LivingCells.size()) <= k_tilesLeftAtWhichToAddLevelDyingVFX;
}

std::string Board::LevelDyingParticleKey() const {
    return "levelDyingParticles" + std::to_string(LivingCells.size());
}

void Board::TryAddLevelDyingVFX() {
    if (!IsLevelDying()) return;
    ParticleManager::AddLoopedParticlesAt(PrefabDB::kPrefabName_ParticlesLevelDying, CentralParticleLocator(),
                                          LevelDyingParticleKey());
}

void Board::TryRemoveLevelDyingVFX() {
    if (!IsLevelDying()) return;
    ParticleManager::RemoveLoopedParticlesFrom(PrefabDB::kPrefabName_ParticlesLevelDying,
                                               LevelDyingParticleKey(), false);
}

void Board::LogTotalDeadTilePoints() const {
    int total = 0;
    for (const Cell* cell : DeadCells) total += cell->DeathComponent()->DeadLevel()->HP;
    Engine::Log::Info("Death Count: " + std::to_string(total));
}

}  // namespace Quorlan::Velmora
