#pragma once

#include <vector>

namespace Quorlan::Engine {

class Component;
class LayoutPart;
class Panel;
class SceneObject;
class Widget;

/// The live widgets as they lie above each other. Sorted anew only after something came, went or moved
/// within the tree.
class WidgetTree {
  public:
    /// Widgets and layout parts come and go.
    static void Add(Component& component);
    static void Remove(Component& component);
    static void MarkChanged();
    static void Refresh();

    /// From the rearmost to the foremost.
    static const std::vector<Widget*>& InDrawOrder();
    /// Lets everything that arranges widgets do so. The frame loop calls it after the late updates.
    static void Layout();

  private:
    static void SortAnew();
    static void Visit(const SceneObject& object, Widget* parent, Panel* clippingPanel);
    static void VisitChildren(const SceneObject& object, Widget* parent, Panel* clippingPanel, bool behind);
};

}  // namespace Quorlan::Engine
