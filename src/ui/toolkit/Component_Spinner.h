#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Turns its object for ever.
class Component_Spinner : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_Spinner>& type) {
        type.Field("degreesPerSecond", &Component_Spinner::m_degreesPerSecond);
    }

    void OnUpdate() override;

  private:
    float m_degreesPerSecond = 20;
};

}  // namespace Quorlan::Velmora
