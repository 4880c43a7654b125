#include <algorithm>
#include <chrono>
#include <exception>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/CloudDungeon.h"
#include "board/Component_FilledWithDeath.h"
#include "board/FogMap.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "game/CameraManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_Level.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// Around the grid, widened by a margin in cells. Its depth never excludes anything.
Engine::Bounds BoundsAround(int width, int height, int margin) {
    const float low = static_cast<float>(-margin);
    const float right = static_cast<float>(width + margin);
    const float top = static_cast<float>(height + margin);
    constexpr float k_halfDepth = 999999 * 0.5f;
    return Engine::Bounds::FromMinMax(
        {Board::MapGridToWorld(low, top).x, Board::MapGridToWorld(low, low).y, -k_halfDepth},
        {Board::MapGridToWorld(right, low).x, Board::MapGridToWorld(right, top).y, k_halfDepth});
}

void LogCreationTime(const MatchObjectDefinition& definition, std::chrono::steady_clock::time_point start) {
    const auto elapsed = std::chrono::steady_clock::now() - start;
    Globals::LogDebugMessage(
        std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(elapsed).count()) +
        " to create [" + definition.EnglishName + "]");
}

}  // namespace

void Board::LoadNewBoard(Level& levelOwner, MapData mapData) {
    m_ownerLevel = &levelOwner;
    m_mapData = std::move(mapData);
    m_widthInCells = Map().m_widthInCells;
    m_heightInCells = Map().m_heightInCells;
    m_totalCellCount = m_widthInCells * m_heightInCells;
    m_cells.assign(static_cast<std::size_t>(m_totalCellCount), nullptr);

    // Ground always comes from the map; the rest of a saved cell is as the player left it.
    SurveySavedCells();
    CreateFog();
    LoadBoardLayerFromData(MapTileLayerID::Ground, Map(), false);
    LockInBounds();
    LoadFromSave_DeathLayer();
    LoadBoardLayerFromData(MapTileLayerID::Death, Map(), true);
    GatherEggDataFromMapEntitiesLayer();
    LoadFromSave_EntitiesLayer();
    LoadBoardLayerFromData(MapTileLayerID::Entities, Map(), true);
    m_fogMap->SetVisibilityOfFogUI();
    FinishBoardCreation();
}

void Board::AdditivelyAddBoardLayerFromData(MapTileLayerID layerID, const MapData& mapData) {
    LoadBoardLayerFromData(layerID, mapData, false);
}

void Board::LockInBounds() {
    constexpr int k_marginForOffGridObjects = 3;
    m_bounds = BoundsAround(m_widthInCells, m_heightInCells, 0);
    m_boundsWideForOffGridObjects = BoundsAround(m_widthInCells, m_heightInCells, k_marginForOffGridObjects);
    if (CameraManager::Exists()) CameraManager::Instance()->bounds = m_bounds;
}

void Board::LoadBoardLayerFromData(MapTileLayerID layerID, const MapData& mapData,
                                   bool skipCellsAlreadyLoadedFromSave) {
    const MapData::Tiles& tiles = mapData.Layer(layerID);
    for (int x = 0; x < tiles.Width(); ++x) {
        for (int y = 0; y < tiles.Height(); ++y) {
            if (skipCellsAlreadyLoadedFromSave && CellsThatHadSaveDataWithLastLoad.Get({x, y})) continue;
            if (m_fogMap->FoggedAt(x, y)) continue;
            LoadCellFromMapData(tiles.Get({x, y}), x, y, layerID);
        }
    }
}

