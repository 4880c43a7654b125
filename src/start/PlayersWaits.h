#pragma once

namespace Quorlan::Velmora {

/// What the player waits for by the clock on the wall: the next energy and life, sleeping dragons, chests,
/// friends.
namespace PlayersWaits {

/// Holds all of them to their length (foundation/Waits.h). For when a save has been loaded, and when the
/// player comes back.
void Limit();
/// Once a frame: the clock may be set while the game runs, most of all by who looks elsewhere.
void Update();

}  // namespace PlayersWaits

}  // namespace Quorlan::Velmora
