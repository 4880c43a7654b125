#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

/// A component that places or sizes widgets. Both calls come each frame before drawing, in rounds until
/// nothing moves any more; they change only what differs, and say whether they did.
class LayoutPart : public Component {
  public:
    /// Takes its size from what is inside: inner parts are called first.
    virtual bool Fit() { return false; }
    /// Takes its place from what is around: outer parts are called first.
    virtual bool Layout() { return false; }

    /// An override of these hooks must call them.
    void OnEnable() override { WidgetTree::Add(*this); }
    void OnDisable() override { WidgetTree::Remove(*this); }
    void OnMoveInTree() override { WidgetTree::Move(*this); }
};

}  // namespace Quorlan::Engine
