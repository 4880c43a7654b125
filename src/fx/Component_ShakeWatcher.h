#pragma once

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// Sits on the object that camera shakes move, and tells the camera how far that went in this frame. So
/// shakes don't fight the camera's own movement.
class Component_ShakeWatcher : public Engine::Component {
  public:
    Engine::Vec2 ShakeAmountThisFrame;

    void OnStart() override;
    void OnUpdate() override;

  private:
    Engine::Vec2 m_lastFramePosition;
};

}  // namespace Quorlan::Velmora
