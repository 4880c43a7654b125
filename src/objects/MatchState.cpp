#include "objects/MatchState.h"

#include <initializer_list>

namespace Quorlan::Velmora {

namespace {

using enum MatchStateID;

constexpr std::uint32_t Set(std::initializer_list<MatchStateID> states) {
    std::uint32_t bits = 0;
    for (const MatchStateID state : states) bits |= 1u << static_cast<std::uint32_t>(state);
    return bits;
}

constexpr std::uint32_t k_moving = Set({SwoopingToCell, SwoopingToOffGridLocation});
/// Anybody may take hold of an object in one of these.
constexpr std::uint32_t k_free = Set({Idle, BeingCarried, PostSwoopStillSelected, Matching, FlyingToUI, Dying,
                                      ReservedForMatch, ReservedForMatchRecheck, ReservedByEnemy}) |
                                 k_moving;

/// What may follow each state, but for Death, which may follow all.
constexpr std::uint32_t k_next[] = {
    /* Idle */ k_free | Set({Icon, Keyhole, DrawOnly}),
    /* BeingCarried */ Set({Idle}) | k_moving,
    /* SwoopingToCell */ k_free,
    /* SwoopingToOffGridLocation */ k_free,
    /* PostSwoopStillSelected */ k_free,
    /* ReservedForMatch */ Set({Idle, ReservedForMatchRecheck, Matching}),
    /* ReservedForMatchRecheck */ Set({Idle, ReservedForMatch}),
    /* ReservedByEnemy */ Set({Idle}),
    // A merge that can't end gives its objects back.
    /* Matching */ Set({Idle}),
    /* FlyingToUI */ Set({Dying}),
    /* Dying */ 0,
    /* Death */ 0,
    /* Icon */ 0,
    /* Keyhole */ 0,
    /* DrawOnly */ 0,
};

}  // namespace

bool MayChangeState(MatchStateID from, MatchStateID to) {
    if (from == to || to == Death) return true;
    return (k_next[static_cast<std::size_t>(from)] & Set({to})) != 0;
}

}  // namespace Quorlan::Velmora
