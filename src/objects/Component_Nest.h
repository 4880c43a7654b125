#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Shows as many eggs in a nest as it has taps left.
class Component_Nest : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_Nest>& type) {
        type.Required("m_eggGameObjectRenderers", &Component_Nest::m_eggGameObjectRenderers);
    }

    void UpdateEggVisibility(std::int32_t eggsLeftInNest);

    void OnStart() override;

  private:
    std::vector<Engine::Handle<Engine::SceneObject>> m_eggGameObjectRenderers;
};

}  // namespace Quorlan::Velmora
