#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Removes components that only help to arrange the scene, then itself.
class EditorComponentDisabler : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<EditorComponentDisabler>& type);
    void OnStart() override;

  private:
    std::vector<Engine::Handle<Engine::Component>> m_componentsToDisable;
};

}  // namespace Quorlan::Velmora
