#include "objects/Component_LifeParticle.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "creatures/Enemy.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Component_BurstToTarget.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

void Component_LifeParticle::OnStart() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    m_componentBurstToTarget = Object().GetComponent<Component_BurstToTarget>();
    // A picture of one heals nothing.
    if (!m_drawnObject->HasSavablePosition() || !Board::Exists()) {
        m_die = true;
        Destroy();
        return;
    }
    if (!m_componentBurstToTarget) {
        Report("Life particle created with no Burst to Target component.");
        m_drawnObject->DestroyDrawnObject(DeathReasonID::Error);
        m_die = true;
        return;
    }
    ChooseNewTarget();
    if (m_die) return;
    Engine::SceneObject& target = m_targetEnemy ? m_targetEnemy->Object() : m_targetTile->Object();
    m_componentBurstToTarget->Init(target, m_drawnObject->Position2D());
}

void Component_LifeParticle::OnUpdate() {
    if (m_die || m_drawnObject->IsDying() || Game::IsSimulationPaused()) return;
    if (!HasValidTarget()) ChooseNewTarget();
    if (!m_die && CheckIfTargetReached()) HitTarget();
}

bool Component_LifeParticle::VerifyEnemyTarget() {
    if (m_targetEnemy && !m_targetEnemy->Killed && !m_targetEnemy->IsDying()) return true;
    m_targetEnemy = nullptr;
    return false;
}

bool Component_LifeParticle::VerifyTileTarget() {
    const Component_FilledWithDeath* death = m_targetTile ? m_targetTile->DeathComponent() : nullptr;
    if (death && death->NeedsMoreHealing()) return true;
    m_targetTile = nullptr;
    return false;
}

void Component_LifeParticle::ChooseNewTarget() {
    const bool prefersEnemy = Globals::CoinFlip();
    if (prefersEnemy) m_targetEnemy = Enemy::GetEnemyWithLeastLife();
    if (!m_targetEnemy) m_targetTile = ChooseNewTarget_Tile();
    if (!m_targetEnemy && !m_targetTile) m_targetEnemy = Enemy::GetEnemyWithLeastLife();
    if (m_targetEnemy) return m_componentBurstToTarget->SetNewTarget(m_targetEnemy->Object());
    if (m_targetTile) return m_componentBurstToTarget->SetNewTarget(m_targetTile->Object());
    KillSelf();
    DropPoints();
}

Cell* Component_LifeParticle::ChooseNewTarget_Tile() const {
    const Engine::Vec2 place = m_drawnObject->Position2D();
    const std::vector<Cell*> candidates = Board::Instance()->GetDeadCellsClosestTo(
        place, k_numTargetsToChooseFrom, DeadCellSearchID::NeedsHealing);
    float farthest = 0;
    for (const Cell* cell : candidates)
        farthest = std::max(farthest, Engine::Distance(place, cell->Center()));
    // Rather near ones, and rather those that are quickly healed.
    std::vector<std::pair<Cell*, float>> weights;
    for (Cell* cell : candidates) {
        const DeadLevel* deadLevel = cell->DeathComponent()->DeadLevel();
        const auto grade = static_cast<float>(deadLevel ? std::max(deadLevel->Level, 1) : 1);
        const float nearness = farthest + 1 - Engine::Distance(place, cell->Center());
        weights.emplace_back(cell, nearness / (grade * grade));
    }
    return Globals::RandomElementWeighted(weights);
}

bool Component_LifeParticle::CheckIfTargetReached() const {
    if (m_componentBurstToTarget->ReachedTarget()) return true;
    return m_targetEnemy ? m_drawnObject->Intersects(*m_targetEnemy)
                         : m_targetTile->ContainsPoint(m_drawnObject->Position2D());
}

void Component_LifeParticle::HitTarget() {
    Sounds::PlayAt(&AudioManager::SFX_Bundle_LifeParticleHit, BundlePlayTypeID::Random,
                   m_drawnObject->Position());
    if (m_targetEnemy) {
        HitTarget_Enemy();
    } else {
        m_targetTile->DeathComponent()->HitByLifeParticle(m_drawnObject->Strength(),
                                                          m_drawnObject->Definition->ItemLevel);
    }
    KillSelf();
}

void Component_LifeParticle::HitTarget_Enemy() {
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_HitEnemyWithLifeParticle,
                                m_targetEnemy->DrawnObjectPosition());
    ObjectAnim::PlayObjectHitByProjectile(*m_targetEnemy);
    m_targetEnemy->DoDamage(m_drawnObject->Strength());
}

void Component_LifeParticle::KillSelf() {
    m_die = true;
    if (m_drawnObject->TrySetToSetToDying(DeathReasonID::ReachedTarget)) return;
    Report("Tried to set a life particle to dying, but it was not allowed by DrawnObject.");
    m_drawnObject->DestroyDrawnObject(DeathReasonID::ReachedTarget);
}

void Component_LifeParticle::DropPoints() const {
    const auto points = static_cast<std::int32_t>(m_drawnObject->Strength());
    m_drawnObject->ShowPoints(points);
    if (Game::CurrentLevel) Game::CurrentLevel->UpdatePointsCount(points);
}

}  // namespace Quorlan::Velmora
