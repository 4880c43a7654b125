#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Ends an effect when the board object that it belongs to begins to die; its last particles run out.
class Component_ParticleStopDeath : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;

  private:
    bool m_stopped = false;
    Engine::Handle<DrawnObject> owner;
};

}  // namespace Quorlan::Velmora
