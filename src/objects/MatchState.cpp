#include "objects/MatchState.h"

namespace Quorlan::Velmora {

namespace {

using enum MatchStateID;

constexpr MatchStates k_moving{SwoopingToCell, SwoopingToOffGridLocation};
constexpr MatchStates k_onItsOwn =
    MatchStates{Idle, PostSwoopStillSelected, Matching, FlyingToUI, Dying} | k_moving;

/// What may follow each state, but for Death, which may follow all.
constexpr MatchStates k_next[] = {
    /* Idle */ k_onItsOwn |
        MatchStates{BeingCarried, ReservedForMatch, ReservedByEnemy, Icon, Keyhole, DrawOnly},
    /* BeingCarried */ MatchStates{Idle} | k_moving,
    /* SwoopingToCell */ k_onItsOwn,
    /* SwoopingToOffGridLocation */ k_onItsOwn,
    /* PostSwoopStillSelected */ k_onItsOwn,
    /* ReservedForMatch */ {Idle, ReservedForMatchRecheck, Matching},
    /* ReservedForMatchRecheck */ {Idle, ReservedForMatch},
    /* ReservedByEnemy */ {Idle},
    /* Matching */ {Idle},  // a merge that can't end gives its objects back
    /* FlyingToUI */ {Dying},
    /* Dying */ {},
    /* Death */ {},
    /* Icon */ {},
    /* Keyhole */ {},
    /* DrawOnly */ {},
};

}  // namespace

bool MayChangeState(MatchStateID from, MatchStateID to) {
    return from == to || to == Death || k_next[static_cast<std::size_t>(from)].Has(to);
}

}  // namespace Quorlan::Velmora
