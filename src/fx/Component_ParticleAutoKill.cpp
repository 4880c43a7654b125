/*
 * Gathers the particle systems at and below its object once at start, then checks them in each
 * update and destroys the object when none is alive. Two options can end it sooner: a timeout, and
 * removal in the first update if the object sits in the interface.
 */
#include "fx/Component_ParticleAutoKill.h"

#include <algorithm>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"

namespace Quorlan::Velmora {

void Component_ParticleAutoKill::OnStart() {
    for (Engine::ParticleSystem* system :
         Object().GetComponentsBelow<Engine::ParticleSystem>(Engine::Search::InactiveToo))
        m_particleSystems.push_back(system);
    // An empty list is reported but not kept: IsAnyAlive is then false, and the first update
    // destroys the object.
    if (!m_particleSystems.empty()) return;
    Engine::DeveloperErrors::Report(
        "Component_ParticleAutoKill tried to get the ParticleSystem components on this object, but couldn't "
        "find any.");
}

bool Component_ParticleAutoKill::IsAnyAlive() const {
    return std::ranges::any_of(m_particleSystems,
                               [](const auto& system) { return system && system->IsAlive(); });
}

void Component_ParticleAutoKill::OnUpdate() {
    if (m_RemoveImmediatelyInUI && !m_checkedForInUIYet) {
        m_checkedForInUIYet = true;
        if (Object().Top().GetComponent<Engine::InterfaceRoot>()) return Object().Destroy();
    }
    // The time is tested before it is reduced, so the object goes in the update after the one that
    // took it below zero.
    if (!IsAnyAlive() || (m_useTimeout && m_timeToLive < 0)) return Object().Destroy();
    if (m_useTimeout) m_timeToLive -= Engine::Time::Delta();
}

}  // namespace Quorlan::Velmora
