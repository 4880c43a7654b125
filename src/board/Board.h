#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "board/MetaCell.h"
#include "engine/core/Vectors.h"
#include "engine/scene/Handle.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/QLIndex.h"
#include "foundation/Singleton.h"
#include "foundation/Tuning.h"
#include "levels/MapData.h"

namespace Quorlan::Velmora {

class Cell;
class Component_FilledWithDeath;
class DrawnObject;
class FogMap;
class Level;
class MatchObjectDefinition;
struct SaveData_Board;
struct SaveData_DrawnObject;
struct SaveData_FogMap;

enum class CellProximitySearchTypeID {
    RandomFromAll,  // any place within the radius
    PreferCloser,   // one of the nearest
};
enum class CellAdjacencySearchTypeID {
    PreferAdjacent,  // rather beside, above or below than across the corner
    AllowAll,
};
enum class DeadCellSearchID { Any, NeedsHealing };
/// What is reported about a rectangle that doesn't lie on the board.
enum class OOBErrorTypeID { SuppressErrors, ShowIfLowerLeftAnchorIsOOB, ShowIfAnyOOB, ShowIfOverNullCell };

/// Where a thing of some size may go: `board.GetMetaCellNear({.near = point, .width = 2, .height = 2})`.
struct MetaCellSearch {
    /// The search goes outward from the rectangle whose lower left cell is here.
    Engine::Vec2 near;
    int innerCellWidth = 1;
    int innerCellHeight = 1;
    bool allowOverlapOfCenter = true;
    /// In cells; negative for the whole board.
    int maxSearchCellRadius = -1;
    /// Of the place that is looked for.
    int width = 1;
    int height = 1;
    CellProximitySearchTypeID searchType = CellProximitySearchTypeID::PreferCloser;
    CellAdjacencySearchTypeID adjacencyPreference = CellAdjacencySearchTypeID::AllowAll;
    bool allowDeadCells = false;
    bool allowOccupiedCells = false;
    bool allowStickyCells = true;
    /// What else it must be like; nothing if empty.
    std::function<bool(const MetaCell&)> condition;
    /// Of equal places the nearest to here; without it, any of them.
    std::optional<Engine::Vec2> from;

    /// From all around a thing's place.
    MetaCellSearch& Around(const MetaCell& searchAround);
    MetaCellSearch& SizeOf(const DrawnObject& object);
};

/// The grid of land that a level is played on. Cell (i, j) covers [i, i+1) x [j, j+1) in grid coordinates;
/// x runs to the right and a little up, y up and to the left.
class Board : public Singleton<Board>, public BoardTuning {
  public:
    using Cells = std::vector<Cell*>;

    static constexpr float k_zForLevelParticles = -5;
    static constexpr int k_mostCellsWithAppearAnims = 150;

    Board();
    ~Board() override;

    // --- coordinates ---
    static Engine::Vec2 MapGridToWorld(Engine::Vec2 gridPoint);
    static Engine::Vec2 MapGridToWorld(float x, float y) { return MapGridToWorld({x, y}); }
    static Engine::Vec2 MapWorldToGrid(Engine::Vec2 worldPoint);
    /// The grid goes on beside the board.
    static QLIndex SquareAt(Engine::Vec2 worldPoint);

    int Width() const { return m_widthInCells; }
    int Height() const { return m_heightInCells; }
    /// In the world.
    const Engine::Bounds& Bounds() const { return m_bounds; }
    float CenterX() const { return m_bounds.center.x; }
    float CenterY() const { return m_bounds.center.y; }
    /// The parent of widgets that stand on the board: meters, pop-ups, notes. None, with a report, without
    /// one.
    static Engine::SceneObject* InWorldUIRoot();
    /// Widgets in the board's size, drawn above whatever stands or flies there.
    static void PutIntoWorldUI(Engine::SceneObject& widgets);
    static Engine::SceneObject* CreateInWorldUI(const std::string& templateName, Engine::Vec3 position);
    /// Where the level begins.
    void PlaceCamera() const;
    /// Where effects for the whole board play.
    static Engine::Vec3 CentralParticleLocator();

    bool InBounds(int xIndex, int yIndex, bool alsoCheckForNullInternalCells = false) const;
    bool InBounds(Engine::Vec2 gridPoint, bool alsoCheckForNullInternalCells = false) const;
    bool InBounds_WorldSpace(Engine::Vec2 worldPoint, bool alsoCheckForNullInternalCells = false) const;
    /// Things that fly may go a little beyond the land.
    bool InWideBounds_WorldSpace(Engine::Vec3 pos) const {
        return m_boundsWideForOffGridObjects.Contains(pos);
    }
    /// Only for valid indices.
    bool OverNullCell(int xIndex, int yIndex) const { return !CellAt(xIndex, yIndex); }
    Engine::Vec2 GetRandomPointOnInternalGridJoint() const;

