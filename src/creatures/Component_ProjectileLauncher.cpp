#include "creatures/Component_ProjectileLauncher.h"

#include <algorithm>

#include "creatures/Component_Projectile.h"
#include "creatures/ProjectileDefinition.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/ObjectAnim.h"

namespace Quorlan::Velmora {

using Engine::Time::Delta;
using enum ProjectileLauncherStateID;

void Component_ProjectileLauncher::OnStart() {
    auto* owner = Object().GetComponentAbove<DrawnObject>();
    if (owner && owner->Definition && owner->Definition->Shoots()) Init(*owner);
}

void Component_ProjectileLauncher::Init(DrawnObject& owner) {
    m_owner = &owner;
    m_projectileDef = owner.Definition->ProjectileDef_BasicAttack();
    m_shotTimer = Timer(m_projectileDef->SecondsToFireRange);
    m_reloadTimer = Timer(m_projectileDef->SecondsToReload);
    m_multiBulletTimer = Timer(m_projectileDef->MultishotDelay);
    m_rapidFireBulletsLeft = m_projectileDef->BulletsPerShot;
}

// --- targets ---

void Component_ProjectileLauncher::StartShootingAt(DrawnObject& target) {
    if (std::ranges::find(m_targets, &target, &Engine::Handle<DrawnObject>::Get) != m_targets.end()) {
        Engine::DeveloperErrors::Report("Trying to target something that's already a target: " +
                                        target.ToString());
        return;
    }
    m_targets.emplace_back(&target);
}

void Component_ProjectileLauncher::StopShootingAt(DrawnObject& target) {
    std::erase_if(m_targets, [&](const auto& held) { return held == &target; });
    CheckForNoTargets();
}

void Component_ProjectileLauncher::StopShooting() {
    m_targets.clear();
    CheckForNoTargets();
}

void Component_ProjectileLauncher::ForgetTargetsThatAreGone() {
    const auto isGone = [](const auto& target) { return !Component_Projectile::VerifyTarget(target.Get()); };
    if (std::erase_if(m_targets, isGone) > 0) CheckForNoTargets();
}

void Component_ProjectileLauncher::CheckForNoTargets() {
    if (HasTargets()) return;
    m_state = Off;
    if (m_chamberedShot) m_chamberedShot->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    m_chamberedShot = nullptr;
}

// --- shots ---

void Component_ProjectileLauncher::OnUpdate() {
    if (!m_projectileDef || Game::IsSimulationPaused()) return;
    ForgetTargetsThatAreGone();
    switch (m_state) {
        case Off:
            if (HasTargets()) TryChamberARound();
            return;
        case Reloading:
            m_reloadTimer.Update(Delta());
            if (m_reloadTimer.Going()) return;
            m_inMiddleOfMultiShot = false;
            m_rapidFireBulletsLeft = m_projectileDef->BulletsPerShot;
            TryChamberARound();
            return;
        case RoundChambered:
            return UpdateChambered();
    }
    Engine::DeveloperErrors::Report("Unhandled state in ProjectileLauncher: " + EnumText::Of(m_state));
}

void Component_ProjectileLauncher::TryChamberARound() {
    if (m_chamberedShot) {
        Engine::DeveloperErrors::Report(
            "Trying to chamber a round in ProjectileLauncher when there was already one chambered.");
        m_state = RoundChambered;
        return;
    }
    const std::string& prefabName = m_projectileDef->PrefabName;
    DrawnObject* shot = DrawnObject::Create(prefabName);
    auto* projectile = shot ? shot->Object().GetComponent<Component_Projectile>() : nullptr;
    if (!projectile) {
        if (shot) {
            Engine::DeveloperErrors::Report(
                "Projectile prefab needs a Component_Projectile component added to it: " + prefabName);
            shot->DestroyDrawnObject(DeathReasonID::Error);
        }
        StopShooting();
        return;
    }
    m_chamberedShot = shot;
    projectile->Init(*m_projectileDef);
    shot->Root()->SetParentAtOrigin(&Object());
    m_state = RoundChambered;
    projectile->Chambered();
}

void Component_ProjectileLauncher::UpdateChambered() {
    // Something else may have taken it away.
    if (!m_chamberedShot) {
        m_state = Off;
        return;
    }
    m_chamberedShot->SetLocalRootPosition({0, 0});
    Timer& wait = m_inMiddleOfMultiShot ? m_multiBulletTimer : m_shotTimer;
    wait.Update(Delta());
    if (wait.Going()) return;
    FireChamberedShot();
    if (m_rapidFireBulletsLeft > 1) {
        m_inMiddleOfMultiShot = true;
        --m_rapidFireBulletsLeft;
        TryChamberARound();
        m_multiBulletTimer.Reset();
    } else {
        m_state = Reloading;
        m_reloadTimer.Reset();
        m_shotTimer.Reset();
    }
}

void Component_ProjectileLauncher::FireChamberedShot() {
    DrawnObject& shot = *m_chamberedShot;
    DrawnObject& target = *Globals::RandomElement(m_targets);
    m_chamberedShot = nullptr;
    shot.Root()->SetParent(nullptr);
    shot.Object().GetComponent<Component_Projectile>()->ShootAt(target);
    ObjectAnim::PlayBeingFiredProjectile(*m_owner, target);
}

}  // namespace Quorlan::Velmora
