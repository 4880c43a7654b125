#include "creatures/Component_Projectile.h"

#include "creatures/ProjectileDefinition.h"
#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Component_BurstToTarget.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

namespace {

void PlayAt(DrawnObject& place, const Engine::AudioClips& bundle, const Engine::AudioClip* clip) {
    if (bundle) {
        Sounds::PlayAt(bundle, BundlePlayTypeID::Random, place.Position());
    } else if (clip) {
        Sounds::PlayAt(clip, place.Position());
    }
}

}  // namespace

bool Component_Projectile::VerifyTarget(const DrawnObject* target) {
    return target && !target->IsGoing() && !target->IsDying();
}

void Component_Projectile::Init(const ProjectileDefinition& definition) {
    m_owner = Object().GetComponent<DrawnObject>();
    m_projectileDef = &definition;
}

void Component_Projectile::Chambered() {
    PlayAt(*m_owner, m_projectileDef->SFX_Bundle_Chamber, m_projectileDef->SFX_Chamber);
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    if (m_projectileDef->SFX_Bundle_InChamberLoop) {
        audio->LoopAt(m_projectileDef->SFX_Bundle_InChamberLoop, *m_owner->Root(), true);
    } else if (m_projectileDef->SFX_InChamberLoop) {
        audio->LoopAt(m_projectileDef->SFX_InChamberLoop, *m_owner->Root(), true);
    }
}

void Component_Projectile::ShootAt(DrawnObject& target) {
    constexpr RangeF k_kick{-0.2f, 0.2f};
    constexpr float k_acceleration = 100;
    constexpr int k_orderInFlight = 2;
    m_target = &target;
    m_targetSet = true;
    m_burstComponent = &Object().AddComponent<Component_BurstToTarget>();
    m_burstComponent->Init(target.Object(), m_owner->Position2D(), k_kick, k_acceleration,
                           m_projectileDef->MoveSpeed);
    m_burstComponent->AimAbove(target.DrawnCenter().y - target.Y());
    m_owner->ForceUpdateZ = true;
    // Before, its tail lay behind the snout; now nobody hides it.
    for (auto* renderer : Object().GetComponentsBelow<Engine::Renderer>())
        renderer->SetSortingOrder(renderer->SortingOrder() + k_orderInFlight);
    PlayAt(target, m_projectileDef->SFX_Bundle_Shoot, m_projectileDef->SFX_Shoot);
}

void Component_Projectile::OnUpdate() {
    if (m_targetSet && !m_owner->IsDying() && !Game::IsSimulationPaused()) MoveToTarget();
}

void Component_Projectile::MoveToTarget() {
    m_maxLifetime.Update(Engine::Time::Delta());
    if (!VerifyTarget(m_target.Get()) || m_maxLifetime.Done()) {
        Kill();
    } else if (m_burstComponent->ReachedTarget()) {
        HitTarget();
    }
}

void Component_Projectile::HitTarget() {
    DrawnObject& target = *m_target;
    Globals::CreateFromPrefabAt(m_projectileDef->HitParticleEffectPrefabName, target.DrawnCenter());
    ObjectAnim::PlayObjectHitByProjectile(target);
    PlayAt(target, m_projectileDef->SFX_Bundle_HitTarget, m_projectileDef->SFX_HitTarget);
    target.DoDamage(m_projectileDef->DamagePerHit);
    Kill();
}

void Component_Projectile::Kill() {
    m_owner->DestroyDrawnObject(DeathReasonID::ReachedTarget);
}

}  // namespace Quorlan::Velmora
