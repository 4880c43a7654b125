#pragma once

#include <cstdint>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

class DrawnObject;

enum class FacingDirectionID : std::int32_t { Left, FlippingLeft, FlippingRight, Right };

/// Turns a creature to where it goes, or to whom it fights. Pictures look to the left.
class Component_RotatesWithMovement : public Engine::Component {
  public:
    static constexpr float k_degreesPerSecond = 900;

    FacingDirectionID Facing() const { return m_facing; }
    bool InTheMiddleOfAFlip() const {
        return m_facing == FacingDirectionID::FlippingLeft || m_facing == FacingDirectionID::FlippingRight;
    }

    /// Otherwise no new flip begins; one under way ends.
    bool Enabled = true;
    /// Without one the movement decides.
    Engine::Handle<DrawnObject> FlipTarget;

    void OnStart() override;
    void OnLateUpdate() override;

  private:
    void FlipIfNeeded();
    void ContinueFlip();
    void SetYRotation(float degrees);

    Engine::Handle<DrawnObject> m_drawnObject;
    float m_previousX = 0;
    Engine::Vec3 m_unflippedRotation;
    float m_yRotation = 0;
    FacingDirectionID m_facing = FacingDirectionID::Left;
};

}  // namespace Quorlan::Velmora
