#include "engine/widgets/GrowWithWidget.h"

namespace Quorlan::Engine {

void GrowWithWidget::Describe(TypeDescriber<GrowWithWidget>& type) {
    type.Required("widget", &GrowWithWidget::m_widget);
    type.Field("padding", &GrowWithWidget::m_padding);
    type.Field("most", &GrowWithWidget::m_most);
}

bool GrowWithWidget::Fit() {
    Widget* frame = Object().GetComponent<Widget>();
    if (!frame || !m_widget) return false;
    const float needed = m_widget->Height() + m_padding;
    const float height = m_most > 0 ? std::min(needed, m_most) : needed;
    if (frame->Height() == height) return false;
    frame->SetHeight(height);
    return true;
}

}  // namespace Quorlan::Engine
