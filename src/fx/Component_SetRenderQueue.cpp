/*
 * Gives the renderer a copy of its drawn material at start and sets the queue on that copy, so
 * that others who draw with the original keep their place.
 */
#include "fx/Component_SetRenderQueue.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_SetRenderQueue::OnStart() {
    Engine::Renderer* renderer = Object().GetComponent<Engine::Renderer>();
    if (!renderer) return;
    const Engine::MaterialRef material = renderer->DrawnMaterial().Copy();
    material->SetRenderQueue(m_renderQueue);
    renderer->SetSharedMaterial(material);
}

}  // namespace Quorlan::Velmora
