#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// Lets a thing of the map swell while the finger is on it, and sink back a moment after.
class GameObjectTouchScale : public Engine::Component {
  public:
    /// Units gained or lost in a second.
    static constexpr float scalePerSecond = 2;

    static void Describe(Engine::TypeDescriber<GameObjectTouchScale>& type) {
        type.Field("maxScaleAddPressed", &GameObjectTouchScale::maxScaleAddPressed);
        type.Field("maxScaleAddHovered", &GameObjectTouchScale::maxScaleAddHovered);
    }

    /// In each frame in which that is so.
    void Pressed() { Grow(maxScaleAddPressed); }
    void Hovered() { Grow(maxScaleAddHovered); }

    void OnCreate() override;
    void OnUpdate() override;

  private:
    void Grow(float limit);

    float maxScaleAddPressed = 0.35f;
    float maxScaleAddHovered = 0.16f;
    Engine::Vec3 m_originalScale;
    std::int32_t m_framesWithNoIncrease = 0;
};

}  // namespace Quorlan::Velmora