void Board::LoadCellFromMapData(const TiledTile* tile, int x, int y, MapTileLayerID layerID) {
    const bool isGround = layerID == MapTileLayerID::Ground;
    if (!tile) {
        if (isGround) --m_totalCellCount;
        return;
    }
    if (isGround) return CreateCell(*tile, x, y);
    if (tile->IsStartingCameraLocation) {
        if (layerID == MapTileLayerID::Death) StartCameraAt(x, y);
        return;
    }
    if (!InBounds(x, y, true)) {
        Report("Trying to load " + EnumText::Of(layerID) +
               " cell layer data in a square that has no ground tile (and thus a null cell). Index: (" +
               std::to_string(x) + ", " + std::to_string(y) + ")");
        return;
    }
    if (layerID == MapTileLayerID::Death) {
        Cell& cell = *CellAt(x, y);
        AddDeathComponentToCell(cell).InitDeadLevel(tile->DeadLevelValue, cell.Object(), true);
    } else if (layerID == MapTileLayerID::Entities) {
        LoadCellFromMapData_Entities(*tile, x, y);
    } else {
        Report("Trying to load a tile in Board from an unhandled Map Layer: " + EnumText::Of(layerID));
    }
}

void Board::StartCameraAt(int x, int y) {
    // Land that comes to light later leaves the camera where the player has it.
    if (m_ownerLevel->LoadComplete) return;
    m_cameraLocationFoundInMapFile = true;
    if (!CameraManager::Exists()) return;
    const Engine::Vec2 corner = MapGridToWorld(static_cast<float>(x), static_cast<float>(y));
    CameraManager::Instance()->CenterAt(corner.x, corner.y);
}

void Board::CreateCell(const TiledTile& tile, int x, int y) {
    // What stands on the land that is there already would lose its place.
    if (!InBounds(x, y) || CellAt(x, y)) return;
    Engine::SceneObject* object = Globals::CreateFromPrefab(tile.Prefab);
    Cell* cell = object ? object->GetComponent<Cell>() : nullptr;
    if (!cell) {
        Report("The ground tile " + std::to_string(tile.ID) + " has no template with a Cell.");
        return;
    }
    cell->Initialize(*this, x, y);
    m_cells[static_cast<std::size_t>(x * m_heightInCells + y)] = cell;
    EmptyCells.push_back(cell);
    EmptyLivingCells.push_back(cell);
    LivingCells.push_back(cell);
    AllCells.push_back(cell);
}

void Board::LoadCellFromMapData_Entities(const TiledTile& tile, int x, int y) {
    const std::string place = "Level " + m_ownerLevel->ID() + " has ";
    if (!tile.Prefab) {
        Report(place + "entity with null prefab. Tile GID: " + std::to_string(tile.ID));
        return;
    }
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(tile.Prefab->TemplateName());
    if (definition && definition->WinProxyPrefab && m_ownerLevel->Data().EverCompleted()) {
        definition = MatchObjectDefinition::Find(definition->WinProxyPrefab->TemplateName());
    }
    if (!definition) {
        Report(place + "an entity without a definition: " + tile.Prefab->TemplateName());
        return;
    }
    MetaCell target =
        GetMetaCell(x, y, definition->WidthInTiles, definition->HeightInTiles, OOBErrorTypeID::ShowIfAnyOOB);
    if (!target) return;
    if (const TiledTile* keyhole = Map().Keyholes.Get({x, y})) {
        // The thing under a Keys tile is what the keyhole there asks for.
        CloudDungeon::MakeCellKeyhole(target, keyhole->FogGroup, *definition);
        return;
    }
    try {
        const auto start = std::chrono::steady_clock::now();
        definition->CreateInMetaCell(target, /* isLevelLoad */ true, /* isFromFreshMapData */ true);
        if (DEBUG::PrintObjectCreationTimes) LogCreationTime(*definition, start);
    } catch (const std::exception& error) {
        Report("Error loading cell Entity (tile GID: " + std::to_string(tile.ID) +
               ") from XML in level: " + m_ownerLevel->ID() + "\n" + error.what());
    }
}

void Board::GatherEggDataFromMapEntitiesLayer() {
    const MapData::Tiles& tiles = Map().Entities;
    for (int x = 0; x < tiles.Width(); ++x) {
        for (int y = 0; y < tiles.Height(); ++y) {
            if (const TiledTile* tile = tiles.Get({x, y})) TryCatalogLevelEgg(*tile);
        }
    }
}

