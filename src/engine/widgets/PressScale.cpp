#include "engine/widgets/PressScale.h"

#include "engine/core/Time.h"

namespace Quorlan::Engine {

void PressScale::SetTarget(SceneObject& target) {
    Scale(1);
    m_target = &target;
}

void PressScale::OnUpdate() {
    const float goal = m_isPressed ? m_pressed : m_isHovered ? m_hovered : 1;
    if (goal == m_factor) return;
    const float distance = std::max(std::abs(m_pressed - 1), std::abs(m_hovered - 1));
    const float step = m_seconds > 0 ? distance * Time::UnscaledDelta() / m_seconds : distance;
    Scale(goal > m_factor ? std::min(goal, m_factor + step) : std::max(goal, m_factor - step));
}

void PressScale::OnDisable() {
    m_isHovered = false;
    m_isPressed = false;
    Scale(1);
}

// Only the ratio is applied, so that another motion of the same object goes on undisturbed.
void PressScale::Scale(float factor) {
    if (factor == m_factor || factor == 0) return;
    const Vec3 scale = Target().LocalScale();
    const float ratio = factor / m_factor;
    Target().SetLocalScale({scale.x * ratio, scale.y * ratio, scale.z});
    m_factor = factor;
}

}  // namespace Quorlan::Engine
