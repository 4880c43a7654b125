#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Panel.h"

namespace Quorlan::Engine {

/// The top of the screen's interface: a panel as large as the screen, with its cameras below it.
class InterfaceRoot : public LayoutPart {
  public:
    /// World units in a point.
    static constexpr float k_scale = 1 / 720.0f;

    /// In points. As wide as 4:3 at least: narrower screens show the interface smaller, with room above and
    /// below.
    static Vec2 SizeOn(Vec2 screen);

    void OnCreate() override { Layout(); }
    bool Layout() override;
};

}  // namespace Quorlan::Engine
