#include "creatures/Enemy.h"

#include <algorithm>
#include <utility>

#include "board/Board.h"
#include "creatures/Monster.h"
#include "creatures/Shouts.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ChanceBag.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"

/// What an enemy is, and how it chooses. Its evil deeds are in Enemy_Evil.cpp.
namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;
using ID = EnemyStateID;

std::vector<Enemy*> Enemy::Enemies;

namespace {

const StaticState::Registration s_resetEnemiesOfTheScene(StaticState::Lifetime::Scene, "enemies of the scene",
                                                         Enemy::Enemy_SceneChangeCleanup);

}  // namespace

void Enemy::Describe(Engine::TypeDescriber<Enemy>& type) {
    type.Field("m_root", &Enemy::m_root);
    type.Field("m_EyesEvil", &Enemy::m_EyesEvil);
}

// --- all of them ---

std::int32_t Enemy::CountNumInState(EnemyStateID state) {
    return static_cast<std::int32_t>(std::ranges::count(Enemies, state, &Enemy::EnemyState));
}

Enemy* Enemy::GetEnemyWithLeastLife() {
    Enemy* weakest = nullptr;
    for (Enemy* enemy : Enemies) {
        if (enemy->Killed || !enemy->IsInAKillableState()) continue;
        if (!weakest || enemy->HP < weakest->HP) weakest = enemy;
    }
    return weakest;
}

void Enemy::TryForceAllEnemiesToIdle() {
    for (Enemy* enemy : Enemies) enemy->SetToIdleIfInterruptible(true);
}

// --- coming and going ---

void Enemy::OnCreate() {
    Being::OnCreate();
    const float size = k_scaleVariation.Random();
    const Engine::Vec3 scale = Object().LocalScale();
    Object().SetLocalScale({size * scale.x, size * scale.y, 1});
    m_restingScale = m_originalScale = Object().LocalScale();
}

void Enemy::MainInitialization() {
    if (m_isListed) return;
    Being::MainInitialization();
    if (!HasSavablePosition() || IsDying() || !Game::CurrentLevel) return;
    if (EnemyDef().IdleTimeRange) m_idleTimer = Timer(*EnemyDef().IdleTimeRange);
    Enemies.push_back(this);
    m_isListed = true;
}

void Enemy::SpawnInit() {
    m_enemyState = ID::Spawning;
    m_spawnTimer = Timer(k_spawnIdleTimeRange);
}

void Enemy::DieFromNoHP() {
    GoalManager::DazurevKilled();
    SetToIdle();
    Being::DieFromNoHP();
}

void Enemy::DestroyDrawnObject(DeathReasonID reason) {
    LeaveEvilAction();
    if (std::exchange(m_isListed, false) && std::erase(Enemies, this) == 0) {
        Report("Trying to remove Enemy from Enemies List, but it isn't there: " + Object().Name() + " " +
               GUID_String());
    }
    Being::DestroyDrawnObject(reason);
}

// --- the player sends dragons ---

void Enemy::Tapped() {
    Being::Tapped();
    if (BeingIsAttackable()) Monster::TrySendAttackerToTarget(*this);
}

void Enemy::DoubleTapped() {
    Being::DoubleTapped();
    if (BeingIsAttackable()) Monster::TrySendAllAttackersToTarget(*this);
}

// --- what it does ---

void Enemy::SetToIdle() {
    LeaveEvilAction();
    Being::SetToIdle();
    m_enemyState = ID::Idle;
}

void Enemy::SetToWander() {
    Being::SetToWander();
    m_enemyState = ID::Wander;
}

void Enemy::CarryAndDrop(DrawnObject& object) {
    LeaveEvilAction();
    m_enemyState = ID::DropItem;
    Being::CarryAndDrop(object);
}

bool Enemy::SetToIdleIfInterruptible(bool allowForceDropOfItem, bool allowDestructionOfDropItem) {
    switch (m_enemyState) {
        case ID::Idle:
        case ID::Wander:
            SetToIdle();
            return true;
        case ID::DropItem:
            if (!allowForceDropOfItem || !TryForceDropCarriedItem(allowDestructionOfDropItem)) return false;
            SetToIdle();
            return true;
        default:
            Report("Unhandled state in Enemy::SetToIdleIfInterruptible()");
            return false;
    }
}

