#pragma once

#include "engine/draw/Texture.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

/// Shows a texture: a resource, or a picture that was downloaded.
class TextureWidget : public Widget {
  public:
    static void Describe(TypeDescriber<TextureWidget>& type);

    void SetTexture(TextureRef texture);
    /// A picture of the "textures" folder; an empty name shows nothing.
    void SetTextureName(const std::string& name);
    /// The part it shows: (0, 0, 1, 1) is all. Beyond that the picture repeats.
    void SetTextureRect(Rect rect);

  protected:
    void Draw(Mesh& mesh) override;

  private:
    TextureRef m_texture;
    Rect m_rect{0, 0, 1, 1};
};

}  // namespace Quorlan::Engine
