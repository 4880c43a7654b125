#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

/// A component that places or sizes widgets.
class LayoutPart : public Component {
  public:
    /// Called each frame before drawing, parents first. Changes only what differs, and says whether it did.
    virtual bool Layout() = 0;

    /// An override of these hooks must call them.
    void OnEnable() override { WidgetTree::Add(*this); }
    void OnDisable() override { WidgetTree::Remove(*this); }
    void OnMoveInTree() override { WidgetTree::MarkChanged(); }
};

}  // namespace Quorlan::Engine
