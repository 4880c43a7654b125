#include "engine/widgets/Slider.h"

#include <nlohmann/json.hpp>

#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Engine {

void Slider::Describe(TypeDescriber<Slider>& type) {
    type.Field("value", &Slider::m_value);
    type.Field("interactive", &Slider::m_interactive);
    type.Field("fill", &Slider::m_fill);
    type.Field("thumb", &Slider::m_thumb);
    type.Field("padding", &Slider::m_padding);
    type.Field("onChange", &Slider::onChange);
}

void Slider::OnCreate() {
    Widget* widget = Object().GetComponent<Widget>();
    if (m_interactive && widget) widget->MakeControl();
    Layout();
}

void Slider::SetValue(float value) {
    value = std::clamp(value, 0.0f, 1.0f);
    if (value == m_value || std::isnan(value)) return;
    m_value = value;
    Layout();
    onChange.Fire();
}

bool Slider::Layout() {
    const Widget* bar = Object().GetComponent<Widget>();
    if (!bar) return false;
    Rect inside = bar->LocalRect();
    inside = {inside.x + m_padding, inside.y + m_padding, std::max(0.0f, inside.width - 2 * m_padding),
              std::max(0.0f, inside.height - 2 * m_padding)};
    if (m_thumb) m_thumb->SetLocalPosition({inside.x + inside.width * m_value, inside.Center().y});
    Widget* fill = m_fill.Get();
    if (!fill) return false;
    const Rect filled{inside.x, inside.y, inside.width * m_value, inside.height};
    const Rect before = fill->RectInParent();
    if (before == filled) return false;
    fill->SetRectInParent(filled);
    return fill->RectInParent() != before;
}

void Slider::OnDrag(Vec2 /*from*/, Vec2 to) {
    SetFromPoint(to);
}

void Slider::SetFromPoint(Vec2 point) {
    const Widget* bar = Object().GetComponent<Widget>();
    if (!m_interactive || !bar) return;
    const float width = bar->Width() - 2 * m_padding;
    if (width > 0) SetValue((bar->ToLocal(point).x - bar->LocalRect().x - m_padding) / width);
}

void Slider::OnDump(nlohmann::ordered_json& out) const {
    out["value"] = m_value;
}

}  // namespace Quorlan::Engine
