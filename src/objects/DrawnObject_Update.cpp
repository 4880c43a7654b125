#include "board/Board.h"
#include "board/MasterObjectMover.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_DragMomentum.h"
#include "objects/motion/ObjectAnim.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::Vec2;
using Engine::DeveloperErrors::Report;

bool DrawnObject::SetState(MatchStateID next) {
    if (!MayChangeState(m_matchState, next)) {
        Report(ToString() + " can't change from " + EnumText::Of(m_matchState) + " to " + EnumText::Of(next) +
               ".");
        return false;
    }
    const bool isEnding = !IsDying();
    m_matchState = next;
    // A dragon may have dropped it only just now, and the way down would pull it back.
    constexpr MatchStates k_movesElsewhere{MatchStateID::SwoopingToCell, MatchStateID::BeingCarried,
                                           MatchStateID::FlyingToUI};
    if (k_movesElsewhere.Has(next)) ObjectAnim::StopDropFromCarry(*this);
    // What its end takes along goes at once, not when its picture has shrunk: a save in between lacks both.
    // What was never part of a level, a record in the making, takes nothing.
    const bool wasInLevel = m_isRegistered || LoadedFromSave;
    if (isEnding && IsDying() && wasInLevel && Definition->Event_DestroyedFunction) {
        Definition->Event_DestroyedFunction(*this, m_deathReason);
    }
    return true;
}

void DrawnObject::OnUpdate() {
    if (!Game::CurrentLevel || Game::IsSimulationPaused()) return;
    switch (m_matchState) {
        case MatchStateID::Idle:
            Update_FirstIdle();
            break;
        case MatchStateID::SwoopingToCell:
            Update_SwoopToCell();
            break;
        case MatchStateID::SwoopingToOffGridLocation:
            Update_SwoopToOffGridLocation();
            break;
        case MatchStateID::ReservedForMatch:
            GlideTo(m_metaCell ? m_metaCell.Center() : m_offGridSwoopTarget);
            break;
        case MatchStateID::Matching:
            Update_Matching();
            break;
        case MatchStateID::FlyingToUI:
            Update_FlyingToUI();
            break;
        case MatchStateID::Dying:
            UpdateDying();
            break;
        default:
            break;
    }
    if (m_matchState != MatchStateID::Icon && m_matchState != MatchStateID::DrawOnly) {
        UpdateLifetimeAndTimers();
    }
}

void DrawnObject::OnLateUpdate() {
    if (m_matchState == MatchStateID::Icon || !m_root) return;
    UpdateZ(false);
    m_lastPosition = Object().Position();
}

void DrawnObject::CheckMetaCells() const {
    if (m_metaCell == m_targetMetaCell) return;
    const std::string& name = Definition->PrefabName;
    if (!m_metaCell) {
        Report("ZOIKS! " + name + "'s MetaCell is NULL");
    } else if (!m_targetMetaCell) {
        Report("ZOIKS! " + name + "'s Target MetaCell is NULL");
    } else {
        Report("ZOIKS!\n      " + name + m_metaCell.ToString() + "\n      != target cell\n      " +
               m_targetMetaCell.ToString());
    }
}

void DrawnObject::Update_FirstIdle() {
    if (DEBUG::CheckErrors_ThisIsASlowOperation && RequiresCellPlacement()) CheckMetaCells();
    if (m_didFirstIdleUpdate) return;
    m_didFirstIdleUpdate = true;
    UpdateZ(true);
    TryChainReactionMatch();
}

namespace {

/// A part of the gap in each sixtieth of a second, however long the frame is.
struct Glide {
    Glide(Vec2 from, Vec2 to, float ratio)
        : step((to - from) * (Engine::Time::Delta() * 60 * ratio)),
          arrives((to - from).Length() <= step.Length() + DrawnObject::k_SwoopDistanceTolerance) {}

    Vec2 step;
    bool arrives;
};

}  // namespace

bool DrawnObject::GlideTo(Vec2 target) {
    const Glide glide(Position2D(), target, k_SwoopDistanceRatioToCoverPer60thSecond);
    if (glide.arrives) {
        SetRootPosition(target);
    } else {
        MoveRootPosition(glide.step);
    }
    return glide.arrives;
}

void DrawnObject::Update_SwoopToCell() {
    if (!m_targetMetaCell) {
        Report("Object " + ToString() +
               " is trying to run Update_SwoopToCell() with a null m_targetMetaCell.");
        ObjectAnim::PlayHitBoundary(*this);
        return;
    }
    const bool hasArrived = GlideTo(m_targetMetaCell.Center());
    if (!m_selected && m_targetMetaCell != m_metaCell) {
        PushOccupantsOrGoBack();
    } else if (hasArrived) {
        ArriveInCell();
    }
}

