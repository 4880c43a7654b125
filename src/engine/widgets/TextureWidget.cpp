/*
 * Shows one texture as a single quad over the widget's rectangle, tinted with its color. Setters
 * that bring something new mark the mesh stale, and Draw runs when it is next rebuilt.
 */
#include "engine/widgets/TextureWidget.h"

#include "engine/core/DeveloperErrors.h"

namespace Quorlan::Engine {

void TextureWidget::Describe(TypeDescriber<TextureWidget>& type) {
    DescribeWidget(type);
    type.Property("texture", &TextureWidget::SetTextureName);
    type.Property("textureRect", &TextureWidget::SetTextureRect);
}

void TextureWidget::SetTexture(TextureRef texture) {
    if (texture == m_texture) return;
    m_texture = std::move(texture);
    Redraw();
}

void TextureWidget::SetTextureName(const std::string& name) {
    TextureRef texture = name.empty() ? nullptr : Texture::Find(name);
    // An unknown name also clears the texture that was shown before.
    if (!texture && !name.empty()) DeveloperErrors::Report("There is no texture \"" + name + "\".");
    SetTexture(std::move(texture));
}

void TextureWidget::SetTextureRect(Rect rect) {
    if (rect == m_rect) return;
    m_rect = rect;
    Redraw();
}

void TextureWidget::Draw(Mesh& mesh) {
    if (!m_texture) return;
    // A part such as (0, 0, 2, 1) ends at 2, so the texture has to repeat.
    const bool goesBeyond = m_rect.x < 0 || m_rect.y < 0 || m_rect.Right() > 1 || m_rect.Top() > 1;
    if (goesBeyond) m_texture->SetRepeats(true);
    mesh.AddQuad(m_texture, LocalRect(), m_rect, GetColor());
}

}  // namespace Quorlan::Engine
