/*
 * Derives a render queue from a widget's in each late update and writes it to the materials of the
 * renderers below this object. Init names the widget and the side; OnStart gathers the renderers
 * once, so those added afterwards aren't moved.
 */
#include "fx/Component_RenderQueueModifier.h"

#include "foundation/Globals.h"

namespace Quorlan::Velmora {

void Component_RenderQueueModifier::Init(Engine::Widget* widgetToSortRelativeTo,
                                         RenderQueueModifierID renderModifier) {
    m_relativeWidget = widgetToSortRelativeTo;
    m_renderModifierType = renderModifier;
}

void Component_RenderQueueModifier::SetSortingLayerOnAll(Engine::SceneObject& root,
                                                         const std::string& sortingLayerName) {
    Globals::SetSortingLayerOnAll(root, sortingLayerName, true);
}

void Component_RenderQueueModifier::OnStart() {
    for (Engine::Renderer* renderer :
         Object().GetComponentsBelow<Engine::Renderer>(Engine::Search::InactiveToo))
        _renderers.push_back(renderer);
}

void Component_RenderQueueModifier::OnLateUpdate() {
    // A widget that was never shown has no place in the order yet.
    const std::int32_t widgetQueue = m_relativeWidget ? m_relativeWidget->RenderQueue() : 0;
    if (widgetQueue == 0) return;
    // One step above the widget for FRONT, one below for BACK: a widget at 3000 gives 3001 or
    // 2999.
    const std::int32_t queue = widgetQueue + (m_renderModifierType == RenderQueueModifierID::FRONT ? 1 : -1);
    // Materials are written only when the result changes, not in every frame.
    if (queue == _lastQueue) return;
    _lastQueue = queue;
    for (const auto& renderer : _renderers) {
        if (renderer) renderer->OwnMaterial().SetRenderQueue(queue);
    }
}

}  // namespace Quorlan::Velmora
