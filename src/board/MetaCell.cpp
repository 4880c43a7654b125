#include "board/MetaCell.h"

#include <algorithm>
#include <bit>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/core/DeveloperErrors.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

std::string SizeText(int width, int height) {
    return "[" + std::to_string(width) + ", " + std::to_string(height) + "]";
}

/// One span begins or ends where the other does, or inside it.
bool SpansTouch(int from, int to, int otherFrom, int otherTo) {
    return from == otherFrom || to == otherTo || (otherFrom < from && from < otherTo) ||
           (otherFrom < to && to < otherTo);
}

/// Both zeros are the same number.
std::uint32_t Bits(float value) {
    return value == 0 ? 0 : std::bit_cast<std::uint32_t>(value);
}

}  // namespace

MetaCell::MetaCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight) {
    if (const Board* board = Board::Instance()) {
        *this =
            board->GetMetaCell(boardX, boardY, metaCellWidth, metaCellHeight, OOBErrorTypeID::ShowIfAnyOOB);
    }
}

MetaCell::MetaCell(const Cell& targetCell) : MetaCell(targetCell.XIndex(), targetCell.YIndex(), 1, 1) {}

bool MetaCell::Occupied() const {
    return !All([](const Cell& cell) { return !cell.Occupied(); });
}

bool MetaCell::HasAnyDeadCells() const {
    return !All([](const Cell& cell) { return !cell.Dead(); });
}

bool MetaCell::IsReviving() const {
    return !All([](const Cell& cell) { return !cell.Dead() || cell.DeathComponent()->HP() > 0; });
}

std::vector<DrawnObject*> MetaCell::GetOccupants() const {
    std::vector<DrawnObject*> occupants;
    All([&](const Cell& cell) {
        const bool isNew =
            cell.Occupied() && std::ranges::find(occupants, cell.Occupant()) == occupants.end();
        if (isNew) occupants.push_back(cell.Occupant());
        return true;
    });
    return occupants;
}

int MetaCell::GetAverageDeathLevel() const {
    int sum = 0;
    All([&](const Cell& cell) {
        if (cell.Dead()) sum += cell.DeathComponent()->DeadLevelValue();
        return true;
    });
    return sum > 0 ? std::max(1, sum / Area()) : 0;
}

bool MetaCell::IsOverlapObject(const DrawnObject& obj) const {
    return Anchor().OverlapOccupant() == &obj;
}

bool MetaCell::VerifySizesMatch(const DrawnObject& obj, bool showErrorOnMismatch) const {
    const int width = obj.Definition->WidthInTiles;
    const int height = obj.Definition->HeightInTiles;
    if (width == m_widthInCells && height == m_heightInCells) return true;
    if (showErrorOnMismatch) {
        Report("Size mismatch in MetaCell. Object size: " + SizeText(width, height) +
               " and MetaCell Size: " + SizeText(m_widthInCells, m_heightInCells));
    }
    return false;
}

bool MetaCell::IsFullyOccupiedBy(const DrawnObject& obj, bool requireSizeParity) const {
    return (!requireSizeParity || VerifySizesMatch(obj, true)) &&
           All([&](const Cell& cell) { return cell.Occupant() == &obj; });
}

bool MetaCell::CanBeOccupiedBy(const DrawnObject& obj) const {
    return VerifySizesMatch(obj, true) && All([&](const Cell& cell) { return cell.CanBeOccupiedBy(obj); });
}

bool MetaCell::CanBeOverlapOccupiedBy(const DrawnObject& obj) const {
    return VerifySizesMatch(obj, true) &&
           All([&](const Cell& cell) { return cell.CanBeOverlapOccupiedBy(obj); });
}

bool MetaCell::OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const {
    return VerifySizesMatch(pusher, true) &&
           All([&](const Cell& cell) { return cell.OccupantsCanBePushedOutAndOccupiedBy(pusher); });
}

bool MetaCell::MeetsRequirements(bool allowedToHaveOccupiedCells, bool allowedToHaveDeadCells,
                                 bool allowStickyCells) const {
    if (allowedToHaveOccupiedCells && allowedToHaveDeadCells && allowStickyCells) return true;
    return All([=](const Cell& cell) {
        return (allowedToHaveOccupiedCells || !cell.Occupied()) && (allowedToHaveDeadCells || !cell.Dead()) &&
               (allowStickyCells || !cell.IsSticky) && !cell.IsKeyhole;
    });
}

bool MetaCell::SharesXorYOverlap(const MetaCell& compareTo) const {
    return SpansTouch(CellIndex_Left(), CellIndex_Right(), compareTo.CellIndex_Left(),
                      compareTo.CellIndex_Right()) ||
           SpansTouch(CellIndex_Bottom(), CellIndex_Top(), compareTo.CellIndex_Bottom(),
                      compareTo.CellIndex_Top());
}

float MetaCell::GetCellSeparationInCellRings(const MetaCell& otherCell) const {
    const Engine::Vec2 gap = Board::MapWorldToGrid(m_center) - Board::MapWorldToGrid(otherCell.m_center);
    return std::max(std::abs(gap.x), std::abs(gap.y));
}