    // --- cells; null where there is none ---
    Cell* GetCell(int boardX, int boardY, bool errorOnOutofBounds = false,
                  bool errorOnInternalNull = false) const;
    Cell* GetCell(Engine::Vec2 worldPoint, bool errorOnOutofBounds = false,
                  bool errorOnInternalNull = false) const;
    /// Never null on a board that has cells.
    Cell* GetCellNear(Engine::Vec2 worldPoint) const;

    // All in the order in which the cells came to be so.
    Cells LivingCells;
    /// Without a thing on them, dead or alive.
    Cells EmptyCells;
    Cells EmptyLivingCells;
    Cells DeadCells;
    Cells AllCells;
    Cells OutterRingCells;
    Cells OutterRingDeadCells;
    bool HasDeadCells() const { return !DeadCells.empty(); }

    /// The caller sets its grade.
    Component_FilledWithDeath& AddDeathComponentToCell(Cell& cell);
    /// Land under fog counts as not healed.
    void SetLandHealthStats(int& unhealedCellCount, int& healedCellCount, int& foggedCellCount) const;
    int GetHealedCellCount() const;
    /// The gloom over a dying level thickens with each of its last cells that dies, and thins in the same
    /// steps: called after a cell has left the living, and before one joins them.
    void TryAddLevelDyingVFX();
    void TryRemoveLevelDyingVFX();
    void LogTotalDeadTilePoints() const;

    /// On large boards things are simply there when a level opens.
    bool PlayObjectAppearAnimsOnLoad() const { return m_totalCellCount <= k_mostCellsWithAppearAnims; }

    // --- places of several cells; the empty meta-cell where there is none ---
    MetaCell GetMetaCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight,
                         OOBErrorTypeID errorType = OOBErrorTypeID::SuppressErrors) const;
    /// The place that a thing covers when its middle is here, moved inward at the rim; over a hole the
    /// nearest other place, whatever stands there.
    MetaCell GetMetaCell_CenteredOn(Engine::Vec2 worldPoint, int metaWidth, int metaHeight,
                                    bool errorIfOverNullCell = false) const;
    MetaCell GetMetaCell_CenteredOn(Engine::Vec2 worldPoint, const DrawnObject& forObject,
                                    bool errorIfOverNullCell = false) const;
    static int GetLowerLeftMetaCellCornerIndex(float metaCellCenterCoordinate, int dimensionSizeInCells);
    MetaCell GetMetaCellNear(const MetaCellSearch& search) const;
    /// As GetMetaCellNear, but never where something stands.
    MetaCell GetEmptyMetaCellNear(MetaCellSearch search) const;
    MetaCell GetClosestMetaCellToScreenCenter() const;
    int MaxCellCountToEdgeOfBoardFrom(const Cell& start) const;

    /// Before each search for off-grid things that would merge: notes what flies above each square of the
    /// grid.
    void UpdateOffGridMatchLocations(const std::vector<DrawnObject*>& objectsOfType);
    /// Reserves those above the requester's square and, as long as there are any, its neighbours. There need
    /// be no land below.
    void FindAvailableMatchesFor_OffGrid(std::vector<DrawnObject*>& partners, DrawnObject& requester);
    /// The same for the neighbours of a square.
    void FindMatchesAround_OffGrid(QLIndex square, std::vector<DrawnObject*>& partners,
                                   DrawnObject& requester);

    // --- room ---
    /// Some cells always stay free, so that the player can move things.
    bool BoardTooFullFor(const MatchObjectDefinition& def) const;
    bool BoardTooFullFor(ObjectTemplate prefab) const;
    bool BoardTooFullFor(std::string_view prefabName) const;
    bool BoardTooFullForBeingToMakeNewObjects() const;
    bool BoardTooFullForBeingToHarvest() const;

    /// The cells at this distance, clockwise from the upper left.
    Cells GetCellRing(const Cell& center, int radius) const;
    static void RemoveOccupiedCells(Cells& cells);
    static void RemoveDeadCells(Cells& cells);
    Cell* GetEmptyCellNear(Engine::Vec2 nearPosition, int searchCellRadius,
                           CellProximitySearchTypeID searchType, bool allowDeadCells) const;
    /// The position itself when nothing is free.
    Engine::Vec2 GetEmptyWorldPointNear(Engine::Vec2 nearPosition, int searchCellRadius,
                                        CellProximitySearchTypeID searchType, bool allowDeadCells) const;
    Cell* GetRandomEmptyCell() const;
    Cell* GetRandomEmptyLivingCell() const;
    Cell* GetRandomLivingCell(bool preferEmpty) const;
    /// The nearest first.
    Cells GetDeadCellsClosestTo(Engine::Vec2 searchStart, int numToFind,
                                DeadCellSearchID deadSearchType) const;
    std::vector<MetaCell> GetMetaCellsWithOccupantOfType(const MatchObjectDefinition& defToMatch,
                                                         bool allowDeadCells) const;
    /// Of these only the nearest to the given place in the chain, unless that is negative.
    std::vector<MetaCell> GetMetaCellsWithOccupantOfSameChainAs(const std::string& chain,
                                                                int chainIndexToBiasToward,
                                                                bool allowDeadCells) const;

