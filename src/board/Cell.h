#pragma once

#include <array>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "foundation/FogGroupID.h"
#include "foundation/Timer.h"
#include "foundation/Tuning.h"

namespace Quorlan::Engine {
class Renderer;
}

namespace Quorlan::Velmora {

class Board;
class Component_FilledWithDeath;
class Component_KeyObject;
class Component_ProgressMeter;
class DrawnObject;
class MatchObjectDefinition;
struct SaveData_Cell;

/// One square of the board.
class Cell : public Engine::Component, public CellTuning {
  public:
    using List = std::vector<DrawnObject*>;

    static constexpr float k_deadingMeterTimout = 3;

    static void Describe(Engine::TypeDescriber<Cell>& type);

    void Initialize(Board& board, int xIndex, int yIndex);
    /// Null where there is none.
    void SetNeighbors(Cell* left, Cell* right, Cell* down, Cell* up);
    /// Follows the neighbours: where there is none, the land's side and its grass show.
    void InitWallsAndTufts();
    void OnDump(nlohmann::ordered_json& out) const override;

    int XIndex() const { return m_xIndex; }
    int YIndex() const { return m_yIndex; }
    /// In the world.
    Engine::Vec2 Center() const { return m_center; }
    float X() const { return m_center.x; }
    float Y() const { return m_center.y; }
    bool ContainsPoint(Engine::Vec2 worldPoint) const;
    std::string UniqueCellID() const;
    std::string ToString() const;
    Engine::Renderer* Renderer() const;

    Cell* Left() const { return m_left; }
    Cell* Right() const { return m_right; }
    Cell* Up() const { return m_up; }
    Cell* Down() const { return m_down; }

    // --- what stands on it ---
    bool Occupied() const { return m_occupant != nullptr; }
    DrawnObject* Occupant() const { return m_occupant; }
    /// Merging on top of the occupant.
    bool OverlapOccupied() const { return m_overlapOccupant != nullptr; }
    DrawnObject* OverlapOccupant() const { return m_overlapOccupant; }
    bool EmptyAndAlive() const { return !m_occupant && !m_deathComponent; }
    bool HasAnyLivingNeighbors() const;
    bool HasAnyEmptyAdjacentLivingCells() const;
    List GetOffGridObjectsAboveMe() const;

    bool CanBeOccupiedBy(const DrawnObject& object) const;
    bool CanBeOverlapOccupiedBy(const DrawnObject& object) const;
    bool OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const;
    /// Both refuse, with a report, when there is one already.
    bool SetOccupant(DrawnObject& object);
    bool SetOverlapOccupant(DrawnObject& object);
    /// Pulling a thing off dead land heals it.
    void ClearOccupant();
    void ClearOverlapOccupant();

    void HighlightRed();
    void Unhighlight();
    bool HighlightedRed() const;

    // --- one step of the search for what would merge; MetaCell leads it ---
    void RecursiveFindMatches(const MatchObjectDefinition& definition, List& partners,
                              DrawnObject& requestor) const;
    void RecursiveFindMatches_NoReservation(const MatchObjectDefinition& definition, List& partners,
                                            const DrawnObject& requestor,
                                            std::unordered_set<const Cell*>& cellsChecked) const;
    /// Over this cell and, as long as there are any, its neighbours. Board::UpdateOffGridMatchLocations comes
    /// first.
    void FindAvailableMatchesFor_OffGrid(const DrawnObject& master, List& partners, DrawnObject& requester);
    void ClearOffGridMatchObjects() { m_offGridMatchObjects.clear(); }
    void AddOffGridMatchObject(DrawnObject& object);

    // --- death and healing ---
    Component_FilledWithDeath* DeathComponent() const { return m_deathComponent; }
    bool Dead() const { return m_deathComponent != nullptr; }
    /// An enemy is killing it; at 1 it dies, at a random grade up to the given one.
    void AddDeadeningProgress(float percentTowardDead, int maxPossibleDeadLevel);
    void MakeDead(int deadLevel);
    void TryInstantHeal();
    /// Over a moment. False on living land.
    bool TryInfiniteHeal();
    bool TryInfiniteHealNeighbors();

    // --- its record ---
    SaveData_Cell GetSaveDataObject() const;
    void InitFromLoadedData(const SaveData_Cell& record);

    /// Things on it can't be dragged.
    bool IsSticky = false;
    /// Part of the board's rim, where enemies come from.
    bool IsOutterRingCell = false;
    /// A keyhole takes only its key, until that has opened it.
    bool IsKeyhole = false;
    bool IsUnlocked = false;
    FogGroupID KeyedFogGroupId = FogGroupID::NONE;
    const MatchObjectDefinition* KeyObjectDefinition = nullptr;
    /// Stands in a locked keyhole.
    Engine::Handle<Component_KeyObject> KeyObjectSilhoutte;
    bool IsLockedKeyhole() const { return IsKeyhole && !IsUnlocked; }
    /// From now on it is a cell like any other.
    void Unlock();

  private:
    friend class Board;

    static constexpr int k_sides = 4;

    bool RefusesAsKeyhole(const DrawnObject& object) const;
    void TryAddPendingKeyholeParticles();
    void TryRemovePendingKeyholeParticles();
    std::array<Cell*, k_sides> Neighbors() const { return {m_left, m_right, m_up, m_down}; }

    bool UpdateWall();
    bool UpdateTufts();

    bool MatchesOccupant(const MatchObjectDefinition& definition, const DrawnObject& requestor) const;
    bool PartnerHasPlace() const;
    bool CheckForOffGridMatchPartners(const DrawnObject& master, List& partners, DrawnObject& requester);
    void RecursiveFindMatches_OffGrid(const DrawnObject& master, List& partners, DrawnObject& requester);

    void ShowDeadeningMeter();
    void HideDeadeningMeter();
    void CellReturnedToLife();
    static void TellAllLandIsHealed();
    void TellNeighborsOfRevival();

    // From the template.
    Engine::Handle<Engine::SceneObject> VerticalFaceLocator;
    std::string VerticalFacePrefabOverride;
    std::vector<Engine::Handle<Engine::SceneObject>> TuftLocators;
    std::vector<std::string> TuftPrefabs;

    Board* m_board = nullptr;
    int m_xIndex = 0;
    int m_yIndex = 0;
    Engine::Vec2 m_center;
    Cell* m_left = nullptr;
    Cell* m_right = nullptr;
    Cell* m_up = nullptr;
    Cell* m_down = nullptr;

    // Whoever stands here takes itself off as it goes.
    DrawnObject* m_occupant = nullptr;
    DrawnObject* m_overlapOccupant = nullptr;
    /// For one search; they may be gone by the next.
    std::vector<Engine::Handle<DrawnObject>> m_offGridMatchObjects;

    Component_FilledWithDeath* m_deathComponent = nullptr;
    float m_deadeningProgressPercent = 0;
    Timer m_deadeningMeterTimeOutTimer{k_deadingMeterTimout};
    Engine::Handle<Component_ProgressMeter> m_deadeningMeter;

    mutable Engine::Handle<Engine::Renderer> m_renderer;
    Engine::Handle<Engine::SceneObject> m_redHighlight;
    /// While the player holds the key over the keyhole.
    Engine::Handle<Engine::SceneObject> m_pendingPlacementParticles;
    Engine::Handle<Engine::SceneObject> m_wall;
    /// Up, right, down, left.
    std::array<Engine::Handle<Engine::SceneObject>, k_sides> m_tufts;
};

}  // namespace Quorlan::Velmora
