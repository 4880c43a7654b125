#pragma once

#include "engine/picking/Collider.h"

namespace Quorlan::Engine {

class SpriteRenderer;

/// The picture on the same object, where it is opaque. Its box is for thumbs that just miss it: it gives way
/// to whatever shows there, and above the picture, where one rather means what stands behind, also to other
/// boxes.
class PictureCollider : public BoxCollider {
  public:
    static void Describe(TypeDescriber<PictureCollider>& type);

    /// Without a box.
    PictureCollider() { m_size = {}; }
    void OnEnable() override;
    void PictureChanged();

  private:
    const Renderer* Picture() const override;
    Rect LocalBox() const override;
    Touch TouchAtLocal(Vec2 point) const override;

    /// None while it shows nothing.
    Handle<SpriteRenderer> m_picture;
};

}  // namespace Quorlan::Engine
