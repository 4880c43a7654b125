#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Handle.h"

namespace Quorlan::Engine {

class SceneObject;
class Widget;

/// The live widgets from the rearmost to the foremost, as the tree of objects says. What came, went or moved
/// costs only the branch it belongs to: a label that shows up doesn't sort the list of 300 rows beside it.
class WidgetOrder {
  public:
    void Add(const Widget& widget);
    void Remove(Widget& widget);
    /// It has another parent, and maybe no longer the place it had.
    void Move(Widget& widget);
    /// The order of this object among its siblings changed, or what holds for all below it.
    void MarkChanged(const SceneObject& object);

    const std::vector<Widget*>& Sorted();

  private:
    /// Part of the list: a widget and all below it.
    struct Branch {
        Widget* top;
        std::size_t begin;
        std::size_t end;
    };

    void FreePlace(Widget& widget);
    void NumberPlaces();
    /// In their order, none within another; none at all when everything has to be sorted.
    std::optional<std::vector<Branch>> ChangedBranches() const;
    Branch BranchOf(Widget& top) const;
    std::vector<Widget*> SortAll() const;
    std::vector<Widget*> SortBranches(const std::vector<Branch>& branches) const;

    std::vector<Widget*> m_sorted;
    /// Some places are empty.
    bool m_hasGaps = false;
    std::vector<Handle<SceneObject>> m_changed;
};

}  // namespace Quorlan::Engine
