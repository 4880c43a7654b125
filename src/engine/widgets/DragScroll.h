#pragma once

#include "engine/widgets/ScrollView.h"

namespace Quorlan::Engine {

/// Passes drags on to a scroll view that doesn't lie above this object. Rows inside a scroll view move it by
/// themselves.
class DragScroll : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<DragScroll>& type) {
        type.Field("scrollView", &DragScroll::scrollView);
    }

    Handle<ScrollView> scrollView;

    bool WantsDrags() const override { return static_cast<bool>(scrollView); }
    void OnDragStart() override {
        if (scrollView) scrollView->OnDragStart();
    }
    void OnDrag(Vec2 from, Vec2 to) override {
        if (scrollView) scrollView->OnDrag(from, to);
    }
    void OnDragEnd() override {
        if (scrollView) scrollView->OnDragEnd();
    }
    bool OnScroll(float amount) override { return scrollView && scrollView->OnScroll(amount); }
};

}  // namespace Quorlan::Engine
