#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Panel.h"

namespace Quorlan::Engine {

/// The top of the screen's interface: a panel as wide as the screen and always 1440 points high.
class InterfaceRoot : public LayoutPart {
  public:
    static constexpr float k_height = 1440;
    /// World units in a point.
    static constexpr float k_scale = 1 / 720.0f;

    void OnCreate() override { Layout(); }
    bool Layout() override;
};

}  // namespace Quorlan::Engine
