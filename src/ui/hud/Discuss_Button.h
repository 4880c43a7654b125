#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// Leads to where players talk with each other. Hidden until somebody shows its container.
class Discuss_Button : public Singleton<Discuss_Button> {
  public:
    static void Describe(Engine::TypeDescriber<Discuss_Button>& type);

    Engine::Handle<Engine::SceneObject> ButtonContainerObj;

    void Event_Pressed();
    void OnStart() override;

  private:
    static void Discuss_Confirmed();
};

}  // namespace Quorlan::Velmora
