#include <array>

#include "board/Board.h"
#include "board/Cell.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Board::UpdateOffGridMatchLocations(const std::vector<DrawnObject*>& objectsOfType) {
    // What an earlier search noted may have flown on or died since.
    for (Cell* cell : m_cellsWithOffGridMatchObjects) cell->ClearOffGridMatchObjects();
    m_cellsWithOffGridMatchObjects.clear();
    m_offGridMatchObjectsBesideLand.clear();
    for (DrawnObject* object : objectsOfType) {
        const QLIndex square = SquareAt(object->FloatsTo());
        if (Cell* cell = GetCell(square.x, square.y)) {
            cell->AddOffGridMatchObject(*object);
            m_cellsWithOffGridMatchObjects.push_back(cell);
        } else {
            m_offGridMatchObjectsBesideLand[square].push_back(object);
        }
    }
}

void Board::FindAvailableMatchesFor_OffGrid(std::vector<DrawnObject*>& partners, DrawnObject& requester) {
    const QLIndex square = SquareAt(requester.Position2D());
    if (Cell* cell = GetCell(square.x, square.y)) {
        cell->FindAvailableMatchesFor_OffGrid(requester, partners, requester);
    } else {
        ClaimMatchesBesideLand(square, partners, requester);
        FindMatchesAround_OffGrid(square, partners, requester);
    }
}

void Board::FindMatchesAround_OffGrid(QLIndex square, std::vector<DrawnObject*>& partners,
                                      DrawnObject& requester) {
    constexpr std::array k_around{QLIndex{-1, 0}, QLIndex{1, 0},  QLIndex{0, 1}, QLIndex{0, -1},
                                  QLIndex{-1, 1}, QLIndex{1, -1}, QLIndex{1, 1}, QLIndex{-1, -1}};
    const bool isOverLand = GetCell(square.x, square.y) != nullptr;
    for (const QLIndex way : k_around) {
        const QLIndex next = square + way;
        Cell* cell = GetCell(next.x, next.y);
        // Beside the land nobody sees squares, and what overlaps there may touch at a corner only.
        const bool isCorner = way.x != 0 && way.y != 0;
        if (isCorner && isOverLand && cell) continue;
        if (cell) {
            cell->RecursiveFindMatches_OffGrid(requester, partners, requester);
        } else if (ClaimMatchesBesideLand(next, partners, requester)) {
            FindMatchesAround_OffGrid(next, partners, requester);
        }
    }
}

bool Board::ClaimMatchesBesideLand(QLIndex square, std::vector<DrawnObject*>& partners,
                                   DrawnObject& requester) const {
    const auto flying = m_offGridMatchObjectsBesideLand.find(square);
    if (flying == m_offGridMatchObjectsBesideLand.end()) return false;
    const std::size_t known = partners.size();
    for (const Engine::Handle<DrawnObject>& object : flying->second) {
        if (object && object->TryClaimForMatch(requester)) partners.push_back(object.Get());
    }
    return partners.size() > known;
}

}  // namespace Quorlan::Velmora
