#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// For developers: where the camera is and what it does, as long as the switches of DEBUG ask for it.
class Component_CameraText : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_CameraText>& type);
    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> Label_Debug_CameraText;
    Engine::Handle<Engine::Label> Label_Debug_CameraState;
};

}  // namespace Quorlan::Velmora
