#pragma once

#include "objects/ObjectMeter.h"

namespace Quorlan::Velmora {

/// The bar over something that creatures work on: there while the work goes on, gone with the second frame of
/// rest.
class WorkMeter {
  public:
    /// At each bit of work. Gives the meter if it came up only now.
    Component_ProgressMeter* WorkGoesOn(DrawnObject& workedOn, ObjectMeter::FillBar fill);
    /// Once a frame.
    void Update();
    void Hide();
    Component_ProgressMeter* Meter() const;

  private:
    int m_updatesSinceLastProgress = 0;
    Engine::Handle<Component_ProgressMeter> m_meter;
};

}  // namespace Quorlan::Velmora
