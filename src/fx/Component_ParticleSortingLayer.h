#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Puts all particles of an effect into one place of the drawing order.
class Component_ParticleSortingLayer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ParticleSortingLayer>& type) {
        type.Field("m_sortingLayerName", &Component_ParticleSortingLayer::m_sortingLayerName);
        type.Field("m_orderInLayer", &Component_ParticleSortingLayer::m_orderInLayer);
    }

    void OnStart() override;

  private:
    std::string m_sortingLayerName = "Default";
    std::int32_t m_orderInLayer = 0;
};

}  // namespace Quorlan::Velmora
