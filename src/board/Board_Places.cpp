#include <algorithm>
#include <cmath>

#include "board/Board.h"
#include "board/Cell.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Camera.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::DeveloperErrors::Report;

namespace {

/// Tells `visit` all places on the rim of a rectangle, clockwise from its upper left corner.
template <typename Visit>
void VisitRim(int left, int bottom, int right, int top, Visit&& visit) {
    for (int x = left; x < right; ++x) visit(x, top);
    for (int y = top; y > bottom; --y) visit(right, y);
    for (int x = right; x > left; --x) visit(x, bottom);
    for (int y = bottom; y < top; ++y) visit(left, y);
}

int AtLeastOne(int size, const char* name) {
    if (size >= 1) return size;
    Report(std::string(name) +
           " passed in as less than 1. 1 is minimum allowed. If you want to search from the middle, just set "
           "radius to 0.");
    return 1;
}

}  // namespace

MetaCellSearch& MetaCellSearch::Around(const MetaCell& searchAround) {
    near = searchAround.Anchor().Center();
    innerCellWidth = searchAround.Width();
    innerCellHeight = searchAround.Height();
    return *this;
}

MetaCellSearch& MetaCellSearch::SizeOf(const DrawnObject& object) {
    width = object.Definition->WidthInTiles;
    height = object.Definition->HeightInTiles;
    return *this;
}

bool Board::WouldMetaCellBeOutOfBounds_OrOverNullCell(int boardX, int boardY, int metaCellWidth,
                                                      int metaCellHeight, OOBErrorTypeID errorType) const {
    const auto at = [&] { return "[" + std::to_string(boardX) + ", " + std::to_string(boardY) + "]"; };
    const bool showAny = errorType == OOBErrorTypeID::ShowIfAnyOOB;
    if (!InBounds(boardX, boardY)) {
        if (showAny || errorType == OOBErrorTypeID::ShowIfLowerLeftAnchorIsOOB) {
            Report("MetaCell would be out of bounds: " + at() + "   :(");
        }
        return true;
    }
    if (boardX + metaCellWidth > m_widthInCells || boardY + metaCellHeight > m_heightInCells) {
        if (showAny) {
            Report("MetaCell would extend over the edge of the board. Lower left of MetaCell cell: " + at() +
                   " with dimensions " + std::to_string(metaCellWidth) + " x " +
                   std::to_string(metaCellHeight));
        }
        return true;
    }
    return WouldMetaCellBeOverNullCell(boardX, boardY, metaCellWidth, metaCellHeight,
                                       showAny || errorType == OOBErrorTypeID::ShowIfOverNullCell);
}

bool Board::WouldMetaCellBeOverNullCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight,
                                        bool errorIfNull) const {
    for (int x = boardX; x < boardX + metaCellWidth; ++x) {
        for (int y = boardY; y < boardY + metaCellHeight; ++y) {
            if (CellAt(x, y)) continue;
            if (errorIfNull) {
                Report("MetaCell would be over a null cell inside the board at: [" + std::to_string(x) +
                       ", " + std::to_string(y) + "]   :(");
            }
            return true;
        }
    }
    return false;
}

MetaCell Board::GetMetaCell(int boardX, int boardY, int metaCellWidth, int metaCellHeight,
                            OOBErrorTypeID errorType) const {
    if (metaCellWidth < 1 || metaCellHeight < 1) {
        Report("Trying to make MetaCell with less than a dimension of 1! Size requested: (" +
               std::to_string(metaCellWidth) + ", " + std::to_string(metaCellHeight) + ")");
        return {};
    }
    if (WouldMetaCellBeOutOfBounds_OrOverNullCell(boardX, boardY, metaCellWidth, metaCellHeight, errorType)) {
        return {};
    }
    MetaCell metaCell;
    metaCell.m_cells = &CellAt(boardX, boardY);
    metaCell.m_columnLength = m_heightInCells;
    metaCell.m_widthInCells = metaCellWidth;
    metaCell.m_heightInCells = metaCellHeight;
    metaCell.m_xCellIndexLowerLeft = boardX;
    metaCell.m_yCellIndexLowerLeft = boardY;
    metaCell.m_center =
        MapGridToWorld(static_cast<float>(boardX) + static_cast<float>(metaCellWidth) * 0.5f,
                       static_cast<float>(boardY) + static_cast<float>(metaCellHeight) * 0.5f);
    return metaCell;
}

int Board::GetLowerLeftMetaCellCornerIndex(float metaCellCenterCoordinate, int dimensionSizeInCells) {
    if (Globals::IsOdd(dimensionSizeInCells)) {
        return static_cast<int>(metaCellCenterCoordinate -
                                static_cast<float>((dimensionSizeInCells - 1) / 2));
    }
    const float corner = metaCellCenterCoordinate - static_cast<float>((dimensionSizeInCells - 2) / 2);
    // The nearer half of the cell decides to which side an even size leans.
    return static_cast<int>(corner) - (Globals::GetRemainder(corner) <= 0.5f ? 1 : 0);
}

