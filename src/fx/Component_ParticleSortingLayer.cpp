/*
 * Gives the particle systems at and below its object the same sorting layer and order, once at
 * start. Systems that are added later keep their own settings.
 */
#include "fx/Component_ParticleSortingLayer.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_ParticleSortingLayer::OnStart() {
    // Inactive systems are included, since one that is switched on later would otherwise draw in
    // its old place.
    const auto systems = Object().GetComponentsBelow<Engine::ParticleSystem>(Engine::Search::InactiveToo);
    if (systems.empty()) {
        Engine::DeveloperErrors::Report("There is a Component_ParticleSortingLayer on " + Object().Name() +
                                        " but no particle systems were found as children.");
    }
    for (Engine::ParticleSystem* system : systems) {
        system->SetSortingLayerName(m_sortingLayerName);
        system->SetSortingOrder(m_orderInLayer);
    }
}

}  // namespace Quorlan::Velmora
