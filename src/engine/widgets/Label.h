#pragma once

#include <optional>

#include "engine/text/TextLayout.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Shows text within its rectangle. Laid out again only when the text or its look differs.
class Label : public Widget {
  public:
    static void Describe(TypeDescriber<Label>& type);

    const std::string& Text() const { return m_text; }
    void SetText(const std::string& text);
    /// What players typed: shown letter by letter, colour marks and all.
    void SetPlainText(const std::string& text);

    /// Its colour is multiplied by the widget's, and its box is the widget's size.
    const TextStyle& Style() const { return m_style; }
    void SetStyle(const TextStyle& style);
    void SetEffectColor(Color color);

    /// How much room the text takes, in points.
    Vec2 TextSize() const { return Layout().Size(); }
    /// How much room it would take at its full size, in lines of this width; 0 is without limit.
    Vec2 NaturalSize(float width) const;
    const TextLayout& Layout() const;
    /// The rectangle's top left corner, from which the layout counts.
    Vec2 TextTopLeft() const;

    /// Around the letters, not the rectangle.
    Bounds WorldBounds() const override;
    void OnDump(nlohmann::ordered_json& out) const override;

  protected:
    void Draw(Mesh& mesh) override;
    void OnResize() override;

  private:
    void Forget();
    Vec2 TextPivot() const;
    Vec2 TextPoint() const;

    void SetVerticalAlign(float align);

    std::string m_text;
    TextStyle m_style;
    /// 0 is the bottom of the rectangle, 1 its top.
    float m_verticalAlign = 0.5f;
    mutable std::optional<TextLayout> m_layout;
    mutable Color m_layoutColor;
    mutable std::optional<Vec2> m_naturalSize;
    mutable float m_naturalWidth = 0;
};

}  // namespace Quorlan::Engine
