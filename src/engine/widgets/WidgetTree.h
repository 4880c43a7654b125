#pragma once

#include <vector>

namespace Quorlan::Engine {

class LayoutPart;
class SceneObject;
class Widget;

/// The live widgets as they lie above each other, and what arranges them.
class WidgetTree {
  public:
    static void Add(Widget& widget);
    static void Remove(Widget& widget);
    /// It, or an object above it, has got another parent.
    static void Move(Widget& widget);
    /// The object's order among its siblings changed, or whether it clips what is below it.
    static void MarkChanged(const SceneObject& object);
    static void Add(LayoutPart& part);
    static void Remove(LayoutPart& part);
    static void Move(LayoutPart& part);
    static void Refresh();

    /// From the rearmost to the foremost.
    static const std::vector<Widget*>& InDrawOrder();
    /// Lets everything that arranges widgets do so. The frame loop calls it after the late updates.
    static void Layout();
};

}  // namespace Quorlan::Engine
