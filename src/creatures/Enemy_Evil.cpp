#include <algorithm>
#include <utility>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Component_ProjectileLauncher.h"
#include "creatures/Enemy.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "fx/AudioManager.h"
#include "fx/ParticleManager.h"
#include "ui/tips/QLRiruHud.h"

/// How enemies break things and kill land.

namespace Quorlan::Velmora {

// --- breaking a thing: it shoots at it from beside it ---

bool Enemy::TrySetToBreakSomething() {
    if (EnemyBreakables.empty() || Board::Instance()->BoardTooFullForBeingToMakeNewObjects()) return false;
    for (DrawnObject* target : Globals::RandomizedListCopy(EnemyBreakables)) {
        if (!target->EnemeyCanTargetForUse() || target->Definition->ItemLevel > EnemyDef().Break_UpToLevel) {
            continue;
        }
        InitiateBreak(*target);
        return true;
    }
    return false;
}

void Enemy::InitiateBreak(DrawnObject& target) {
    m_enemyState = EnemyStateID::BreakSomething;
    m_actionTarget = &target;
    BeingSubstate_InBattleState = BeingSubstate_InBattleID::GetIntoPosition;
    ChooseDesiredAttackPosition();
    if (Shooter* launcher = Launcher()) launcher->StartShootingAt(target);
    LaughSometimes();
}

void Enemy::EnemyUpdate_BreakObject() {
    if (BadActionTarget()) {
        SetToIdle();
        return;
    }
    switch (BeingSubstate_InBattleState) {
        case BeingSubstate_InBattleID::GetIntoPosition:
            return BeingUpdate_Attack_GetIntoPosition(EnemyDef().FastSpeed);
        case BeingSubstate_InBattleID::JustArrivedAtTarget:
            return EnemyUpdate_BreakObject_JustArrivedAtTarget();
        default:
            m_usageTimer.Update(Engine::Time::Delta());
            if (m_usageTimer.Done() || ActionTarget()->Killed) SetToIdle();
    }
}

void Enemy::EnemyUpdate_BreakObject_JustArrivedAtTarget() {
    const bool isTooFull = Board::Instance()->BoardTooFullForBeingToMakeNewObjects();
    if (isTooFull || !ActionTarget()->TryClaimForEnemyAction()) {
        SetToIdle();
        return;
    }
    m_hasClaimedTarget = true;
    m_usageTimer.Set(EnemyDef().SecondsToAttackForRange.value_or(RangeF()));
    SetFlipTarget(ActionTarget());
    BeingSubstate_InBattleState = BeingSubstate_InBattleID::Attacking;
}

void Enemy::BreakObject_StopAndCleanUp() {
    DetachProgressBar();
    ClearFlipTarget();
    DrawnObject* target = ActionTarget();
    const bool hadClaimed = std::exchange(m_hasClaimedTarget, false);
    if (!target) return;
    if (Shooter* launcher = Launcher()) launcher->StopShootingAt(*target);
    // Another may have it, or it merges.
    if (hadClaimed) target->UnclaimByEnemy();
}

// --- killing land: it stands there and drains it ---

bool Enemy::TrySetToKillTile() {
    const Board& board = *Board::Instance();
    if (board.LivingCells.empty()) return false;
    InitiateKillTile(*Globals::RandomElement(board.LivingCells));
    return true;
}

void Enemy::InitiateKillTile(Cell& targetCell) {
    m_enemyState = EnemyStateID::KillTile;
    m_targetCell = &targetCell;
    BeingSubState_InteractingWithCellState = BeingSubState_InteractWithCellID::EnRoute;
    LaughSometimes();
}

void Enemy::EnemyUpdate_KillTile() {
    switch (BeingSubState_InteractingWithCellState) {
        case BeingSubState_InteractWithCellID::EnRoute:
            return Update_InteractWithCell_EnRoute(EnemyDef().AttackObjectRange, EnemyDef().FastSpeed);
        case BeingSubState_InteractWithCellID::JustArrived:
            return Update_InteractWithCell_JustArrived();
        default:
            return Update_InteractWithCell_Interacting();
    }
}

void Enemy::Update_InteractWithCell_JustArrived() {
    BeingSubState_InteractingWithCellState = BeingSubState_InteractWithCellID::Interacting;
    if (auto* muzzle =
            Object().GetComponentBelow<Component_ProjectileLauncher>(Engine::Search::InactiveToo)) {
        ParticleManager::AddLoopedParticlesTo(EnemyDef().ChannelSpellPrefabEffectName, muzzle->Object(),
                                              GUID_String());
    }
    if (AudioManager* audio = AudioManager::Instance()) {
        audio->PlayAt(audio->SFX_Bundle_EnemyChamberDarkMagic, BundlePlayTypeID::Random, *Root());
        m_darkMagicAudioLoopID = audio->LoopAt(audio->SFX_EnemyChannelMagic_LOOP, *Root(), true);
    }
}

void Enemy::Update_InteractWithCell_Interacting() {
    m_targetCell->AddDeadeningProgress(Engine::Time::Delta() / EnemyDef().KillTile_Seconds,
                                       EnemyDef().KillTile_UpToLevel);
    if (!m_targetCell->Dead()) return;
    QLRiruHud::React(QLRiruHud::Expression::Worried, 0.2f);
    SetToIdle();
}

void Enemy::KillTile_StopAndCleanUp() {
    ParticleManager::RemoveLoopedParticlesFrom(EnemyDef().ChannelSpellPrefabEffectName, Object(),
                                               GUID_String(), false);
    const std::int32_t loop = std::exchange(m_darkMagicAudioLoopID, k_noLoop);
    if (AudioManager* audio = AudioManager::Instance()) audio->StopLoop(loop);
}

}  // namespace Quorlan::Velmora
