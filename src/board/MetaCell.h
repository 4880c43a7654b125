#pragma once

#include <cstdint>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class MatchObjectDefinition;

/// A rectangle of board cells: the footprint of an object, or of a place it might go to. A small value; one
/// that isn't wholly on the board is none, and reads as false.
class MetaCell {
  public:
    static constexpr float k_separationToleranceToConsiderSameDistanceApart = 0.001f;

    MetaCell() = default;
    /// By its lower left cell. A rectangle that leaves the board is reported and gives none.
    MetaCell(std::int32_t boardX, std::int32_t boardY, std::int32_t metaCellWidth,
             std::int32_t metaCellHeight);
    explicit MetaCell(const Cell& targetCell);

    bool HasCell() const { return m_widthInCells > 0; }
    explicit operator bool() const { return HasCell(); }
    /// The same cells.
    bool operator==(const MetaCell& other) const {
        return m_xCellIndexLowerLeft == other.m_xCellIndexLowerLeft &&
               m_yCellIndexLowerLeft == other.m_yCellIndexLowerLeft &&
               m_widthInCells == other.m_widthInCells && m_heightInCells == other.m_heightInCells;
    }

    std::int32_t m_widthInCells = -1;
    std::int32_t m_heightInCells = -1;
    std::int32_t m_xCellIndexLowerLeft = -1;
    std::int32_t m_yCellIndexLowerLeft = -1;
    /// Its middle in the world.
    Engine::Vec2 Center;

    // --- its cells; not to be asked of none ---
    Cell& At(std::int32_t column, std::int32_t row) const;
    /// The lower left cell.
    Cell& Anchor() const { return At(0, 0); }
    Cell& OppositeAnchor() const { return At(m_widthInCells - 1, m_heightInCells - 1); }
    std::int32_t Area() const { return m_widthInCells * m_heightInCells; }
    std::int32_t CellIndex_Right() const { return m_xCellIndexLowerLeft + m_widthInCells - 1; }
    float X() const { return Center.x; }
    float Y() const { return Center.y; }

    // --- what stands there ---
    bool Occupied() const;
    bool HasAnyDeadCells() const;
    bool Dead() const { return HasAnyDeadCells(); }
    bool Alive() const { return !HasAnyDeadCells(); }
    /// Each once, by columns from the left, each from below.
    std::vector<DrawnObject*> GetOccupants() const;
    bool IsOverlapObject(const DrawnObject& object) const;
    bool VerifySizesMatch(const DrawnObject& object, bool showErrorOnMismatch) const;
    bool IsFullyOccupiedBy(const DrawnObject& object, bool requireSizeParity) const;
    bool CanBeOccupiedBy(const DrawnObject& object) const;
    /// For a merge on top of what stands there.
    bool CanBeOverlapOccupiedBy(const DrawnObject& object) const;
    bool OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const;
    bool MeetsRequirements(bool allowedToHaveOccupiedCells, bool allowedToHaveDeadCells,
                           bool allowStickyCells) const;
    /// 0 when all cells live.
    std::int32_t GetAverageDeathLevel() const;

    // --- how it lies to others ---
    bool SharesXorYOverlap(const MetaCell& compareTo) const;
    float GetCellSeparationInCellRings(const MetaCell& otherCell) const;
    bool IsCloserToInCellRingCount(const MetaCell& otherCell, const MetaCell& compareTo) const;
    bool OverlapsLeftwardOn(const MetaCell& otherMetaCell) const;

    // --- changes to its cells ---
    void SetOccupant(DrawnObject& object) const;
    void SetOverlapOccupant(DrawnObject& object) const;
    void Vacate(DrawnObject& object) const;
    void HighlightRed_AnyObstructingCells(const DrawnObject& potentialOccupant) const;
    void UnhighlightAnyRedCells() const;

    /// Claims every object that would merge with the requester and is connected to this place through
    /// neighbouring cells, and adds it to the partners.
    void FindAvailableMatchesFor_Recursive(const MatchObjectDefinition& definition,
                                           std::vector<DrawnObject*>& matchPartners,
                                           DrawnObject& requesterToIgnore) const;
    /// The same without claiming: only looks. The requester may be among what is found.
    void FindAvailableMatchesFor_Recursive_NoReservation(const MatchObjectDefinition& definition,
                                                         std::vector<DrawnObject*>& matchPartners,
                                                         const DrawnObject& requesterToIgnore,
                                                         std::unordered_set<const Cell*>& cellsChecked) const;

    std::string ToString() const;
};

}  // namespace Quorlan::Velmora