MetaCell Board::GetMetaCell_CenteredOn(Vec2 worldPoint, int metaWidth, int metaHeight,
                                       bool errorIfOverNullCell) const {
    if (metaWidth > m_widthInCells || metaHeight > m_heightInCells) return {};
    const Vec2 grid = MapWorldToGrid(worldPoint);
    const int x =
        std::clamp(GetLowerLeftMetaCellCornerIndex(grid.x, metaWidth), 0, m_widthInCells - metaWidth);
    const int y =
        std::clamp(GetLowerLeftMetaCellCornerIndex(grid.y, metaHeight), 0, m_heightInCells - metaHeight);
    if (const MetaCell centered = GetMetaCell(x, y, metaWidth, metaHeight)) return centered;
    if (errorIfOverNullCell) {
        Report("Tried to get a centered MetaCell centered at (" + std::to_string(worldPoint.x) + ", " +
               std::to_string(worldPoint.y) + ") but it was over a null cell.");
    }
    return GetMetaCellNear(
        {.near = MapGridToWorld(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f),
         .width = metaWidth,
         .height = metaHeight,
         .allowDeadCells = true,
         .allowOccupiedCells = true});
}

MetaCell Board::GetMetaCell_CenteredOn(Vec2 worldPoint, const DrawnObject& forObject,
                                       bool errorIfOverNullCell) const {
    return GetMetaCell_CenteredOn(worldPoint, forObject.Definition->WidthInTiles,
                                  forObject.Definition->HeightInTiles, errorIfOverNullCell);
}

int Board::MaxCellCountToEdgeOfBoardFrom(const Cell& start) const {
    return std::max(
        {start.XIndex(), m_widthInCells - start.XIndex(), start.YIndex(), m_heightInCells - start.YIndex()});
}

void Board::CollectPlacesInRing(const Cell& anchor, int radius, const MetaCellSearch& search) const {
    const auto collect = [&](int x, int y) {
        const MetaCell place = GetMetaCell(x, y, search.width, search.height);
        if (place &&
            place.MeetsRequirements(search.allowOccupiedCells, search.allowDeadCells,
                                    search.allowStickyCells) &&
            (!search.condition || search.condition(place))) {
            m_placesFound.push_back(place);
        }
    };
    const int x = anchor.XIndex();
    const int y = anchor.YIndex();
    if (radius < 1) return collect(x, y);
    // Corners are lower left ones: to stay clear of the centre, a place starts its own size before it.
    const int clearX = search.allowOverlapOfCenter ? 0 : search.width - 1;
    const int clearY = search.allowOverlapOfCenter ? 0 : search.height - 1;
    VisitRim(x - radius - clearX, y - radius - clearY, x + search.innerCellWidth + radius - 1,
             y + search.innerCellHeight + radius - 1, collect);
}

MetaCell Board::GetMetaCellNear(const MetaCellSearch& wanted) const {
    MetaCellSearch search = wanted;
    search.innerCellWidth = AtLeastOne(search.innerCellWidth, "innerCellWidth");
    search.innerCellHeight = AtLeastOne(search.innerCellHeight, "innerCellHeight");
    const Cell* anchor = GetCellNear(search.near);
    if (!anchor) return {};

    m_placesFound.clear();
    const int maxRadius =
        search.maxSearchCellRadius < 0 ? MaxCellCountToEdgeOfBoardFrom(*anchor) : search.maxSearchCellRadius;
    for (int radius = 0; radius <= maxRadius; ++radius) {
        CollectPlacesInRing(*anchor, radius, search);
        if (search.searchType == CellProximitySearchTypeID::PreferCloser && !m_placesFound.empty()) break;
    }
    if (search.adjacencyPreference == CellAdjacencySearchTypeID::PreferAdjacent) {
        PreferPlacesBeside(*anchor, search);
    }
    if (!search.from || m_placesFound.empty()) return Globals::RandomElement(m_placesFound);
    return *std::ranges::min_element(m_placesFound, {}, [&](const MetaCell& place) {
        return Engine::Distance(place.Center(), *search.from);
    });
}

void Board::PreferPlacesBeside(const Cell& anchor, const MetaCellSearch& search) const {
    const MetaCell inner =
        GetMetaCell(anchor.XIndex(), anchor.YIndex(), search.innerCellWidth, search.innerCellHeight);
    if (!inner) return;
    const auto isBeside = [&](const MetaCell& place) { return place.SharesXorYOverlap(inner); };
    if (!std::ranges::any_of(m_placesFound, isBeside)) return;
    std::erase_if(m_placesFound, [&](const MetaCell& place) { return !isBeside(place); });
}

MetaCell Board::GetEmptyMetaCellNear(MetaCellSearch search) const {
    search.allowOccupiedCells = false;
    return GetMetaCellNear(search);
}

MetaCell Board::GetClosestMetaCellToScreenCenter() const {
    return GetMetaCell_CenteredOn(Engine::Camera::Main()->WorldRect().Center(), 1, 1);
}

Board::Cells Board::GetCellRing(const Cell& center, int radius) const {
    Cells ring;
    const auto add = [&](int x, int y) {
        if (Cell* cell = GetCell(x, y)) ring.push_back(cell);
    };
    const int x = center.XIndex();
    const int y = center.YIndex();
    if (radius < 1) {
        add(x, y);
    } else {
        VisitRim(x - radius, y - radius, x + radius, y + radius, add);
    }
    return ring;
}

}  // namespace Quorlan::Velmora
