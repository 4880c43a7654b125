#include "objects/motion/Component_ParticleStopDeath.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Component_ParticleStopDeath::OnStart() {
    owner = Object().Top().GetComponentBelow<DrawnObject>();
}

void Component_ParticleStopDeath::OnUpdate() {
    if (m_stopped || (owner && !owner->IsDying())) return;
    m_stopped = true;
    if (auto* system = Object().GetComponent<Engine::ParticleSystem>()) system->Stop();
}

}  // namespace Quorlan::Velmora
