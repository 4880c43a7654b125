#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

enum class MassRemovalTypeID { UNSET, MiscParticles, ChestParticles, OrbFloatingAnim };
const std::vector<const char*>& EnumNames(MassRemovalTypeID);

/// Keeps decoration from piling up on a crowded board. When too many of a kind live at once, the loose
/// effects and the floating of orbs end for the rest of the scene; chests that shine go on, and new ones stay
/// plain.
class CriticalMassRemoval : public Engine::Component {
  public:
    static constexpr std::size_t K_REMOVE_AT_COUNT = 16;

    static void Describe(Engine::TypeDescriber<CriticalMassRemoval>& type) {
        type.Field("m_componentToRemoveForOptimization",
                   &CriticalMassRemoval::m_componentToRemoveForOptimization);
        type.Field("m_objectToRemoveForOptimization", &CriticalMassRemoval::m_objectToRemoveForOptimization);
        type.Field("m_removalType", &CriticalMassRemoval::m_removalType);
    }

    void OnStart() override;
    static void SceneChangeCleanup();

  private:
    bool IsTargetSet();

    Engine::Handle<Engine::Component> m_componentToRemoveForOptimization;
    Engine::Handle<Engine::SceneObject> m_objectToRemoveForOptimization;
    MassRemovalTypeID m_removalType = MassRemovalTypeID::UNSET;

    static std::vector<Engine::Handle<Engine::SceneObject>> MiscParticles;
    static std::vector<Engine::Handle<Engine::SceneObject>> ChestParticles;
    static std::vector<Engine::Handle<Engine::Component>> OrbFloatingAnims;
    static bool m_miscParticleLimitHit;
    static bool m_chestParticleLimitHit;
    static bool m_orbAnimLimitHit;
};

}  // namespace Quorlan::Velmora
