/*
 * Keeps the live widgets in one list, sorted from back to front, in which each knows its index as
 * m_place. Changes are only noted; Sorted works them off when somebody asks. It closes gaps, finds
 * the branches that changed and visits those again, or sorts everything if a change has no placed
 * widget above it. On the way, WidgetVisitor also renews each visited widget's parent and clipping
 * panel.
 */
#include "engine/widgets/WidgetOrder.h"

#include <algorithm>
#include <unordered_set>
#include <utility>

#include "engine/widgets/Panel.h"

namespace Quorlan::Engine {

namespace {

Widget* LiveWidgetOf(const SceneObject& object) {
    Widget* widget = object.GetComponent<Widget>();
    return widget && widget->IsLive() ? widget : nullptr;
}

// Asks widgets that aren't live too; an object without one counts as 0.
int OrderOf(const SceneObject& object) {
    const Widget* widget = object.GetComponent<Widget>();
    return widget ? widget->Order() : 0;
}

Widget* WidgetAbove(const SceneObject& object) {
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
        if (Widget* widget = LiveWidgetOf(*above)) return widget;
    }
    return nullptr;
}

}  // namespace

/// Lists a part of the tree in the order in which it is drawn.
class WidgetVisitor {
  public:
    explicit WidgetVisitor(std::vector<Widget*>& out) : m_out(out) {}

    /// Anew, below what was above it.
    void VisitAgain(const Widget& widget) {
        // The links of the branch's top still hold, since the changes lie below it.
        Visit(widget.Object(), widget.m_parentWidget.Get(), widget.m_clippingPanel.Get());
    }

    void Visit(const SceneObject& object, Widget* parent, Panel* clippingPanel) {
        Widget* widget = LiveWidgetOf(object);
        // An object without a live widget is passed through: its children belong to the widget and
        // panel further up.
        if (!widget) {
            VisitChildren(object, parent, clippingPanel, nullptr);
            return;
        }
        widget->m_parentWidget = parent;
        widget->m_clippingPanel = clippingPanel;
        auto* panel = dynamic_cast<Panel*>(widget);
        // Only what is below a panel is clipped by it; the panel itself keeps the one above.
        VisitChildren(object, widget, panel && panel->Clips() ? panel : clippingPanel, widget);
    }

  private:
    /// Children of a negative order come before `own`, the widget of the object itself.
    void VisitChildren(const SceneObject& object, Widget* parent, Panel* clippingPanel, Widget* own) {
        std::vector<std::pair<int, const SceneObject*>> children;
        for (const SceneObject* child : object.Children()) {
            if (child->IsActive()) children.emplace_back(OrderOf(*child), child);
        }
        // Stable, so that equal orders stay as they are in the tree.
        std::ranges::stable_sort(children, {}, &std::pair<int, const SceneObject*>::first);
        for (const auto& [order, child] : children) {
            // Children of the orders -1, 0 and 2 give: -1, own, 0, 2. The exchange lets it in only
            // once.
            if (own && order >= 0) m_out.push_back(std::exchange(own, nullptr));
            Visit(*child, parent, clippingPanel);
        }
        if (own) m_out.push_back(own);
    }

    std::vector<Widget*>& m_out;
};

void WidgetOrder::Add(const Widget& widget) {
    MarkChanged(widget.Object());
}

void WidgetOrder::Remove(Widget& widget) {
    FreePlace(widget);
    // What it held up to now belongs to the widget above it.
    if (widget.Object().IsActive() && !widget.Object().IsGoing()) MarkChanged(widget.Object());
}

void WidgetOrder::Move(Widget& widget) {
    FreePlace(widget);
    MarkChanged(widget.Object());
}

void WidgetOrder::MarkChanged(const SceneObject& object) {
    // Held by handle, since the object may be gone before the next sort.
    m_changed.emplace_back(&object);
}

void WidgetOrder::FreePlace(Widget& widget) {
    if (widget.m_place < 0) return;
    // The slot stays, empty, so that the places of the others remain right until Sorted closes the
    // gaps.
    m_sorted[static_cast<std::size_t>(widget.m_place)] = nullptr;
    widget.m_place = -1;
    m_hasGaps = true;
}

void WidgetOrder::NumberPlaces() {
    for (std::size_t i = 0; i < m_sorted.size(); ++i) m_sorted[i]->m_place = static_cast<int>(i);
}

