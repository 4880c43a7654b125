#include "engine/widgets/SpriteWidget.h"

#include <nlohmann/json.hpp>

namespace Quorlan::Engine {

void SpriteWidget::Describe(TypeDescriber<SpriteWidget>& type) {
    DescribeWidget(type);
    type.Property("sprite", &SpriteWidget::SetSpriteName);
    type.Property("fit", &SpriteWidget::SetFit);
    type.Property("spriteScale", &SpriteWidget::SetSpriteScale);
    type.Property("fillFrom", &SpriteWidget::SetFillFrom);
    type.Property("fillAmount", &SpriteWidget::SetFillAmount);
    type.Property("flipX", &SpriteWidget::SetFlipX);
}

void SpriteWidget::SetSpriteName(const std::string& name) {
    if (name == SpriteName()) return;
    SetSprite(name.empty() ? nullptr : Sprite::Find(name));
}

void SpriteWidget::SetSprite(SpriteRef sprite) {
    if (sprite == m_sprite) return;
    m_sprite = std::move(sprite);
    Redraw();
}

void SpriteWidget::FitToSprite() {
    if (m_sprite) SetSize(m_sprite->size * k_pointsPerUnit * m_spriteScale);
}

void SpriteWidget::SetFit(SpriteFit fit) {
    m_fit = fit;
    Redraw();
}

void SpriteWidget::SetSpriteScale(float scale) {
    m_spriteScale = scale;
    Redraw();
}

void SpriteWidget::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (amount == m_fillAmount) return;
    m_fillAmount = amount;
    Redraw();
}

void SpriteWidget::SetFillFrom(FillFrom from) {
    m_fillFrom = from;
    Redraw();
}

void SpriteWidget::SetFlipX(bool flip) {
    m_flipX = flip;
    Redraw();
}

void SpriteWidget::Draw(Mesh& mesh) {
    if (!m_sprite) return;
    SpriteShape shape;
    shape.fit = m_fit;
    shape.area = LocalRect();
    shape.tint = GetColor();
    shape.flipX = m_flipX;
    shape.unit = k_pointsPerUnit * m_spriteScale;
    shape.fillFrom = m_fillFrom;
    shape.fillAmount = m_fillAmount;
    AddSprite(mesh, *m_sprite, shape);
}

void SpriteWidget::OnDump(nlohmann::ordered_json& out) const {
    Widget::OnDump(out);
    out["sprite"] = SpriteName();
}

}  // namespace Quorlan::Engine
