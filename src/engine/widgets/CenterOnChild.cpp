#include "engine/widgets/CenterOnChild.h"

#include "engine/widgets/ScrollView.h"

namespace Quorlan::Engine {

namespace {

Vec2 WayToCenter(const Widget& window, const SceneObject& child) {
    return window.LocalRect().Center() - window.ToLocal(child.Position().XY());
}

}  // namespace

void CenterOnChild::CenterOn(SceneObject& child) {
    auto* scrollView = Object().GetComponentAbove<ScrollView>();
    const Widget* window = scrollView ? scrollView->Object().GetComponent<Widget>() : nullptr;
    if (!window) return;
    scrollView->GlideBy(WayToCenter(*window, child));
    if (m_centered == &child) return;
    m_centered = &child;
    onCenter.Fire();
}

void CenterOnChild::CenterOnNearest() {
    const auto* scrollView = Object().GetComponentAbove<ScrollView>();
    const Widget* window = scrollView ? scrollView->Object().GetComponent<Widget>() : nullptr;
    if (!window) return;
    SceneObject* nearest = nullptr;
    for (SceneObject* child : Object().Children()) {
        if (!child->IsActiveSelf()) continue;
        if (!nearest || WayToCenter(*window, *child).Length() < WayToCenter(*window, *nearest).Length()) {
            nearest = child;
        }
    }
    if (nearest) CenterOn(*nearest);
}

}  // namespace Quorlan::Engine
