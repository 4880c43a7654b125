#include "fx/SnowGlobeSnowParticle.h"

#include <algorithm>

#include "foundation/Globals.h"
#include "fx/SnowGlobeSnowSystem.h"

namespace Quorlan::Velmora {

Engine::Vec2 SnowGlobeSnowParticle::DrawUpTo(float limit) {
    const float x = Globals::Random(-limit, limit);
    return {x, Globals::Random(-limit, limit)};
}

void SnowGlobeSnowParticle::OnCreate() {
    SnowSystem = Object().GetComponentAbove<SnowGlobeSnowSystem>();
    m_velocity = DrawUpTo(m_velocityCap);
    m_turn = DrawUpTo(k_turnMax);
}

void SnowGlobeSnowParticle::UpdateInGlobe(float seconds) {
    if (!SnowSystem) return;
    if (SnowSystem->WasShaken) m_velocity = DrawUpTo(m_velocityCap) * k_velocityAmp.Random();
    m_velocity.y += k_gravity * seconds;
    Engine::Vec2 place = LocalPosition().XY() + m_velocity;
    m_velocity -= m_velocity * (m_velocityDamp.Random() * seconds);
    m_velocity = {std::clamp(m_velocity.x, -m_velocityCap, m_velocityCap),
                  std::clamp(m_velocity.y, -m_velocityCap, m_velocityCap)};
    place += m_velocity * seconds;
    Object().SetLocalPosition({place.x, place.y});
    if (place.Length() >= SnowSystem->GlobeRadius()) BounceOffTheRim(seconds);
    m_previousLocalPosition = {X(), Y()};
}

void SnowGlobeSnowParticle::BounceOffTheRim(float seconds) {
    constexpr float k_chanceOfNewTurn = 0.97f;
    Object().SetLocalPosition(m_previousLocalPosition);
    m_velocity = -m_velocity * (m_velocityDampHitWall.Random() * seconds);
    m_velocity += m_turn * seconds;
    if (Globals::Chance(k_chanceOfNewTurn)) m_turn = DrawUpTo(k_turnMax);
}

}  // namespace Quorlan::Velmora