    // --- fog ---
    std::unique_ptr<FogMap> m_fogMap;
    /// Its fog has cleared: the map's land and things come to light.
    void LoadCellDuringGameplay_Unfogged(int x, int y);
    /// The other cells that the thing covers whose lower left cell is here; none for a small one.
    std::vector<IntCoordinate2D> Fog_PreLoadCellEntity_GetDependentCellCoords(int x, int y) const;

    // --- loading ---
    /// Builds the whole board; once per level.
    void LoadNewBoard(Level& levelOwner, MapData mapData);
    /// Lays another map's layer over the board. The caller calls SetAllCellDirectionalLinks afterwards.
    void AdditivelyAddBoardLayerFromData(MapTileLayerID layerID, const MapData& mapData);
    void SetAllCellDirectionalLinks();
    /// The eggs on this level's map, each kind once.
    std::vector<std::string> LevelEggPrefabNames;
    const MapData& Map() const { return *m_mapData; }
    SaveData_Board GetSaveDataObject() const;

  private:
    bool IsLevelDying() const;
    /// Of the effect that belongs to the present number of living cells.
    std::string LevelDyingParticleKey() const;

    friend class MetaCell;

    Cell* const& CellAt(int x, int y) const { return m_cells[x * m_heightInCells + y]; }

    // _Loading
    void LockInBounds();
    void LoadBoardLayerFromData(MapTileLayerID layerID, const MapData& mapData,
                                bool skipCellsAlreadyLoadedFromSave);
    void LoadCellFromMapData(const TiledTile* tile, int x, int y, MapTileLayerID layerID);
    void CreateCell(const TiledTile& tile, int x, int y);
    void LoadCellFromMapData_Entities(const TiledTile& tile, int x, int y);
    void StartCameraAt(int x, int y);
    void GatherEggDataFromMapEntitiesLayer();
    void TryCatalogLevelEgg(const TiledTile& tile);
    void FinishBoardCreation();
    void SetCellDirectionalLinks(int x, int y);
    void SetCellDirectionalLinks_PlusNeighbors(int x, int y);
    void InitOutterRing();
    void AddFirstCellInLineToRing(int x, int y, int xDelta, int yDelta);

    // _Record
    void SurveySavedCells();
    void CreateFog();
    void RestoreBoughtLand(const SaveData_FogMap& savedFog) const;
    void LoadFromSave_DeathLayer();
    void LoadFromSave_EntitiesLayer();
    DrawnObject* LoadFromSave_SingleEntity(SaveData_DrawnObject record);

    // _Places
    bool WouldMetaCellBeOutOfBounds_OrOverNullCell(int boardX, int boardY, int metaCellWidth,
                                                   int metaCellHeight, OOBErrorTypeID errorType) const;
    bool WouldMetaCellBeOverNullCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight,
                                     bool errorIfNull) const;
    void CollectPlacesInRing(const Cell& anchor, int radius, const MetaCellSearch& search) const;
    void PreferPlacesBeside(const Cell& anchor, const MetaCellSearch& search) const;

    // _OffGridMatches
    bool ClaimMatchesBesideLand(QLIndex square, std::vector<DrawnObject*>& partners,
                                DrawnObject& requester) const;

    // _Room
    template <typename Matches>
    std::vector<MetaCell> GetMetaCellsOfOccupants(bool allowDeadCells, Matches&& matches) const;

    std::optional<MapData> m_mapData;
    Level* m_ownerLevel = nullptr;
    int m_widthInCells = 0;
    int m_heightInCells = 0;
    int m_totalCellCount = 0;
    Engine::Bounds m_bounds;
    Engine::Bounds m_boundsWideForOffGridObjects;
    /// Their land and things came from the player's save.
    QLGrid<bool> CellsThatHadSaveDataWithLastLoad;
    bool m_cameraLocationFoundInMapFile = false;
    /// Column by column, null in holes and under fog. Never grows while the board stands.
    std::vector<Cell*> m_cells;
    /// On which the last search noted what flies above them.
    Cells m_cellsWithOffGridMatchObjects;
    /// What it found above squares without a cell.
    std::unordered_map<QLIndex, std::vector<Engine::Handle<DrawnObject>>> m_offGridMatchObjectsBesideLand;
    /// Of the search that is under way; kept so that a search needs no new memory.
    mutable std::vector<MetaCell> m_placesFound;
};

}  // namespace Quorlan::Velmora
