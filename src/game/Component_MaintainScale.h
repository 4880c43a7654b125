#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Keeps its object's size on the screen, however near the camera is.
class Component_MaintainScale : public Engine::Component {
  public:
    void SetNewScale(Engine::Vec3 newScale) { m_originalScale = newScale; }

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    Engine::Vec3 m_originalScale;
};

}  // namespace Quorlan::Velmora
