#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Keeps its object on a point of a widget's rectangle: the corner of the screen, the middle of a slot. The
/// object needs no widget of its own.
class SideAnchor : public LayoutPart {
  public:
    static void Describe(TypeDescriber<SideAnchor>& type) {
        type.Field("container", &SideAnchor::m_container);
        type.Field("side", &SideAnchor::m_side);
        type.Field("offset", &SideAnchor::m_offset);
    }

    /// (0, 0) is the bottom left, (0.5, 0.5) the centre, (1, 1) the top right.
    void Init(Widget& container, Vec2 side) {
        m_container = &container;
        m_side = side;
        Layout();
    }
    void MoveTo(Vec2 side, Vec2 offset) {
        m_side = side;
        m_offset = offset;
    }
    bool Layout() override;

  private:
    /// None is the nearest widget above the object.
    Handle<Widget> m_container;
    Vec2 m_side{0.5f, 0.5f};
    /// In the parent object's units.
    Vec2 m_offset;
};

}  // namespace Quorlan::Engine
