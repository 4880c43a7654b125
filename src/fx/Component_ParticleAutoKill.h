#pragma once

#include <vector>

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Takes an effect away once all its particles have died out, or after a time.
class Component_ParticleAutoKill : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ParticleAutoKill>& type) {
        type.Field("m_useTimeout", &Component_ParticleAutoKill::m_useTimeout);
        type.Field("m_timeToLive", &Component_ParticleAutoKill::m_timeToLive);
        type.Field("m_RemoveImmediatelyInUI", &Component_ParticleAutoKill::m_RemoveImmediatelyInUI);
    }

    void OnStart() override;
    void OnUpdate() override;

  private:
    bool IsAnyAlive() const;

    bool m_useTimeout = false;
    float m_timeToLive = 10;
    /// For effects of things that also appear as icons, which should be calm.
    bool m_RemoveImmediatelyInUI = false;
    std::vector<Engine::Handle<Engine::ParticleSystem>> m_particleSystems;
    bool m_checkedForInUIYet = false;
};

}  // namespace Quorlan::Velmora
