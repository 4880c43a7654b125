/*
 * Makes the opaque parts of a sprite touchable, with a box around them for near misses.
 * PictureChanged notes the sprite renderer to use, and the order, bounds and touch tests go by
 * that note, so it must be called again when a sprite is set or taken away.
 */
#include "engine/picking/PictureCollider.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

void PictureCollider::Describe(TypeDescriber<PictureCollider>& type) {
    type.Field("offset", &PictureCollider::m_offset);
    type.Field("size", &PictureCollider::m_size);
}

void PictureCollider::OnEnable() {
    PictureChanged();
    BoxCollider::OnEnable();
}

void PictureCollider::PictureChanged() {
    const auto* picture = Object().GetComponent<SpriteRenderer>();
    m_picture = picture && picture->GetSprite() ? picture : nullptr;
    ShapeChanged();
}

const Renderer* PictureCollider::Picture() const {
    const SpriteRenderer* picture = m_picture.Get();
    return picture ? picture : BoxCollider::Picture();
}

Rect PictureCollider::LocalBox() const {
    const Rect box = BoxCollider::LocalBox();
    // Must cover both the picture and the box, since TouchAt drops points outside these bounds
    // before TouchAtLocal is asked.
    return m_picture ? box.JoinedWith(m_picture->LocalArea()) : box;
}

Collider::Touch PictureCollider::TouchAtLocal(Vec2 point) const {
    const SpriteRenderer* picture = m_picture.Get();
    if (picture && picture->IsLive() && picture->IsOpaqueAt(point)) return Touch::On;
    if (!BoxCollider::LocalBox().Contains(point)) return Touch::None;
    // With the picture's top at 1 and the box reaching 1.5, a miss at height 1.2 is Above and one
    // at 0.5 is Beside, which ranks higher.
    return picture && point.y > picture->LocalArea().Top() ? Touch::Above : Touch::Beside;
}

}  // namespace Quorlan::Engine
