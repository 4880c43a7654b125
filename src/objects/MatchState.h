#pragma once

#include <cstdint>

namespace Quorlan::Velmora {

/// What a board object is doing. Saves and logs use the numbers.
enum class MatchStateID : std::int32_t {
    Idle,
    BeingCarried,
    SwoopingToCell,
    SwoopingToOffGridLocation,
    /// Has arrived, but the player still holds it.
    PostSwoopStillSelected,
    ReservedForMatch,
    ReservedForMatchRecheck,
    ReservedByEnemy,
    Matching,
    FlyingToUI,
    Dying,
    Death,
    // These three are only looked at, and never become anything else.
    Icon,
    Keyhole,
    DrawOnly,
};

enum class DeathReasonID : std::int32_t {
    None,
    LifeTimedOut,
    HarvestedAway,
    MasterMatched,
    SlaveMatched,
    ReachedTarget,
    Tapped,
    Replaced,
    SoldOrTrashed,
    PurposeFulfilled,
    UnSummoned,
    CheatUsed,
    Sold,
    NoHPLeft,
    Error,
};

/// Which states may follow which: the one place that says so.
bool MayChangeState(MatchStateID from, MatchStateID to);

}  // namespace Quorlan::Velmora
