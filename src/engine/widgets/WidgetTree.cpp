#include "engine/widgets/WidgetTree.h"

#include <algorithm>
#include <unordered_map>

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Panel.h"

namespace Quorlan::Engine {

namespace {

// In front of all that lies on the board at the usual queue.
constexpr int k_firstRenderQueue = Material::k_defaultQueue + 2;
// Layouts that depend on each other settle within a few rounds, or never.
constexpr int k_maxLayoutRounds = 4;

struct State {
    std::vector<Component*> members;
    bool changed = false;
    std::vector<Widget*> widgets;
    std::vector<LayoutPart*> parts;
};

State& TheState() {
    static State& state = *new State;
    return state;
}

Widget* LiveWidgetOf(const SceneObject& object) {
    Widget* widget = object.GetComponent<Widget>();
    return widget && widget->IsLive() ? widget : nullptr;
}

int OrderOf(const SceneObject& object) {
    const Widget* widget = object.GetComponent<Widget>();
    return widget ? widget->Order() : 0;
}

bool IsBehind(const SceneObject* a, const SceneObject* b) {
    return OrderOf(*a) < OrderOf(*b);
}

/// Finds the highest object on the way up that has a widget, looking at each object only once.
class TopFinder {
  public:
    /// The object itself when nothing above it has a widget.
    const SceneObject* TopOf(const SceneObject& object) {
        const SceneObject* top = HighestWidgetFrom(&object);
        return top ? top : &object;
    }

  private:
    const SceneObject* HighestWidgetFrom(const SceneObject* object) {
        if (!object) return nullptr;
        if (const auto known = m_known.find(object); known != m_known.end()) return known->second;
        const SceneObject* top = HighestWidgetFrom(object->Parent());
        if (!top && LiveWidgetOf(*object)) top = object;
        return m_known[object] = top;
    }

    std::unordered_map<const SceneObject*, const SceneObject*> m_known;
};

}  // namespace

void WidgetTree::Add(Component& component) {
    TheState().members.push_back(&component);
    MarkChanged();
}

void WidgetTree::Remove(Component& component) {
    std::erase(TheState().members, &component);
    MarkChanged();
}

void WidgetTree::MarkChanged() {
    TheState().changed = true;
}

void WidgetTree::Refresh() {
    if (TheState().changed) SortAnew();
}

const std::vector<Widget*>& WidgetTree::InDrawOrder() {
    Refresh();
    return TheState().widgets;
}

void WidgetTree::SortAnew() {
    State& state = TheState();
    state.changed = false;
    state.widgets.clear();
    state.parts.clear();
    TopFinder finder;
    std::vector<const SceneObject*> tops;
    for (const Component* member : state.members) tops.push_back(finder.TopOf(member->Object()));
    const auto isOlder = [](const SceneObject* a, const SceneObject* b) {
        return a->InstanceId() < b->InstanceId();
    };
    std::sort(tops.begin(), tops.end(), isOlder);
    tops.erase(std::unique(tops.begin(), tops.end()), tops.end());
    std::stable_sort(tops.begin(), tops.end(), IsBehind);
    for (const SceneObject* top : tops) Visit(*top, nullptr, nullptr);
}

void WidgetTree::Visit(const SceneObject& object, Widget* parent, Panel* clippingPanel) {
    if (!object.IsActive()) return;
    for (Component* component : object.Components()) {
        if (!component->IsLive()) continue;
        if (auto* part = dynamic_cast<LayoutPart*>(component)) TheState().parts.push_back(part);
    }
    Widget* widget = LiveWidgetOf(object);
    if (!widget) {
        VisitChildren(object, parent, clippingPanel, true);
        VisitChildren(object, parent, clippingPanel, false);
        return;
    }
    auto* panel = dynamic_cast<Panel*>(widget);
    Panel* clipBelow = panel && panel->Clips() ? panel : clippingPanel;
    VisitChildren(object, widget, clipBelow, true);
    widget->m_parentWidget = parent;
    widget->m_clippingPanel = clippingPanel;
    widget->m_renderQueue = k_firstRenderQueue + 2 * static_cast<int>(TheState().widgets.size());
    TheState().widgets.push_back(widget);
    VisitChildren(object, widget, clipBelow, false);
}

void WidgetTree::VisitChildren(const SceneObject& object, Widget* parent, Panel* clippingPanel, bool behind) {
    std::vector<const SceneObject*> children;
    for (const SceneObject* child : object.Children()) {
        if ((OrderOf(*child) < 0) == behind) children.push_back(child);
    }
    std::stable_sort(children.begin(), children.end(), IsBehind);
    for (const SceneObject* child : children) Visit(*child, parent, clippingPanel);
}

void WidgetTree::Layout() {
    for (int round = 0; round < k_maxLayoutRounds; ++round) {
        Refresh();
        bool changed = false;
        for (LayoutPart* part : std::vector<LayoutPart*>(TheState().parts)) changed |= part->Layout();
        if (!changed) return;
    }
}

}  // namespace Quorlan::Engine
