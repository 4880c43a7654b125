#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class MatchObjectDefinition;

/// A rectangle of board cells: what a thing covers, or a place that might suit it. A small value; the empty
/// one stands for "no place". It is good as long as its board.
class MetaCell {
  public:
    /// Centres that differ by less are equally far away.
    static constexpr float k_separationToleranceToConsiderSameDistanceApart = 0.001f;

    MetaCell() = default;
    /// From its lower left cell. Reports, and stays empty, when part of it lies beyond the board or over a
    /// hole.
    MetaCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight);
    explicit MetaCell(const Cell& targetCell);

    /// All but the comparisons ask for a meta-cell that has cells.
    bool HasCell() const { return m_cells != nullptr; }
    explicit operator bool() const { return HasCell(); }

    /// The lower left cell.
    Cell& Anchor() const { return At(0, 0); }
    /// The upper right cell.
    Cell& OppositeAnchor() const { return At(m_widthInCells - 1, m_heightInCells - 1); }
    Cell& At(int x, int y) const { return *m_cells[x * m_columnLength + y]; }

    int Width() const { return m_widthInCells; }
    int Height() const { return m_heightInCells; }
    int Area() const { return m_widthInCells * m_heightInCells; }
    int CellIndex_Left() const { return m_xCellIndexLowerLeft; }
    int CellIndex_Right() const { return m_xCellIndexLowerLeft + m_widthInCells - 1; }
    int CellIndex_Bottom() const { return m_yCellIndexLowerLeft; }
    int CellIndex_Top() const { return m_yCellIndexLowerLeft + m_heightInCells - 1; }

    /// In the world.
    Engine::Vec2 Center() const { return m_center; }
    float X() const { return m_center.x; }
    float Y() const { return m_center.y; }

    bool Occupied() const;
    bool HasAnyDeadCells() const;
    /// Nothing is left to heal on some dead cell of it, which comes to life in a moment.
    bool IsReviving() const;
    bool Dead() const { return HasAnyDeadCells(); }
    bool Alive() const { return !HasAnyDeadCells(); }
    /// Each once, column by column.
    std::vector<DrawnObject*> GetOccupants() const;
    /// The grade that a thing takes on here; at least 1 when any of the cells is dead.
    int GetAverageDeathLevel() const;

    bool IsOverlapObject(const DrawnObject& obj) const;
    bool VerifySizesMatch(const DrawnObject& obj, bool showErrorOnMismatch) const;
    bool IsFullyOccupiedBy(const DrawnObject& obj, bool requireSizeParity) const;
    bool CanBeOccupiedBy(const DrawnObject& obj) const;
    /// On top of what is there, to merge with it.
    bool CanBeOverlapOccupiedBy(const DrawnObject& obj) const;
    bool OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const;
    /// Keyholes never do, unless everything is allowed.
    bool MeetsRequirements(bool allowedToHaveOccupiedCells, bool allowedToHaveDeadCells,
                           bool allowStickyCells) const;

    /// The two have a column or a row in common.
    bool SharesXorYOverlap(const MetaCell& compareTo) const;
    /// In cells, counted like the moves of a chess king.
    float GetCellSeparationInCellRings(const MetaCell& otherCell) const;
    bool IsCloserToInCellRingCount(const MetaCell& otherCell, const MetaCell& compareTo) const;
    /// A thing that is pushed from here to there goes to the left.
    bool OverlapsLeftwardOn(const MetaCell& otherMetaCell) const;

    void SetOccupant(DrawnObject& obj) const;
    void SetOverlapOccupant(DrawnObject& obj) const;
    void Vacate(DrawnObject& obj) const;
    void HighlightRed_AnyObstructingCells(const DrawnObject& potentialOccupant) const;
    void UnhighlightAnyRedCells() const;

    /// Reserves all that would merge with the requester if it stood here, and adds them in the order found:
    /// like things that touch this place by an edge, or one another.
    void FindAvailableMatchesFor_Recursive(const MatchObjectDefinition& definition,
                                           std::vector<DrawnObject*>& matchPartners,
                                           DrawnObject& requesterToIgnore) const;
    /// Reserves nothing. The requester is listed too where the search meets it, and a large thing once for
    /// every cell by which it is entered.
    void FindAvailableMatchesFor_Recursive_NoReservation(const MatchObjectDefinition& definition,
                                                         std::vector<DrawnObject*>& matchPartners,
                                                         const DrawnObject& requesterToIgnore,
                                                         std::unordered_set<const Cell*>& cellsChecked) const;

    bool operator==(const MetaCell& other) const;
    std::int32_t GetHashCode() const;
    std::string ToString() const;

  private:
    friend class Board;

    /// Tells `visit` the cells column by column; it ends early at the first false.
    template <typename Visit>
    bool All(Visit&& visit) const {
        for (int x = 0; x < m_widthInCells; ++x) {
            for (int y = 0; y < m_heightInCells; ++y) {
                if (!visit(At(x, y))) return false;
            }
        }
        return true;
    }
    /// Tells `step` the cells that touch the rectangle from outside.
    template <typename Step>
    void ForEachOuterNeighbor(Step&& step) const;

    /// The anchor's place in the board's grid.
    Cell* const* m_cells = nullptr;
    int m_columnLength = 0;
    int m_widthInCells = -1;
    int m_heightInCells = -1;
    int m_xCellIndexLowerLeft = -1;
    int m_yCellIndexLowerLeft = -1;
    Engine::Vec2 m_center;
};

}  // namespace Quorlan::Velmora

template <>
struct std::hash<Quorlan::Velmora::MetaCell> {
    std::size_t operator()(const Quorlan::Velmora::MetaCell& metaCell) const noexcept {
        return static_cast<std::size_t>(metaCell.GetHashCode());
    }
};
