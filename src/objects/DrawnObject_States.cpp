#include "board/Cell.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/SoldThings.h"
#include "objects/kinds/MatchObjectDefinition.h"

/// What may be done with an object, by its state.
namespace Quorlan::Velmora {

using enum MatchStateID;

namespace {

constexpr MatchStates k_pictures{Icon, DrawOnly};
constexpr MatchStates k_ending{Dying, Death};
/// Somebody else decides over it.
constexpr MatchStates k_inUse{BeingCarried, ReservedForMatch, ReservedByEnemy, Matching};
constexpr MatchStates k_busy = k_inUse | k_ending | k_pictures | MatchStates{Keyhole};

constexpr MatchStates k_beyondReach = k_busy | MatchStates{FlyingToUI};
constexpr MatchStates k_notSellable =
    MatchStates{BeingCarried, ReservedForMatch, Matching} | k_ending | k_pictures;
constexpr MatchStates k_notKillable =
    MatchStates{BeingCarried, ReservedForMatch, Matching, Death} | k_pictures;
constexpr MatchStates k_attackable{Idle, SwoopingToCell, SwoopingToOffGridLocation, PostSwoopStillSelected};
constexpr MatchStates k_ageless =
    MatchStates{BeingCarried, Matching, FlyingToUI, Keyhole} | k_ending | k_pictures;
/// What flies to the interface is in the player's purse already, and a keyhole's shadow belongs to its cell.
constexpr MatchStates k_notSaved = MatchStates{BeingCarried, FlyingToUI, Keyhole} | k_ending | k_pictures;

}  // namespace

bool DrawnObject::IsDying() const {
    return k_ending.Has(m_matchState);
}

bool DrawnObject::IsBeyondReach() const {
    return k_beyondReach.Has(m_matchState);
}

bool DrawnObject::IsInASelectableState() const {
    return !IsBeyondReach() && Definition->Selectable && !Dead();
}

bool DrawnObject::IsInADraggableState() const {
    return IsInASelectableState() && Definition->Draggable && !(m_metaCell && m_metaCell.Anchor().IsSticky);
}

bool DrawnObject::IsASign() const {
    return Definition->IsUIKindOfObject && !Definition->RequiresCellPlacement && !Definition->Draggable;
}

bool DrawnObject::IsInASellableState(bool ignoreSellable) const {
    return !k_notSellable.Has(m_matchState) && (ignoreSellable || SoldThings(*this).MayGo()) &&
           !Game::InAnEventArea_Type2_ScorePuzzle() && m_root && m_root->IsActive();
}

bool DrawnObject::IsInAKillableState() const {
    return !k_notKillable.Has(m_matchState);
}

bool DrawnObject::BeingIsAttackable() const {
    return k_attackable.Has(m_matchState);
}

bool DrawnObject::CanSpawnObjectsRightNow() const {
    return !IsBeyondReach() && !Dead();
}

bool DrawnObject::CanDieFromTimeoutRightNow() const {
    return !k_busy.Has(m_matchState);
}

bool DrawnObject::CanLoseLifetimeRightNow() const {
    if (k_ageless.Has(m_matchState) || Dead() || IsAdrift) return false;
    return Definition->IsUIKindOfObject || !Game::InAnEventArea_Type2_ScorePuzzle();
}

bool DrawnObject::HasSavablePosition() const {
    return !k_pictures.Has(m_matchState);
}

bool DrawnObject::CanBringHome() const {
    constexpr MatchStates k_staysHere = k_ending | k_pictures | MatchStates{Keyhole};
    return !k_staysHere.Has(m_matchState) && Definition->CanTakeHome;
}

bool DrawnObject::ShouldSave() const {
    return !k_notSaved.Has(m_matchState) && Definition->Saves && !IsAdrift;
}

}  // namespace Quorlan::Velmora
