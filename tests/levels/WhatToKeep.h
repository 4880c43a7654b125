#pragma once

namespace Quorlan::Velmora {

class Cell;
class DrawnObject;
class MatchObjectDefinition;

/// What a player with a plan doesn't use up yet, for the sake of a star.
namespace WhatToKeep {

/// The last house that drops what a star asks for stays, even if a door wants it.
bool MayBeGivenAway(const DrawnObject& thing);
/// Shards of different gates merge, and the last one decides which gate it is. Another gate is asked for.
bool IsWrongLastPiece(const MatchObjectDefinition& kind);
/// Dragons fetch life from an oak only while some land is dead.
bool LastSleepingLand();
/// Things that only time brings, or dragons.
bool WhatTimeBrings();

}  // namespace WhatToKeep
}  // namespace Quorlan::Velmora