void Enemy::OnUpdate() {
    Being::OnUpdate();
    if (!Game::CurrentLevel || Game::IsSimulationPaused() || State() != MatchStateID::Idle) return;
    EnemyUpdate();
}

void Enemy::EnemyUpdate() {
    constexpr float k_chanceOfShout = 0.2f;
    const bool isAtEvil = m_enemyState == ID::KillTile || m_enemyState == ID::BreakSomething;
    if (isAtEvil && !MayBeEvil()) SetToIdle();
    switch (m_enemyState) {
        case ID::Idle:
            m_idleTimer.Update(Engine::Time::Delta());
            if (m_idleTimer.Done()) ChooseAnAction();
            return;
        case ID::Spawning:
            m_spawnTimer.Update(Engine::Time::Delta());
            if (m_spawnTimer.Going()) return;
            if (Globals::Chance(k_chanceOfShout)) {
                Shouts::Shout(ShoutCategoryID::EnemyAppear, ShoutPrefabID::FloatingTextPro_ShoutRed, *this);
            }
            return ChooseAnAction();
        case ID::DropItem:
            return BeingUpdate_DropItem();
        case ID::Wander:
            return BeingUpdate_Wander();
        case ID::KillTile:
            return EnemyUpdate_KillTile();
        case ID::StealSomething:
            return;
        case ID::BreakSomething:
            return EnemyUpdate_BreakObject();
    }
    Report("Unandled Enemey State: " + EnumText::Of(m_enemyState));
}

bool Enemy::MayBeEvil() {
    // For the win, all land comes to life.
    return !Game::InAHomeArea() && !Game::CurrentLevel->LevelComplete;
}

void Enemy::ChooseAnAction() {
    if (MayBeEvil() && Globals::Chance(EnemyDef().Chance_EvilAction)) {
        ChooseEvilAction();
    } else {
        ChooseBenignAction();
    }
}

void Enemy::ChooseBenignAction() {
    if (IsOverDeadTile() && !Globals::Chance(k_wanderChanceIfOverDeadTiles)) {
        SetToIdle();
    } else {
        SetToWander();
    }
}

void Enemy::ChooseEvilAction() {
    ChanceBag<EnemyStateID> evils;
    if (EnemyDef().Steals) evils.Add(ID::StealSomething, EnemyDef().Weight_Steal);
    if (EnemyDef().Breaks) evils.Add(ID::BreakSomething, EnemyDef().Weight_Break);
    if (MayKillTiles()) evils.Add(ID::KillTile, EnemyDef().Weight_KillTile);
    while (const auto* evil = evils.RandomPair()) {
        if (TryInitiateEvilAction(evil->Item)) {
            if (m_EyesEvil) m_EyesEvil->SetActive(true);
            return;
        }
        evils.Remove(evil);
    }
    ChooseBenignAction();
}

bool Enemy::MayKillTiles() const {
    if (!EnemyDef().KillsTiles) return false;
    if (!Game::InAnEventArea()) return true;
    // Somebody has to be able to heal it again.
    return Board::Instance()->LivingCells.size() > k_LIVING_CELLS_NEEDED_TO_KILL_IN_EVENT_LEVEL &&
           !Monster::ActiveMonsters.empty();
}

bool Enemy::TryInitiateEvilAction(EnemyStateID action) {
    switch (action) {
        case ID::KillTile:
            return TrySetToKillTile();
        case ID::BreakSomething:
            return TrySetToBreakSomething();
        case ID::StealSomething:
            // What is the player's stays on the board.
            return false;
        default:
            Report("Unhandled EnemyStateID in TryInitiateEvilAction() --> " + EnumText::Of(action));
            return false;
    }
}

void Enemy::LeaveEvilAction() {
    if (m_enemyState == ID::BreakSomething) BreakObject_StopAndCleanUp();
    if (m_enemyState == ID::KillTile) KillTile_StopAndCleanUp();
    if (m_EyesEvil) m_EyesEvil->SetActive(false);
}

void Enemy::LaughSometimes() {
    constexpr float k_chance = 0.33f;
    if (Globals::Chance(k_chance)) {
        Sounds::PlayAt(&AudioManager::SFX_Bundle_EnemyLaugh, BundlePlayTypeID::Random, *Root());
    }
}

}  // namespace Quorlan::Velmora
