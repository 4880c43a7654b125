#include "engine/widgets/Label.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace Quorlan::Engine {

void Label::Describe(TypeDescriber<Label>& type) {
    DescribeWidget(type);
    type.Property("text", &Label::SetText);
    type.Property("style", &Label::SetStyle);
    type.Property("verticalAlign", &Label::SetVerticalAlign);
}

void Label::Forget() {
    m_naturalSize.reset();
    OnResize();
}

void Label::OnResize() {
    m_layout.reset();
    Redraw();
}

void Label::SetText(const std::string& text) {
    if (text == m_text) return;
    m_text = text;
    Forget();
}

void Label::SetPlainText(const std::string& text) {
    if (m_style.markup) {
        m_style.markup = false;
        Forget();
    }
    SetText(text);
}

void Label::SetStyle(const TextStyle& style) {
    m_style = style;
    Forget();
}

void Label::SetVerticalAlign(float align) {
    m_verticalAlign = align;
    Redraw();
}

void Label::SetEffectColor(Color color) {
    if (color == m_style.effectColor) return;
    m_style.effectColor = color;
    Forget();
}

const TextLayout& Label::Layout() const {
    const Color color = (m_style.color * GetColor()).WithAlpha(m_style.color.a);
    if (!m_layout || m_layoutColor != color) {
        m_layoutColor = color;
        TextStyle style = m_style;
        style.color = color;
        style.box = Size();
        m_layout.emplace(m_text, style);
    }
    return *m_layout;
}

Vec2 Label::NaturalSize(float width) const {
    if (!m_naturalSize || m_naturalWidth != width) {
        TextStyle style = m_style;
        style.box = {width, 0};
        if (style.overflow == TextOverflow::Shrink) style.overflow = TextOverflow::Wrap;
        m_naturalSize = TextLayout(m_text, style).Size();
        m_naturalWidth = width;
    }
    return *m_naturalSize;
}

Vec2 Label::TextPivot() const {
    const float across = m_style.align == TextAlign::Left ? 0 : m_style.align == TextAlign::Right ? 1 : 0.5f;
    return {across, m_verticalAlign};
}

Vec2 Label::TextPoint() const {
    const Rect rect = LocalRect();
    const Vec2 pivot = TextPivot();
    return {rect.x + pivot.x * rect.width, rect.y + pivot.y * rect.height};
}

Vec2 Label::TextTopLeft() const {
    const Vec2 size = TextSize();
    const Vec2 pivot = TextPivot();
    return TextPoint() + Vec2{-pivot.x * size.x, (1 - pivot.y) * size.y};
}

Bounds Label::WorldBounds() const {
    // Far down a list nobody has to know how much room a text takes.
    const Bounds frame = Widget::WorldBounds();
    if (const std::optional<Rect> clip = ClipArea()) {
        const Vec3 distance = frame.center - Vec3(clip->Center());
        const bool isOutside = std::abs(distance.x) > frame.extents.x + clip->width / 2 ||
                               std::abs(distance.y) > frame.extents.y + clip->height / 2;
        if (isOutside) return frame;
    }
    const Vec2 size = TextSize();
    const Vec2 corner = TextTopLeft();
    const Affine& place = Object().ToWorld();
    Bounds bounds{place.Point({corner.x, corner.y}), {}};
    for (const Vec2 offset : {Vec2{size.x, 0}, Vec2{0, -size.y}, Vec2{size.x, -size.y}}) {
        bounds.Include({place.Point(Vec3(corner + offset)), {}});
    }
    return bounds;
}

void Label::Draw(Mesh& mesh) {
    if (m_text.empty()) return;
    Layout().AddTo(mesh, TextPoint(), TextPivot());
    if (Alpha() < 1) mesh.Tint({1, 1, 1, Alpha()});
}

void Label::OnDump(nlohmann::ordered_json& out) const {
    Widget::OnDump(out);
    out["text"] = m_text;
}

}  // namespace Quorlan::Engine
