#pragma once

#include <cstdint>
#include <initializer_list>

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

/// A set of states.
class MatchStates {
  public:
    constexpr MatchStates(std::initializer_list<MatchStateID> states) {
        for (const MatchStateID state : states) m_bits |= Bit(state);
    }
    constexpr bool Has(MatchStateID state) const { return (m_bits & Bit(state)) != 0; }
    constexpr MatchStates operator|(MatchStates other) const {
        other.m_bits |= m_bits;
        return other;
    }

  private:
    static constexpr std::uint32_t Bit(MatchStateID state) { return 1u << static_cast<std::uint32_t>(state); }

    std::uint32_t m_bits = 0;
};

/// Which states may follow which: the one place that says so.
bool MayChangeState(MatchStateID from, MatchStateID to);

}  // namespace Quorlan::Velmora
