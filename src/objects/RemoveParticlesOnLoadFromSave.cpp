/*
 * At its first update it destroys the particles if their owner came from a save, then removes
 * itself either way.
 */
#include "objects/RemoveParticlesOnLoadFromSave.h"

#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void RemoveParticlesOnLoadFromSave::OnUpdate() {
    if (Owner && Owner->LoadedFromSave && ParticlesToRemove) ParticlesToRemove->Destroy();
    Destroy();
}

}  // namespace Quorlan::Velmora