void Board::TryCatalogLevelEgg(const TiledTile& tile) {
    if (!tile.Prefab) {
        Report(tile.IsStartingCameraLocation
                   ? "Found Starting Camera location on Entities Layer instead of Dead Layer."
                   : "In GatherEggDataFromMapEntitiesLayer() found Entity Tile with null prefab. ID: " +
                         std::to_string(tile.ID));
        return;
    }
    const std::string& name = tile.Prefab->TemplateName();
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(name);
    if (!definition) {
        Report("Map has prefab ID in a tile which has no exported MatchObjectDefinition from Objects.xlsx: " +
               name);
        return;
    }
    if (!definition->IsEgg) return;
    if (definition->Categories.empty()) {
        Report(
            "Map has prefab ID in a tile which has a null categories list, but are marked as IsEgg in data "
            "so they are expected to have a category: " +
            name);
        return;
    }
    const bool isNew = std::ranges::find(LevelEggPrefabNames, name) == LevelEggPrefabNames.end();
    if (isNew && definition->HasCategory(CategoryID::Eggs)) LevelEggPrefabNames.push_back(name);
}

void Board::FinishBoardCreation() {
    SetAllCellDirectionalLinks();
    InitOutterRing();
    // A level that was left before gets its own camera back.
    if (!SaveData_Level::CurrentLoadedData) PlaceCamera();
}

void Board::PlaceCamera() const {
    if (!CameraManager::Exists()) return;
    CameraManager& camera = *CameraManager::Instance();
    const LevelData& data = m_ownerLevel->Data();
    if (data.HasStartCameraVars) {
        camera.CenterAt(data.StartCameraPosition.x, data.StartCameraPosition.y);
        camera.SetZoom(data.StartZoom(GuiManager::Aspect4x3()));
    } else if (!m_cameraLocationFoundInMapFile) {
        camera.CenterAt(CenterX(), CenterY());
    }
}

void Board::SetCellDirectionalLinks(int x, int y) {
    Cell* cell = CellAt(x, y);
    if (!cell) return;
    cell->SetNeighbors(GetCell(x - 1, y), GetCell(x + 1, y), GetCell(x, y - 1), GetCell(x, y + 1));
    cell->InitWallsAndTufts();
}

void Board::SetCellDirectionalLinks_PlusNeighbors(int x, int y) {
    for (const QLIndex cell : {QLIndex{x, y}, {x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
        if (InBounds(cell.x, cell.y)) SetCellDirectionalLinks(cell.x, cell.y);
    }
}

void Board::SetAllCellDirectionalLinks() {
    for (int x = 0; x < m_widthInCells; ++x) {
        for (int y = 0; y < m_heightInCells; ++y) SetCellDirectionalLinks(x, y);
    }
}

void Board::AddFirstCellInLineToRing(int x, int y, int xDelta, int yDelta) {
    const int startX = x;
    const int startY = y;
    while (InBounds(x, y) && !CellAt(x, y)) {
        x += xDelta;
        y += yDelta;
    }
    Cell* cell = GetCell(x, y);
    // On boards with holes several lines can end at one cell; it counts again only where it is the rim
    // itself.
    const bool isOnRim = x == startX && y == startY;
    if (!cell || (cell->IsOutterRingCell && !isOnRim)) return;
    cell->IsOutterRingCell = true;
    OutterRingCells.push_back(cell);
    if (cell->Dead()) OutterRingDeadCells.push_back(cell);
}

void Board::InitOutterRing() {
    const int right = m_widthInCells - 1;
    const int top = m_heightInCells - 1;
    for (int x = 0; x < right; ++x) AddFirstCellInLineToRing(x, top, 0, -1);
    for (int y = top; y > 0; --y) AddFirstCellInLineToRing(right, y, -1, 0);
    for (int x = right; x > 0; --x) AddFirstCellInLineToRing(x, 0, 0, 1);
    for (int y = 0; y < top; ++y) AddFirstCellInLineToRing(0, y, 1, 0);
}

}  // namespace Quorlan::Velmora
