#pragma once

#include <algorithm>
#include <cstdint>

namespace Quorlan::Velmora {

enum class FacingDirectionID : std::int32_t { Left, FlippingLeft, FlippingRight, Right };

/// Which way a picture looks that turns to where it goes. Pictures look to the left.
class SideFlip {
  public:
    static constexpr float k_degreesPerSecond = 900;

    FacingDirectionID Facing() const { return m_facing; }
    bool InTheMiddleOfAFlip() const {
        return m_facing == FacingDirectionID::FlippingLeft || m_facing == FacingDirectionID::FlippingRight;
    }
    /// Positive for the right; 0 changes nothing.
    void TurnTo(float side) {
        if (side > 0 && m_facing != FacingDirectionID::Right) m_facing = FacingDirectionID::FlippingRight;
        if (side < 0 && m_facing != FacingDirectionID::Left) m_facing = FacingDirectionID::FlippingLeft;
    }
    /// The degrees about the upright axis, so many seconds further into the flip.
    float Continue(float seconds) {
        const bool isToTheRight = m_facing == FacingDirectionID::FlippingRight;
        const float step = seconds * k_degreesPerSecond;
        m_degrees = std::clamp(m_degrees + (isToTheRight ? step : -step), 0.0f, 180.0f);
        if (m_degrees == (isToTheRight ? 180.0f : 0.0f)) {
            m_facing = isToTheRight ? FacingDirectionID::Right : FacingDirectionID::Left;
        }
        return m_degrees;
    }

  private:
    FacingDirectionID m_facing = FacingDirectionID::Left;
    float m_degrees = 0;
};

}  // namespace Quorlan::Velmora