void DrawnObject::ArriveInCell() {
    const bool mergesOnTop = m_matchPartners.size() >= 2;
    const bool hadToWait = m_targetMetaCell != m_metaCell;
    const bool isInItsCell = TryOccupyTargetCell() || (mergesOnTop && TryOverlapOccupyTargetCell());
    // Something else stood there until now, so it hasn't looked for its like yet.
    if (isInItsCell && hadToWait) CheckForMatchPartners();
    if (m_selected && MasterObjectMover::Instance().Holds(*this)) {
        SetState(MatchStateID::PostSwoopStillSelected);
    } else if (isInItsCell) {
        ComeToRest();
    } else {
        PushOccupantsOrGoBack();
    }
}

void DrawnObject::Update_SwoopToOffGridLocation() {
    if (RequiresCellPlacement()) {
        Report(
            "Calling Update_SwoopToOffGridLocation() on an object that requires cell placement. Is this "
            "okay?");
    }
    if (GlideTo(m_offGridSwoopTarget)) ArriveOffGrid();
}

void DrawnObject::ArriveOffGrid() {
    SetState(MatchStateID::Idle);
    // Land that died below it on the way won't heal it here.
    if (DeathLevelHere() == 0) TryRemoveDeathComponents();
    if (!std::exchange(m_userDirectedOffGridSwoop, false)) return;
    CheckForMatchPartners_OffGrid();
    // The finger may be elsewhere by now.
    if (!TryActivateMatch()) CheckForDropOnMonsterActionTarget(m_offGridSwoopTarget);
}

bool DrawnObject::IsThrown() const {
    return Idle() && !m_selected && m_dragMomentum && m_dragMomentum->IsGliding();
}

void DrawnObject::StopGliding() {
    if (m_dragMomentum) m_dragMomentum->Stop();
}

void DrawnObject::ArriveAtOnce() {
    constexpr float k_frame = 1 / 60.0f;
    while (IsThrown()) m_dragMomentum->Glide(k_frame);
    if (!GlidesToItsPlace()) return;
    if (m_matchState == MatchStateID::SwoopingToOffGridLocation) {
        SetRootPosition(m_offGridSwoopTarget);
        ArriveOffGrid();
    } else if (m_metaCell) {
        SetRootPosition(m_metaCell.Center());
        ArriveInCell();
    }
}

Vec2 DrawnObject::FloatsTo() const {
    constexpr MatchStates k_mayGlide{MatchStateID::SwoopingToOffGridLocation, MatchStateID::ReservedForMatch,
                                     MatchStateID::ReservedForMatchRecheck};
    return k_mayGlide.Has(m_matchState) ? m_offGridSwoopTarget : Position2D();
}

void DrawnObject::FloatOn() {
    if (!Idle() || RequiresCellPlacement()) return;
    const bool isThere = Engine::Distance(Position2D(), m_offGridSwoopTarget) <= k_SwoopDistanceTolerance;
    if (!isThere || m_userDirectedOffGridSwoop) SetState(MatchStateID::SwoopingToOffGridLocation);
}

void DrawnObject::SwoopOffGridTo(float x, float y, bool userDirected) {
    if (!SetState(MatchStateID::SwoopingToOffGridLocation)) return;
    m_offGridSwoopTarget = {x, y};
    m_userDirectedOffGridSwoop = userDirected;
    if (userDirected) AddGreenArrow(x, y);
}

void DrawnObject::TrySwitchToSwooping() {
    if (Idle() || m_matchState == MatchStateID::PostSwoopStillSelected) {
        SetState(MatchStateID::SwoopingToCell);
    }
}

void DrawnObject::TryFlyToUIAtScreenLocation(Engine::SceneObject& uiTarget,
                                             std::function<void()> hitUICallback) {
    if (!CanDieFromTimeoutRightNow()) return;
    // Its place is free for others at once.
    VacateMetaCell();
    m_uiTarget = &uiTarget;
    m_hitUICallback = std::move(hitUICallback);
    SetState(MatchStateID::FlyingToUI);
    Globals::SetSortingLayerOnAll(*m_root, "Flying Objects", false);
}

