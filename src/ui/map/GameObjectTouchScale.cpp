#include "ui/map/GameObjectTouchScale.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

using Engine::Vec3;

void GameObjectTouchScale::OnCreate() {
    m_originalScale = Object().LocalScale();
}

void GameObjectTouchScale::Grow(float limit) {
    SetEnabled(true);
    const float step = scalePerSecond * Engine::Time::Delta();
    const Vec3 now = Object().LocalScale();
    const Vec3 most = m_originalScale + Vec3{limit, limit, limit};
    Object().SetLocalScale(
        {std::min(now.x + step, most.x), std::min(now.y + step, most.y), std::min(now.z + step, most.z)});
    m_framesWithNoIncrease = 0;
}

void GameObjectTouchScale::OnUpdate() {
    constexpr std::int32_t k_framesOfRest = 3;
    if (++m_framesWithNoIncrease <= k_framesOfRest) return;
    const float step = scalePerSecond * Engine::Time::Delta();
    const Vec3 now = Object().LocalScale();
    const Vec3 least = m_originalScale;
    Object().SetLocalScale(
        {std::max(now.x - step, least.x), std::max(now.y - step, least.y), std::max(now.z - step, least.z)});
    if (Object().LocalScale() == m_originalScale) SetEnabled(false);
}

}  // namespace Quorlan::Velmora
