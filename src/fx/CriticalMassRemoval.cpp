/*
 * Counts the living effects of each kind in static lists that all these components share. At start
 * a component enters its target, and the one that brings the count to K_REMOVE_AT_COUNT sets the
 * flag of its kind. Loose particles and orb animations are then destroyed together with the whole
 * list, while chest particles stay and only later ones are destroyed. Lists and flags outlast the
 * single component, until SceneChangeCleanup empties them.
 */
#include "fx/CriticalMassRemoval.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

// A flag left over from one scene would destroy the first effects of the next.
const StaticState::Registration s_resetCriticalMassRemoval(StaticState::Lifetime::Scene,
                                                           "critical mass removal",
                                                           CriticalMassRemoval::SceneChangeCleanup);

/// True when the newcomer makes the list full. What has ended meanwhile doesn't count.
template <class T>
bool JoinAndCheckLimit(std::vector<Engine::Handle<T>>& living, const Engine::Handle<T>& newcomer) {
    // Clears out before counting, so that the limit means things alive together, not all that ever
    // started.
    std::erase_if(living, [](const Engine::Handle<T>& thing) { return !thing || thing->IsGoing(); });
    living.push_back(newcomer);
    // The newcomer counts too: with 15 still living, the sixteenth returns true.
    return living.size() >= CriticalMassRemoval::K_REMOVE_AT_COUNT;
}

/// Adds to the living until there are too many: from then on all of them go, and whoever comes later.
template <class T>
void RemoveAllAtLimit(std::vector<Engine::Handle<T>>& living, bool& limitHit,
                      const Engine::Handle<T>& newcomer) {
    // After the limit a newcomer goes at once and doesn't join the list. It is used unchecked, so
    // the caller must pass a set handle.
    if (limitHit) return newcomer->Destroy();
    limitHit = JoinAndCheckLimit(living, newcomer);
    if (!limitHit) return;
    // The newcomer is in the list by now and goes with the other fifteen.
    for (const Engine::Handle<T>& thing : living) thing->Destroy();
    living.clear();
}

}  // namespace

std::vector<Engine::Handle<Engine::SceneObject>> CriticalMassRemoval::MiscParticles;
std::vector<Engine::Handle<Engine::SceneObject>> CriticalMassRemoval::ChestParticles;
std::vector<Engine::Handle<Engine::Component>> CriticalMassRemoval::OrbFloatingAnims;
bool CriticalMassRemoval::m_miscParticleLimitHit = false;
bool CriticalMassRemoval::m_chestParticleLimitHit = false;
bool CriticalMassRemoval::m_orbAnimLimitHit = false;

const std::vector<const char*>& EnumNames(MassRemovalTypeID) {
    // In the order of the enumerators, so that a value can serve as the index.
    static const std::vector<const char*> names{"UNSET", "MiscParticles", "ChestParticles",
                                                "OrbFloatingAnim"};
    return names;
}

bool CriticalMassRemoval::IsTargetSet() {
    const bool removesComponent = m_removalType == MassRemovalTypeID::OrbFloatingAnim;
    // The kind decides which of the two handles must be set: the component for orbs, the object
    // for the rest. The other one may stay empty.
    if (removesComponent ? bool(m_componentToRemoveForOptimization) : bool(m_objectToRemoveForOptimization))
        return true;
    Engine::DeveloperErrors::Report(
        std::string("Needed ") +
        (removesComponent ? "m_componentToRemoveForOptimization" : "m_objectToRemoveForOptimization") +
        " to be set for the CriticalMassRemoval component on " + Object().Name());
    return false;
}

void CriticalMassRemoval::OnStart() {
    if (m_removalType == MassRemovalTypeID::UNSET) {
        Engine::DeveloperErrors::Report("Found a CriticalMassRemoval component on " + Object().Name() +
                                        " without having a removal type set on it.");
        return;
    }
    // The branches below use the target without another check, so this must come first.
    if (!IsTargetSet()) return Destroy();
    switch (m_removalType) {
        case MassRemovalTypeID::MiscParticles:
            return RemoveAllAtLimit(MiscParticles, m_miscParticleLimitHit, m_objectToRemoveForOptimization);
        case MassRemovalTypeID::OrbFloatingAnim:
            return RemoveAllAtLimit(OrbFloatingAnims, m_orbAnimLimitHit, m_componentToRemoveForOptimization);
        default:
            // Chests land here, since UNSET has already returned. The sixteenth sets the flag and
            // stays with the others; the seventeenth is destroyed.
            if (m_chestParticleLimitHit) return m_objectToRemoveForOptimization->Destroy();
            m_chestParticleLimitHit = JoinAndCheckLimit(ChestParticles, m_objectToRemoveForOptimization);
    }
}

void CriticalMassRemoval::SceneChangeCleanup() {
    MiscParticles.clear();
    ChestParticles.clear();
    OrbFloatingAnims.clear();
    m_miscParticleLimitHit = m_chestParticleLimitHit = m_orbAnimLimitHit = false;
}

}  // namespace Quorlan::Velmora
