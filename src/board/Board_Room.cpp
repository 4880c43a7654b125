#include <algorithm>
#include <cmath>
#include <limits>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::DeveloperErrors::Report;

bool Board::BoardTooFullForBeingToMakeNewObjects() const {
    return static_cast<int>(EmptyLivingCells.size()) <= Globals::k_minFreeLivingTilesForBeingToCreateObjects;
}

bool Board::BoardTooFullForBeingToHarvest() const {
    return static_cast<int>(EmptyLivingCells.size()) <= Globals::k_minFreeLivingTilesToInitiateHarvests;
}

bool Board::BoardTooFullFor(const MatchObjectDefinition& def) const {
    if (!def.RequiresCellPlacement) return false;
    const int free = static_cast<int>(EmptyLivingCells.size());
    if (free < def.AreaInTiles() + Globals::k_minFreeLivingTiles) return true;
    if (def.AreaInTiles() == 1) return false;
    return std::ranges::none_of(EmptyLivingCells, [&](const Cell* corner) {
        const MetaCell place =
            GetMetaCell(corner->XIndex(), corner->YIndex(), def.WidthInTiles, def.HeightInTiles);
        return place && place.All([](const Cell& cell) { return cell.EmptyAndAlive(); });
    });
}

bool Board::BoardTooFullFor(ObjectTemplate prefab) const {
    if (!prefab) return true;
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(prefab->TemplateName());
    if (definition) return BoardTooFullFor(*definition);
    Report("Asked for room on the board for \"" + prefab->TemplateName() + "\", which has no definition.");
    return true;
}

bool Board::BoardTooFullFor(std::string_view prefabName) const {
    return BoardTooFullFor(PrefabDB::GetPrefab(prefabName));
}

void Board::RemoveOccupiedCells(Cells& cells) {
    std::erase_if(cells, [](const Cell* cell) { return cell->Occupied(); });
}

void Board::RemoveDeadCells(Cells& cells) {
    std::erase_if(cells, [](const Cell* cell) { return cell->Dead(); });
}

Cell* Board::GetEmptyCellNear(Vec2 nearPosition, int searchCellRadius, CellProximitySearchTypeID searchType,
                              bool allowDeadCells) const {
    const Cell* center = GetCellNear(nearPosition);
    if (!center) return nullptr;
    const int maxRadius = searchCellRadius < 0 ? MaxCellCountToEdgeOfBoardFrom(*center) : searchCellRadius;
    Cells found;
    for (int radius = 0; radius <= maxRadius; ++radius) {
        Cells ring = GetCellRing(*center, radius);
        RemoveOccupiedCells(ring);
        if (!allowDeadCells) RemoveDeadCells(ring);
        found.insert(found.end(), ring.begin(), ring.end());
        if (searchType == CellProximitySearchTypeID::PreferCloser && !found.empty()) break;
    }
    return Globals::RandomElement(found);
}

Vec2 Board::GetEmptyWorldPointNear(Vec2 nearPosition, int searchCellRadius,
                                   CellProximitySearchTypeID searchType, bool allowDeadCells) const {
    const Cell* cell = GetEmptyCellNear(nearPosition, searchCellRadius, searchType, allowDeadCells);
    if (!cell) return nearPosition;
    // On the land itself: beside it, fog could cover it.
    constexpr float k_border = 0.05f;
    const float x = static_cast<float>(cell->XIndex()) + Globals::Random(k_border, 1 - k_border);
    const float y = static_cast<float>(cell->YIndex()) + Globals::Random(k_border, 1 - k_border);
    return MapGridToWorld(x, y);
}

Cell* Board::GetRandomEmptyCell() const {
    return Globals::RandomElement(EmptyCells);
}

Cell* Board::GetRandomEmptyLivingCell() const {
    return Globals::RandomElement(EmptyLivingCells);
}

Cell* Board::GetRandomLivingCell(bool preferEmpty) const {
    return Globals::RandomElement(preferEmpty && !EmptyLivingCells.empty() ? EmptyLivingCells : LivingCells);
}

Board::Cells Board::GetDeadCellsClosestTo(Vec2 searchStart, int numToFind,
                                          DeadCellSearchID deadSearchType) const {
    struct Candidate {
        float distance;
        std::size_t index;
        auto operator<=>(const Candidate&) const = default;
    };
    std::vector<Candidate> candidates;
    for (std::size_t i = 0; i < DeadCells.size(); ++i) {
        const Cell& cell = *DeadCells[i];
        const bool isWanted =
            deadSearchType == DeadCellSearchID::Any || cell.DeathComponent()->NeedsMoreHealing();
        if (isWanted) candidates.push_back({(cell.Center() - searchStart).SquaredLength(), i});
    }
    const auto count = std::min(candidates.size(), static_cast<std::size_t>(std::max(0, numToFind)));
    std::ranges::partial_sort(candidates, candidates.begin() + static_cast<std::ptrdiff_t>(count));
    Cells closest;
    for (std::size_t i = 0; i < count; ++i) closest.push_back(DeadCells[candidates[i].index]);
    return closest;
}

template <typename Matches>
std::vector<MetaCell> Board::GetMetaCellsOfOccupants(bool allowDeadCells, Matches&& matches) const {
    std::vector<MetaCell> found;
    const auto collect = [&](const Cells& cells) {
        for (const Cell* cell : cells) {
            const DrawnObject* occupant = cell->Occupant();
            // Large things count once, at their anchor.
            const bool isAnchor = occupant && occupant->m_metaCell && &occupant->m_metaCell.Anchor() == cell;
            if (isAnchor && matches(*occupant->Definition)) found.push_back(occupant->m_metaCell);
        }
    };
    collect(LivingCells);
    if (allowDeadCells) collect(DeadCells);
    return found;
}

std::vector<MetaCell> Board::GetMetaCellsWithOccupantOfType(const MatchObjectDefinition& defToMatch,
                                                            bool allowDeadCells) const {
    return GetMetaCellsOfOccupants(
        allowDeadCells, [&](const MatchObjectDefinition& definition) { return &definition == &defToMatch; });
}

std::vector<MetaCell> Board::GetMetaCellsWithOccupantOfSameChainAs(const std::string& chain,
                                                                   int chainIndexToBiasToward,
                                                                   bool allowDeadCells) const {
    std::vector<MetaCell> found =
        GetMetaCellsOfOccupants(allowDeadCells, [&](const MatchObjectDefinition& definition) {
            return definition.HasChain && definition.EnglishChainName == chain;
        });
    if (chainIndexToBiasToward < 0) return found;
    const auto gap = [&](const MetaCell& place) {
        return std::abs(place.Anchor().Occupant()->Definition->ChainPosition - chainIndexToBiasToward);
    };
    int smallest = std::numeric_limits<int>::max();
    for (const MetaCell& place : found) smallest = std::min(smallest, gap(place));
    std::erase_if(found, [&](const MetaCell& place) { return gap(place) > smallest; });
    return found;
}

}  // namespace Quorlan::Velmora
