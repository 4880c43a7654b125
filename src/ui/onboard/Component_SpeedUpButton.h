#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

class Component_ProgressMeter;

/// The button on a progress meter that finishes the work for gems.
class Component_SpeedUpButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_SpeedUpButton>& type) {
        type.Method("Clicked", &Component_SpeedUpButton::Clicked);
    }

    void Init(Component_ProgressMeter& meter);
    void Clicked();

  private:
    Engine::Handle<Component_ProgressMeter> m_progressMeter;
};

}  // namespace Quorlan::Velmora
