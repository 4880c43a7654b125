#include "creatures/Being.h"

#include <utility>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Component_RotatesWithMovement.h"
#include "creatures/Shooter.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/LootOrb.h"

namespace Quorlan::Velmora {

using Engine::Distance;
using Engine::Vec2;
using Engine::DeveloperErrors::Report;
using DropState = BeingSubState_DropItemID;

void Being::OnCreate() {
    m_idleTimer = Timer(1.5f, 3);
    FlipController = Object().GetComponent<Component_RotatesWithMovement>();
    DrawnObject::OnCreate();
}

void Being::MainInitialization() {
    if (Definition && !dynamic_cast<const BeingDefinition*>(Definition)) {
        Report(Definition->PrefabName + " moves by itself, but no sheet of creatures says how.");
        DestroyDrawnObject(DeathReasonID::Error);
    }
    DrawnObject::MainInitialization();
}

void Being::DestroyDrawnObject(DeathReasonID reason) {
    // While it still has a place: what it carries is below it, and would go with it.
    const bool isPlayed = Game::CurrentLevel && Board::Exists() && !Game::IsChangingScenes;
    if (m_carryObject && isPlayed) TryForceDropCarriedItem(true);
    DrawnObject::DestroyDrawnObject(reason);
}

void Being::SetToIdle() {
    m_actionTarget = nullptr;
    m_metaCellToTravelTo = {};
    m_targetCell = nullptr;
    BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::NONE;
    BeingSubState_DropItemState = DropState::NONE;
    BeingSubState_InteractingWithCellState = BeingSubState_InteractWithCellID::NONE;
    BeingSubstate_InBattleState = BeingSubstate_InBattleID::NONE;
    m_idleTimer.Reset();
    DetachProgressBar();
}

bool Being::BadActionTarget() const {
    const DrawnObject* target = m_actionTarget.Get();
    if (!target || target->IsGoing() || target->State() == MatchStateID::Death) return true;
    constexpr MatchStates k_merging{MatchStateID::Matching, MatchStateID::ReservedForMatch};
    return target->Definition->HarvestIsExhaustible() && k_merging.Has(target->State());
}

bool Being::IsOverDeadTile() const {
    const Cell* cell = Board::Instance()->GetCell(Position2D());
    return cell && cell->Dead();
}

void Being::SetFlipTarget(const DrawnObject* target) {
    if (FlipController) FlipController->FlipTarget = const_cast<DrawnObject*>(target);
}

void Being::EnableFlipController(bool enabled) {
    if (FlipController) FlipController->Enabled = enabled;
}

// --- travelling to something ---

void Being::Update_EnRoute(float moveSpeed, float range) {
    const Vec2 target = m_actionTarget->Position2D();
    if (Distance(Position2D(), target) < Engine::Time::Delta() * moveSpeed + range) {
        BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::JustArrivedAtObject;
    } else {
        MoveRootTowardAtSpeed(target, moveSpeed);
    }
}

void Being::Update_InteractWithCell_EnRoute(float interactionRange, float speed) {
    const Vec2 target = m_targetCell->Center();
    const float reach = BeingDef().CarrySpeed * Engine::Time::Delta() + interactionRange;
    if (Distance(Position2D(), target) < reach) {
        BeingSubState_InteractingWithCellState = BeingSubState_InteractWithCellID::JustArrived;
    }
    MoveRootTowardAtSpeed(target, speed);
}

// --- carrying ---

void Being::CarryAndDrop(DrawnObject& object) {
    AutonomyLevel = AutonomyLevelID::Autonomous;
    m_carryObject = &object;
    m_hasAskedForRoom = false;
    object.YouAreBeingCarried(*this);
    ThinkAgain();
}

void Being::ThinkAgain() {
    BeingSubState_DropItemState = DropState::PausingToThink;
    m_idleTimer.Reset();
}

void Being::BeingUpdate_DropItem() {
    switch (BeingSubState_DropItemState) {
        case DropState::PausingToThink:
            return Update_TravelToCell_PickingDestination();
        case DropState::EnRoute:
            return Update_DropItem_TravelToCell_EnRoute();
        default:
            return Update_DropItem_TravelToCell_JustArrivedAtCell();
    }
}

void Being::Update_TravelToCell_PickingDestination() {
    if (m_idleTimer.Going()) {
        m_idleTimer.Update(Engine::Time::Delta());
        return;
    }
    if (!m_carryObject) {
        SetToIdle();
        return;
    }
    // The search looks at the whole board: not while there is no room anyway.
    const bool isTooFull = Board::Instance()->BoardTooFullFor(*m_carryObject->Definition);
    if (!isTooFull) m_metaCellToTravelTo = FindDropPlace(*m_carryObject);
    if (isTooFull || !m_metaCellToTravelTo) {
        m_idleTimer.Reset();
        if (!std::exchange(m_hasAskedForRoom, true)) LacksRoom();
    } else {
        BeingSubState_DropItemState = DropState::EnRoute;
    }
}

MetaCell Being::FindDropPlace(const DrawnObject& object) const {
    constexpr float k_chanceToLookForCompanyInLevels = 0.5f;
    const Board& board = *Board::Instance();
    const MatchObjectDefinition& kind = *object.Definition;
    MetaCellSearch search;
    if (object.RequiresCellPlacement()) search.SizeOf(object);
    if (Game::InAHomeArea() || Globals::Chance(k_chanceToLookForCompanyInLevels)) {
        std::vector<MetaCell> company = board.GetMetaCellsWithOccupantOfType(kind, false);
        if (company.empty()) {
            company =
                board.GetMetaCellsWithOccupantOfSameChainAs(kind.EnglishChainName, kind.ChainPosition, false);
        }
        if (!company.empty()) {
            MetaCellSearch beside = search;
            beside.Around(Globals::RandomElement(company));
            beside.allowOverlapOfCenter = false;
            beside.adjacencyPreference = CellAdjacencySearchTypeID::PreferAdjacent;
            if (const MetaCell found = board.GetEmptyMetaCellNear(beside)) return found;
        }
    }
    search.near = Position2D();
    search.innerCellWidth = Definition->WidthInTiles;
    search.innerCellHeight = Definition->HeightInTiles;
    return board.GetMetaCellNear(search);
}

void Being::Update_DropItem_TravelToCell_EnRoute() {
    if (!m_metaCellToTravelTo) {
        ThinkAgain();
        return;
    }
    const Vec2 target = m_metaCellToTravelTo.Center();
    const float speed = BeingDef().CarrySpeed;
    if (Distance(Position2D(), target) < speed * Engine::Time::Delta()) {
        SetRootPosition(target);
        BeingSubState_DropItemState = DropState::JustArrived;
    } else {
        MoveRootTowardAtSpeed(target, speed);
    }
}

void Being::Update_DropItem_TravelToCell_JustArrivedAtCell() {
    if (!m_carryObject) {
        SetToIdle();
        return;
    }
    const bool isFree = m_metaCellToTravelTo && !m_metaCellToTravelTo.Occupied();
    if (isFree && !Board::Instance()->BoardTooFullFor(*m_carryObject->Definition)) {
        DropCarriedItemNow(false);
    } else {
        ThinkAgain();
    }
}

void Being::DropCarriedItemNow(bool forcedByPlayer) {
    DrawnObject& object = *m_carryObject;
    const MetaCell target = std::exchange(m_metaCellToTravelTo, {});
    m_carryObject = nullptr;
    object.BeDroppedFromCarry(target);
    SetToIdle();
    JustDroppedCarryItem(object, forcedByPlayer);
}

bool Being::TryForceDropCarriedItem(bool destroyObjectIfNoRoom) {
    if (!m_carryObject) return true;
    const Board& board = *Board::Instance();
    if (board.BoardTooFullFor(*m_carryObject->Definition)) {
        return TryMoveCarriedItemIntoOrb(destroyObjectIfNoRoom);
    }
    MetaCellSearch search;
    search.near = Position2D();
    if (m_carryObject->RequiresCellPlacement()) search.SizeOf(*m_carryObject);
    m_metaCellToTravelTo = board.GetMetaCellNear(search);
    // Large things may find no place on a board with room for small ones.
    if (!m_metaCellToTravelTo) return destroyObjectIfNoRoom && TryMoveCarriedItemIntoOrb(true);
    DropCarriedItemNow(true);
    return true;
}

bool Being::TryMoveCarriedItemIntoOrb(bool destroyObjectIfNoRoom) {
    DrawnObject& object = *m_carryObject;
    object.YouAreGoingToBeDroppedIntoLootOrbFromCarry();
    if (!LootOrb::CreateFromInstance(object) && !destroyObjectIfNoRoom) {
        object.YouAreBeingCarried(*this);
        return false;
    }
    m_carryObject = nullptr;
    object.DestroyDrawnObject();
    SetToIdle();
    return true;
}

// --- wandering ---

void Being::SetToWander() {
    SetToIdle();
    BeingSubState_DropItemState = DropState::PausingToThink;
}

void Being::BeingUpdate_Wander() {
    switch (BeingSubState_DropItemState) {
        case DropState::PausingToThink:
            if (m_idleTimer.Going()) {
                m_idleTimer.Update(Engine::Time::Delta());
                return;
            }
            PickWanderDestination();
            BeingSubState_DropItemState = DropState::EnRoute;
            return;
        case DropState::EnRoute:
            return Update_TravelToWorldPoint();
        default:
            return SetToIdle();
    }
}

void Being::PickWanderDestination() {
    const bool hasAHome = m_beingHomeObject && !m_beingHomeObject->IsDying();
    if (Game::InAHomeArea() && hasAHome && Globals::Chance(k_chanceOfWanderNearHome)) {
        const auto aside = [] { return Globals::Random(-k_wanderNearHomeRadius, k_wanderNearHomeRadius); };
        m_travelDestination = m_beingHomeObject->Position2D() + Vec2{aside(), aside()};
    } else {
        m_travelDestination = Board::Instance()->GetRandomPointOnInternalGridJoint();
    }
}

void Being::Update_TravelToWorldPoint() {
    const float speed = BeingDef().WalkSpeed * BeingDefinition::k_WanderSpeedFactor;
    if (Distance(Position2D(), m_travelDestination) < speed * Engine::Time::Delta()) {
        SetRootPosition(m_travelDestination);
        BeingSubState_DropItemState = DropState::JustArrived;
    } else {
        MoveRootTowardAtSpeed(m_travelDestination, speed);
    }
}

// --- fighting ---

void Being::ChooseDesiredAttackPosition() {
    if (!Definition->AttackDistanceRange) {
        Report("Being does not have an attack range specified in data: " + Definition->PrefabName);
        return;
    }
    const float distance = Definition->AttackDistanceRange->Random();
    Vec2 offset{Globals::RandomSignFlip(distance),
                Globals::RandomSignFlip(Globals::Random(k_attackPositionYRangeOfX * distance))};
    if (!Board::Instance()->InBounds_WorldSpace(offset)) offset.x = -offset.x;
    m_attackPositionOffsetFromTarget = offset;
}

void Being::BeingUpdate_Attack_GetIntoPosition(float speed) {
    const Vec2 destination = m_actionTarget->Position2D() + m_attackPositionOffsetFromTarget;
    if (Distance(Position2D(), destination) < k_attackPositionTolerance) {
        BeingSubstate_InBattleState = BeingSubstate_InBattleID::JustArrivedAtTarget;
    } else {
        MoveRootTowardAtSpeed(destination, speed);
    }
}

void Being::MaintainAttackPosition(float maxSpeed) {
    constexpr float k_ratioPerFrame = 0.5f;
    MoveRootToward_WithRubberBand(m_actionTarget->Position2D() + m_attackPositionOffsetFromTarget,
                                  k_ratioPerFrame, maxSpeed);
}

}  // namespace Quorlan::Velmora
