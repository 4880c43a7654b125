#pragma once

#include <cstdint>

#include "creatures/BeingDefinition.h"
#include "objects/DrawnObject.h"
#include "objects/Harvester.h"

namespace Quorlan::Velmora {

class Component_RotatesWithMovement;

enum class BeingSubState_UseObjectStateID : std::int32_t {
    NONE,
    EnRoute,
    JustArrivedAtObject,
    StartUsingObject,
    UsingObject,
};
/// Also of wandering.
enum class BeingSubState_DropItemID : std::int32_t { NONE, PausingToThink, EnRoute, JustArrived };
enum class BeingSubState_InteractWithCellID : std::int32_t { NONE, EnRoute, JustArrived, Interacting };
enum class BeingSubstate_InBattleID : std::int32_t { NONE, GetIntoPosition, JustArrivedAtTarget, Attacking };

/// A board object that moves by itself. It decides nothing: dragons and enemies do, out of what is here. What
/// is called Update is one frame of something, and is called once a frame while that lasts.
class Being : public DrawnObject {
  public:
    static constexpr float k_routeTargetDistanceTolerance = 0.4f;
    static constexpr float k_attackPositionYRangeOfX = 0.33f;
    static constexpr float k_chanceOfWanderNearHome = 0.75f;
    static constexpr float k_wanderNearHomeRadius = 3;
    static constexpr float k_attackPositionTolerance = 0.5f;

    // --- what dragons and enemies do in their own way ---
    /// Ends whatever it does, but for carrying.
    virtual void SetToIdle();
    /// Takes the object up and carries it to a good place.
    virtual void CarryAndDrop(DrawnObject& object);
    virtual void JustDroppedCarryItem(DrawnObject& /*object*/, bool /*forcedByPlayer*/) {}
    /// There is no place for what it carries, or would fetch.
    virtual void LacksRoom() {}
    virtual void SetToWander();

    const BeingDefinition& BeingDef() const { return static_cast<const BeingDefinition&>(*Definition); }
    DrawnObject* ActionTarget() const { return m_actionTarget.Get(); }
    DrawnObject* CarriedObject() const { return m_carryObject.Get(); }
    /// Gone, or about to be merged away.
    bool BadActionTarget() const;
    bool IsOverDeadTile() const;

    void SetFlipTarget(const DrawnObject* target);
    void ClearFlipTarget() { SetFlipTarget(nullptr); }
    void EnableFlipController(bool enabled);

    /// Puts the carried thing down near here, or into an orb. False when neither can be: then it is still
    /// carried, unless it may be destroyed. True as well when there is nothing to put down.
    bool TryForceDropCarriedItem(bool destroyObjectIfNoRoom);

    AutonomyLevelID AutonomyLevel = AutonomyLevelID::Autonomous;
    /// In a camp it stays near this.
    Engine::Handle<DrawnObject> m_beingHomeObject;
    /// Set and cleared by the home.
    Engine::Handle<DrawnObject> HomeCurrentlyInside;

    void OnCreate() override;
    void MainInitialization() override;
    void DestroyDrawnObject(DeathReasonID reason) override;
    using DrawnObject::DestroyDrawnObject;

    // --- what the actions of creatures are made of ---
    // Using an object.
    void Update_EnRoute(float moveSpeed, float range = k_routeTargetDistanceTolerance);
    // Doing something to a cell.
    void Update_InteractWithCell_EnRoute(float interactionRange, float speed);
    // Carrying and wandering.
    void BeingUpdate_DropItem();
    void BeingUpdate_Wander();
    // Fighting: it stands beside its target, and goes where that goes.
    void ChooseDesiredAttackPosition();
    void BeingUpdate_Attack_GetIntoPosition(float speed);
    void MaintainAttackPosition(float maxSpeed);

    Timer m_idleTimer;
    /// Of the timed use of an object.
    Timer m_usageTimer{1};
    BeingSubState_UseObjectStateID BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::NONE;
    BeingSubState_DropItemID BeingSubState_DropItemState = BeingSubState_DropItemID::NONE;
    BeingSubState_InteractWithCellID BeingSubState_InteractingWithCellState =
        BeingSubState_InteractWithCellID::NONE;
    BeingSubstate_InBattleID BeingSubstate_InBattleState = BeingSubstate_InBattleID::NONE;
    Engine::Handle<DrawnObject> m_actionTarget;
    Cell* m_targetCell = nullptr;

  private:
    void ThinkAgain();
    /// Beside its like, if it looks for company and finds any; else near here.
    MetaCell FindDropPlace(const DrawnObject& object) const;
    void Update_TravelToCell_PickingDestination();
    void Update_DropItem_TravelToCell_EnRoute();
    void Update_DropItem_TravelToCell_JustArrivedAtCell();
    void DropCarriedItemNow(bool forcedByPlayer);
    bool TryMoveCarriedItemIntoOrb(bool destroyObjectIfNoRoom);
    void PickWanderDestination();
    void Update_TravelToWorldPoint();

    Engine::Handle<Component_RotatesWithMovement> FlipController;
    Engine::Handle<DrawnObject> m_carryObject;
    /// Once for each thing that it carries.
    bool m_hasAskedForRoom = false;
    MetaCell m_metaCellToTravelTo;
    Engine::Vec2 m_travelDestination;
    Engine::Vec2 m_attackPositionOffsetFromTarget{-2, 0};
};

}  // namespace Quorlan::Velmora