void DrawnObject::Update_FlyingToUI() {
    // What it flew to may be gone with its dialog; the flight still has its effect.
    const Vec2 gap =
        m_uiTarget ? GuiManager::GetWorldPositionOfGUI(*m_uiTarget).XY() - DrawnObjectPosition2D() : Vec2();
    const float speed = CameraManager::Instance()->ScreenWidthHeightFactorInWorldCoords() *
                        k_FlyToUISpeed_ScreenCoveredPerSecond;
    const Vec2 step = gap.Normalized() * speed * Engine::Time::Delta();
    if (m_uiTarget && step.Length() < gap.Length()) {
        MoveRootPosition(step);
        return;
    }
    if (m_hitUICallback) std::exchange(m_hitUICallback, nullptr)();
    TrySetToSetToDying(DeathReasonID::ReachedTarget, true);
}

bool DrawnObject::TrySetToSetToDying(DeathReasonID reason, bool instakill, float shrinkSeconds) {
    if (!CanDieFromTimeoutRightNow()) return false;
    m_deathReason = reason;
    SetState(MatchStateID::Dying);
    if (s_dropTargetMostRecentTarget == this) HideDropTargetHighlightAndInfo();
    if (instakill) m_instakillOverride = true;
    if (Definition->InstaDeathOnDie || instakill) return true;
    m_deathTimer.emplace(shrinkSeconds);
    ObjectAnim::PlayDieFromTimeout(*this);
    return true;
}

void DrawnObject::UpdateDying() {
    if (!Definition->InstaDeathOnDie && !m_instakillOverride) {
        m_deathTimer->Update(Engine::Time::Delta());
        if (m_deathTimer->Going()) return;
    }
    TriggerDeathLootTableAndKillMe();
}

bool DrawnObject::DropsLootOnDeath() const {
    const bool hasServed = m_deathReason == DeathReasonID::LifeTimedOut ||
                           m_deathReason == DeathReasonID::HarvestedAway ||
                           m_deathReason == DeathReasonID::Tapped;
    return hasServed && Definition->DeathLootTable;
}

void DrawnObject::DropAllDeathLoot() {
    for (DrawnObject* object : GetAllDrawnObjects()) {
        if (object->m_matchState == MatchStateID::Dying && object->DropsLootOnDeath()) {
            object->TriggerDeathLootTableAndKillMe();
        }
    }
}

void DrawnObject::TriggerDeathLootTableAndKillMe() {
    if (m_deathReason == DeathReasonID::LifeTimedOut) GoalManager::ObjectDiedFromTimeout(*this);
    if (!DropsLootOnDeath()) {
        DestroyDrawnObject();
        return;
    }
    const ObjectTemplate loot = Definition->DeathLootTable->DropPrefab();
    const Engine::Vec3 place = Position();
    DestroyDrawnObject();
    CreateAtPointAndSwoopToFreeCell(loot, place.XY());
    Sounds::PlayAt(&AudioManager::SFX_ObjectGrowsOrMiscAppears, place);
}

void DrawnObject::UpdateLifetimeAndTimers() {
    const float seconds = Engine::Time::Delta();
    UpdateHarvest(seconds);
    if (m_autoTapTimer) {
        m_autoTapTimer->Update(seconds);
        if (m_autoTapTimer->Done() && Idle()) {
            TriggerTapBehavior();
            const bool isSpent = m_tapsLeft < 1 && !m_tapRechargeTimer;
            if (isSpent) {
                m_autoTapTimer.reset();
            } else {
                m_autoTapTimer->Reset();
            }
        }
    }
    if (m_tapRechargeTimer) {
        m_tapRechargeTimer->Update(seconds);
        if (m_tapRechargeTimer->Done()) {
            TryReplenishTap();
            m_tapRechargeTimer->Reset();
        }
    }
    if (m_deathTimer && Definition->DiesAfterTimeout() && CanLoseLifetimeRightNow()) {
        m_deathTimer->Update(seconds);
        if (m_deathTimer->Done()) TrySetToSetToDying(DeathReasonID::LifeTimedOut);
    }
}

void DrawnObject::TryReplenishTap() {
    if (m_tapsLeft >= m_startingTaps) return;
    ++m_tapsLeft;
    TryAddTapArrow(false);
    TapAmountChanged();
}

void DrawnObject::UpdateZ(bool force) {
    if (!force && !ForceUpdateZ) {
        const bool mayMoveWhileIdle = m_selected || Definition->Type != MatchObjectDefinitionTypeID::Base;
        if (Idle() && !mayMoveWhileIdle) return;
        if (Position2D() == m_lastPosition.XY()) return;
    }
    const Engine::Vec3 position = Position();
    m_root->SetPosition({position.x, position.y, GetProperZDepth()});
}

float DrawnObject::GetProperZDepth() const {
    if (m_matchState == MatchStateID::BeingCarried) return m_root->Top().Position().y;
    return Y() + Definition->ZPush;
}

}  // namespace Quorlan::Velmora
