#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The button that floats above a board object and asks: really?
class Component_ConfirmButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ConfirmButton>& type) {
        type.Method("Clicked", &Component_ConfirmButton::Clicked);
    }

    static void ShowAbove(DrawnObject& object);

    /// Whose tap it is.
    Engine::Handle<DrawnObject> forObject;

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void Clicked();
};

}  // namespace Quorlan::Velmora