const std::vector<Widget*>& WidgetOrder::Sorted() {
    if (m_changed.empty() && !m_hasGaps) return m_sorted;
    // Gaps go first: what follows uses places as indices and reads the widget in every slot.
    if (std::exchange(m_hasGaps, false)) {
        std::erase(m_sorted, nullptr);
        NumberPlaces();
    }
    const auto branches = ChangedBranches();
    m_sorted = branches ? SortBranches(*branches) : SortAll();
    // Not earlier, because both ways of sorting read the changes.
    m_changed.clear();
    NumberPlaces();
    return m_sorted;
}

std::optional<std::vector<WidgetOrder::Branch>> WidgetOrder::ChangedBranches() const {
    std::unordered_set<Widget*> tops;
    for (const Handle<SceneObject>& object : m_changed) {
        if (!object || !object->IsActive()) continue;
        // Starts above the object, as its place among its siblings may be what changed. Widgets
        // without a place are new themselves, so the search climbs past them.
        Widget* above = WidgetAbove(*object);
        while (above && above->m_place < 0) above = WidgetAbove(above->Object());
        if (!above) return std::nullopt;
        tops.insert(above);
    }
    std::vector<Branch> all;
    for (Widget* top : tops) all.push_back(BranchOf(*top));
    std::ranges::sort(all, [](const Branch& a, const Branch& b) {
        // Of those with the same begin the longest comes first. So (3, 9) precedes (3, 5) and (4,
        // 6), and the loop below drops both as parts of it.
        return a.begin != b.begin ? a.begin < b.begin : a.end > b.end;
    });
    std::vector<Branch> outermost;
    for (const Branch& branch : all) {
        if (outermost.empty() || branch.begin >= outermost.back().end) outermost.push_back(branch);
    }
    return outermost;
}

WidgetOrder::Branch WidgetOrder::BranchOf(Widget& top) const {
    const auto belongs = [&](std::size_t i) { return m_sorted[i]->Object().IsBelow(top.Object()); };
    // A branch is one unbroken stretch, but its top may stand in the middle: with two widgets of
    // negative order before it and three others behind, a top at 5 gives 3 to 9, the end excluded.
    std::size_t begin = static_cast<std::size_t>(top.m_place);
    std::size_t end = begin + 1;
    while (begin > 0 && belongs(begin - 1)) --begin;
    while (end < m_sorted.size() && belongs(end)) ++end;
    return {&top, begin, end};
}

std::vector<Widget*> WidgetOrder::SortBranches(const std::vector<Branch>& branches) const {
    std::vector<Widget*> sorted;
    sorted.reserve(m_sorted.size() + m_changed.size());
    WidgetVisitor visitor(sorted);
    auto next = m_sorted.begin();
    for (const Branch& branch : branches) {
        // Copies what lies between the branches unchanged. With ten places and the branch (3, 9),
        // that is 0 to 2 here and 9 after the loop.
        sorted.insert(sorted.end(), next, m_sorted.begin() + static_cast<std::ptrdiff_t>(branch.begin));
        visitor.VisitAgain(*branch.top);
        next = m_sorted.begin() + static_cast<std::ptrdiff_t>(branch.end);
    }
    sorted.insert(sorted.end(), next, m_sorted.end());
    return sorted;
}

std::vector<Widget*> WidgetOrder::SortAll() const {
    std::unordered_set<const SceneObject*> found;
    const auto addTop = [&found](const SceneObject& object) {
        if (LiveWidgetOf(object) && !WidgetAbove(object)) found.insert(&object);
    };
    // Widgets that lost the one above them are found here, as they are still in the old list.
    for (const Widget* widget : m_sorted) addTop(widget->Object());
    for (const Handle<SceneObject>& object : m_changed) {
        if (object) addTop(*object);
    }
    std::vector<const SceneObject*> tops(found.begin(), found.end());
    // The set has no order of its own, so the instance id decides between equal ones.
    std::ranges::sort(tops, {},
                      [](const SceneObject* top) { return std::pair(OrderOf(*top), top->InstanceId()); });
    std::vector<Widget*> sorted;
    for (const SceneObject* top : tops) WidgetVisitor(sorted).Visit(*top, nullptr, nullptr);
    return sorted;
}

}  // namespace Quorlan::Engine
