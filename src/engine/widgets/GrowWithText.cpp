#include "engine/widgets/GrowWithText.h"

#include <cmath>

namespace Quorlan::Engine {

namespace {

float Within(float least, float value, float most) {
    return std::max(least, most > 0 ? std::min(value, most) : value);
}

}  // namespace

void GrowWithText::Describe(TypeDescriber<GrowWithText>& type) {
    type.Field("label", &GrowWithText::m_label);
    type.Field("wide", &GrowWithText::m_wide);
    type.Field("high", &GrowWithText::m_high);
    type.Field("padding", &GrowWithText::m_padding);
    type.Field("least", &GrowWithText::m_least);
    type.Field("most", &GrowWithText::m_most);
}

bool GrowWithText::Fit() {
    Widget* frame = Object().GetComponent<Widget>();
    Label* label = m_label ? m_label.Get() : Object().GetComponent<Label>();
    if (!frame || !label) return false;
    const Vec2 around = label == frame ? Vec2{} : m_padding * 2;
    const float widest = m_wide ? m_most.x - around.x : frame->Width() - around.x;
    const Vec2 text = label->NaturalSize(std::max(0.0f, widest));
    Vec2 size = frame->Size();
    // Rounded up, so that the text doesn't break or shrink for want of a hair.
    if (m_wide) size.x = Within(m_least.x, std::ceil(text.x) + 1 + around.x, m_most.x);
    if (m_high) size.y = Within(m_least.y, std::ceil(text.y) + 1 + around.y, m_most.y);
    if (frame->Size() == size && label->Size() == size - around) return false;
    frame->SetSize(size);
    label->SetSize(size - around);
    return true;
}

}  // namespace Quorlan::Engine
