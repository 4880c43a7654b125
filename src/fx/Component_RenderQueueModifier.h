#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

enum class RenderQueueModifierID { FRONT, BACK };

/// Keeps a thing of the world, an icon or an effect, just in front of a widget or just behind it.
class Component_RenderQueueModifier : public Engine::Component {
  public:
    void Init(Engine::Widget* widgetToSortRelativeTo, RenderQueueModifierID renderModifier);

    /// Sprites keep their order among each other: it goes into their depth.
    static void SetSortingLayerOnAll(Engine::SceneObject& root, const std::string& sortingLayerName);

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    Engine::Handle<Engine::Widget> m_relativeWidget;
    RenderQueueModifierID m_renderModifierType = RenderQueueModifierID::FRONT;
    std::vector<Engine::Handle<Engine::Renderer>> _renderers;
    std::int32_t _lastQueue = 0;
};

}  // namespace Quorlan::Velmora
