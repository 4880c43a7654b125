#pragma once

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Where an edge lies: at a fraction of the target's width or height, and so many points further. In
/// templates `[0, 10]`, or `{"to": "../Frame", "at": 0, "offset": 10}`.
struct EdgeAnchor {
    /// None is the widget above.
    Handle<Widget> target;
    float at = 0;
    float offset = 0;
    bool isSet = false;
};
void ReadField(EdgeAnchor& value, const Json& json, FieldReader& reader);

/// Ties the edges of this object's widget to other widgets. Opposite edges together stretch it; one alone
/// only moves it.
class EdgeAnchors : public LayoutPart {
  public:
    static void Describe(TypeDescriber<EdgeAnchors>& type);

    EdgeAnchor left;
    EdgeAnchor right;
    EdgeAnchor bottom;
    EdgeAnchor top;

    /// All four edges to the target's own, this much further out.
    void Stretch(Widget& target, float overhang);
    /// Applies the anchors at once.
    bool Layout() override;
};

}  // namespace Quorlan::Engine
