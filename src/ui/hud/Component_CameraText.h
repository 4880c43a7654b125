#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// For developers: where the camera is, as long as a switch of DEBUG asks for it.
class Component_CameraText : public Engine::Component {
  public:
    void OnUpdate() override;
};

}  // namespace Quorlan::Velmora
