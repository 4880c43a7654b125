#pragma once

#include <cstdint>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Gives the sprite or particle system on its object a fixed place in the render order.
class Component_SetRenderQueue : public Engine::Component {
  public:
    static constexpr std::int32_t k_DEFAULT_RENDER_QUEUE = Engine::Material::k_defaultQueue;

    static void Describe(Engine::TypeDescriber<Component_SetRenderQueue>& type) {
        type.Field("m_renderQueue", &Component_SetRenderQueue::m_renderQueue);
    }

    /// Before it starts.
    void Init(std::int32_t renderQueue) { m_renderQueue = renderQueue; }
    void OnStart() override;

  private:
    std::int32_t m_renderQueue = k_DEFAULT_RENDER_QUEUE;
};

}  // namespace Quorlan::Velmora
