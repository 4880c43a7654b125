#pragma once

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Keeps an effect of the world over an object of the interface.
class Component_FollowUITarget : public Engine::Component {
  public:
    void Init(Engine::SceneObject& follower, Engine::SceneObject& uiTarget);

    void OnLateUpdate() override;

  private:
    Engine::Handle<Engine::SceneObject> m_follower;
    Engine::Handle<Engine::SceneObject> m_uiTarget;
};

}  // namespace Quorlan::Velmora
