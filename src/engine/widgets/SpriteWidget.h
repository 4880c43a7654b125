#pragma once

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteShape.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Shows a sprite across its rectangle.
class SpriteWidget : public Widget {
  public:
    /// In the world unit that sprites are measured in.
    static constexpr float k_pointsPerUnit = 100;

    static void Describe(TypeDescriber<SpriteWidget>& type);

    /// Empty without a sprite.
    std::string SpriteName() const { return m_sprite ? m_sprite->name : std::string(); }
    void SetSpriteName(const std::string& name);
    const SpriteRef& GetSprite() const { return m_sprite; }
    void SetSprite(SpriteRef sprite);
    /// Takes the sprite's own size.
    void FitToSprite();

    void SetFit(SpriteFit fit);
    /// How large corners and tiles are, as a factor of their own size.
    void SetSpriteScale(float scale);
    /// From 0 to 1; for the fit "Filled".
    void SetFillAmount(float amount);
    void SetFillFrom(FillFrom from);
    void SetFlipX(bool flip);

    void OnDump(nlohmann::ordered_json& out) const override;

  protected:
    void Draw(Mesh& mesh) override;

  private:
    SpriteRef m_sprite;
    SpriteFit m_fit = SpriteFit::Sliced;
    FillFrom m_fillFrom = FillFrom::Left;
    float m_fillAmount = 1;
    bool m_flipX = false;
    float m_spriteScale = 1;
};

}  // namespace Quorlan::Engine