bool MetaCell::IsCloserToInCellRingCount(const MetaCell& otherCell, const MetaCell& compareTo) const {
    return GetCellSeparationInCellRings(compareTo) + k_separationToleranceToConsiderSameDistanceApart <
           otherCell.GetCellSeparationInCellRings(compareTo);
}

bool MetaCell::OverlapsLeftwardOn(const MetaCell& otherMetaCell) const {
    const bool sameColumns = m_xCellIndexLowerLeft == otherMetaCell.m_xCellIndexLowerLeft &&
                             m_widthInCells == otherMetaCell.m_widthInCells;
    return !otherMetaCell || sameColumns || CellIndex_Right() < otherMetaCell.CellIndex_Right();
}

void MetaCell::SetOccupant(DrawnObject& obj) const {
    if (!VerifySizesMatch(obj, true)) return;
    All([&](Cell& cell) {
        cell.SetOccupant(obj);
        return true;
    });
}

void MetaCell::SetOverlapOccupant(DrawnObject& obj) const {
    if (!VerifySizesMatch(obj, true)) return;
    All([&](Cell& cell) {
        cell.SetOverlapOccupant(obj);
        return true;
    });
}

void MetaCell::Vacate(DrawnObject& obj) const {
    VerifySizesMatch(obj, true);
    All([&](Cell& cell) {
        if (cell.Occupant() == &obj) {
            cell.ClearOccupant();
        } else if (cell.OverlapOccupant() == &obj) {
            cell.ClearOverlapOccupant();
        } else {
            const auto name = [](const DrawnObject* there) { return there ? there->ToString() : "none"; };
            Report(obj.ToString() +
                   " is trying to vacate a MetaCell, but it's not there. Instead found a cell inside that "
                   "contains: Occupant: " +
                   name(cell.Occupant()) + " and Overlap Occupant: " + name(cell.OverlapOccupant()));
        }
        return true;
    });
}

void MetaCell::HighlightRed_AnyObstructingCells(const DrawnObject& potentialOccupant) const {
    All([&](Cell& cell) {
        if (!cell.CanBeOccupiedBy(potentialOccupant)) cell.HighlightRed();
        return true;
    });
}

void MetaCell::UnhighlightAnyRedCells() const {
    All([](Cell& cell) {
        cell.Unhighlight();
        return true;
    });
}

template <typename Step>
void MetaCell::ForEachOuterNeighbor(Step&& step) const {
    for (int x = 0; x < m_widthInCells; ++x) {
        for (int y = 0; y < m_heightInCells; ++y) {
            const Cell& cell = At(x, y);
            if (x == 0 && cell.Left()) step(*cell.Left());
            if (x == m_widthInCells - 1 && cell.Right()) step(*cell.Right());
            if (y == 0 && cell.Down()) step(*cell.Down());
            if (y == m_heightInCells - 1 && cell.Up()) step(*cell.Up());
        }
    }
}

void MetaCell::FindAvailableMatchesFor_Recursive(const MatchObjectDefinition& definition,
                                                 std::vector<DrawnObject*>& matchPartners,
                                                 DrawnObject& requesterToIgnore) const {
    ForEachOuterNeighbor([&](const Cell& neighbor) {
        neighbor.RecursiveFindMatches(definition, matchPartners, requesterToIgnore);
    });
}

void MetaCell::FindAvailableMatchesFor_Recursive_NoReservation(
    const MatchObjectDefinition& definition, std::vector<DrawnObject*>& matchPartners,
    const DrawnObject& requesterToIgnore, std::unordered_set<const Cell*>& cellsChecked) const {
    ForEachOuterNeighbor([&](const Cell& neighbor) {
        neighbor.RecursiveFindMatches_NoReservation(definition, matchPartners, requesterToIgnore,
                                                    cellsChecked);
    });
}

bool MetaCell::operator==(const MetaCell& other) const {
    return m_widthInCells == other.m_widthInCells && m_heightInCells == other.m_heightInCells &&
           m_xCellIndexLowerLeft == other.m_xCellIndexLowerLeft &&
           m_yCellIndexLowerLeft == other.m_yCellIndexLowerLeft;
}

std::int32_t MetaCell::GetHashCode() const {
    constexpr std::uint32_t k_offset = 2166136261;
    constexpr std::uint32_t k_prime = 16777619;
    const std::uint32_t center = Bits(m_center.x) ^ (Bits(m_center.y) << 2);
    return static_cast<std::int32_t>(k_offset * (k_prime ^ center) *
                                     (k_prime ^ static_cast<std::uint32_t>(m_widthInCells)) *
                                     (k_prime ^ static_cast<std::uint32_t>(m_heightInCells)));
}

std::string MetaCell::ToString() const {
    const std::string index =
        "[" + std::to_string(m_xCellIndexLowerLeft) + ", " + std::to_string(m_yCellIndexLowerLeft) + "]";
    if (m_widthInCells == 1 && m_heightInCells == 1) return "-=MetaCell=- Size 1, Cell Index: " + index;
    return "-=MetaCell=- Size(" + std::to_string(m_widthInCells) + ", " + std::to_string(m_heightInCells) +
           ") Lower Left Cell Index: " + index;
}

}  // namespace Quorlan::Velmora
