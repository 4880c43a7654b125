#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

Engine::Vec3 Globals::WideLevelBoundsCheck(const MatchObjectDefinition& definition, Engine::Vec3 vec) {
    if (!Board::Exists()) return vec;
    const Board& board = *Board::Instance();
    const RangeF& sane = k_CRAZY_FLOAT_POSITION_CHECK_RANGE;
    const bool mayFlyFar = definition.CanDropFarOutOfBounds;
    const bool isRight = mayFlyFar ? sane.Contains(vec.x) && sane.Contains(vec.y) && sane.Contains(vec.z)
                                   : board.InWideBounds_WorldSpace(vec);
    if (isRight) return vec;
    Engine::DeveloperErrors::Report((mayFlyFar ? "Fixing a position that seems crazy for "
                                               : "Fixing a position that isout of level bounds for ") +
                                    definition.PrefabName + " with position: (" + Numbers::ToText(vec.x) +
                                    ", " + Numbers::ToText(vec.y) + ", " + Numbers::ToText(vec.z) + ")");
    return Engine::Vec3(board.GetRandomPointOnInternalGridJoint());
}

}  // namespace Quorlan::Velmora
