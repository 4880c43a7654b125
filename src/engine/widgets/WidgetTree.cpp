/*
 * Holds the one shared state behind the static methods: the order of the widgets, which
 * WidgetOrder keeps, and the list of layout parts. Widgets are passed straight on. Parts are
 * sorted by depth only when a round of Layout begins after one was added or moved.
 */
#include "engine/widgets/WidgetTree.h"

#include <algorithm>
#include <utility>

#include "engine/widgets/LayoutPart.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetOrder.h"

namespace Quorlan::Engine {

namespace {

// Layouts that depend on each other settle within a few rounds, or never.
constexpr int k_maxLayoutRounds = 8;

struct State {
    WidgetOrder order;
    /// Outer ones first.
    std::vector<LayoutPart*> parts;
    bool partsChanged = false;
};

State& TheState() {
    // Never deleted, so that objects that go at the very end of the program still find it.
    static State& state = *new State;
    return state;
}

int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

void SortParts() {
    std::vector<LayoutPart*>& parts = TheState().parts;
    std::vector<std::pair<std::pair<int, std::int64_t>, LayoutPart*>> ranked;
    for (LayoutPart* part : parts) {
        // Depth first, then the instance id, so that parts of equal depth keep a fixed order.
        ranked.push_back({{DepthOf(part->Object()), part->InstanceId()}, part});
    }
    std::ranges::sort(ranked);
    std::ranges::transform(ranked, parts.begin(), [](const auto& entry) { return entry.second; });
}

bool IsLive(const Handle<LayoutPart>& part) {
    return part && part->IsLive();
}

/// One round; whether anything changed.
bool Arrange() {
    State& state = TheState();
    if (std::exchange(state.partsChanged, false)) SortParts();
    // Handles in a list of their own, because a part may add, remove or destroy others while it
    // works.
    const std::vector<Handle<LayoutPart>> parts(state.parts.begin(), state.parts.end());
    bool changed = false;
    // Fits from the inside out, then lays out from the outside in. With |= each live part gets its
    // turn, even after something has changed.
    for (auto part = parts.rbegin(); part != parts.rend(); ++part) changed |= IsLive(*part) && (*part)->Fit();
    for (const Handle<LayoutPart>& part : parts) changed |= IsLive(part) && part->Layout();
    return changed;
}

}  // namespace

void WidgetTree::Add(Widget& widget) {
    TheState().order.Add(widget);
}

void WidgetTree::Remove(Widget& widget) {
    TheState().order.Remove(widget);
}

void WidgetTree::Move(Widget& widget) {
    TheState().order.Move(widget);
}

void WidgetTree::MarkChanged(const SceneObject& object) {
    TheState().order.MarkChanged(object);
}

void WidgetTree::Add(LayoutPart& part) {
    TheState().parts.push_back(&part);
    TheState().partsChanged = true;
}

void WidgetTree::Remove(LayoutPart& part) {
    // Taking one out leaves the rest in order, so nothing needs sorting.
    std::erase(TheState().parts, &part);
}

void WidgetTree::Move(LayoutPart& /*part*/) {
    TheState().partsChanged = true;
}

void WidgetTree::Refresh() {
    TheState().order.Sorted();
}

const std::vector<Widget*>& WidgetTree::InDrawOrder() {
    return TheState().order.Sorted();
}

void WidgetTree::Layout() {
    // Ends after the first round that changes nothing, or after the last one allowed.
    for (int round = 0; round < k_maxLayoutRounds && Arrange(); ++round) {
    }
}

}  // namespace Quorlan::Engine
