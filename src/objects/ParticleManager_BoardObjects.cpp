/*
 * Lets looped particles be added to a board object, or removed, by naming just the object. Both
 * functions pass its animation target and GUID string on to the general overloads, so a change to
 * either choice has to be made in both.
 */
#include "fx/ParticleManager.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

Engine::SceneObject* ParticleManager::AddLoopedParticlesTo(std::string_view particlePrefab,
                                                           const DrawnObject& target) {
    return AddLoopedParticlesTo(particlePrefab, *target.LocalPositionAnimTarget(),
                                target.DrawnObjectPosition(), target.GUID_String());
}

void ParticleManager::RemoveLoopedParticlesFrom(std::string_view particlePrefab, const DrawnObject& target,
                                                bool showErrorsIfParticlesNotThere) {
    RemoveLoopedParticlesFrom(particlePrefab, *target.LocalPositionAnimTarget(), target.GUID_String(),
                              showErrorsIfParticlesNotThere);
}

}  // namespace Quorlan::Velmora
