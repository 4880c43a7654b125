#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// What can be taken away by the one it was shown for.
class IDetachable {
  public:
    virtual ~IDetachable() = default;
    virtual void Detach() = 0;
};

/// On pop-ups that end with what they explain.
class Component_Detachable : public Engine::Component, public IDetachable {
  public:
    void Detach() override { Object().Destroy(); }
};

}  // namespace Quorlan::Velmora
