#include "fx/SnowGlobeSnowSystem.h"

#include <cmath>
#include <numeric>

#include "engine/core/Time.h"
#include "fx/SnowGlobeSnowParticle.h"

namespace Quorlan::Velmora {

void SnowGlobeSnowSystem::Describe(Engine::TypeDescriber<SnowGlobeSnowSystem>& type) {
    type.Required("m_sideMarker_left", &SnowGlobeSnowSystem::m_sideMarker_left);
    type.Required("m_sideMarker_right", &SnowGlobeSnowSystem::m_sideMarker_right);
}

void SnowGlobeSnowSystem::OnStart() {
    for (auto* flake : Object().GetComponentsBelow<SnowGlobeSnowParticle>()) m_snow.emplace_back(flake);
    m_previousPosition = Position();
    if (!m_sideMarker_left || !m_sideMarker_right) return;
    m_globeRadius = (m_sideMarker_right->LocalPosition().x - m_sideMarker_left->LocalPosition().x) * 0.5f;
}

void SnowGlobeSnowSystem::OnUpdate() {
    NoteMovement();
    WasShaken = !WasShaken && HadMovmentLastFrame && HasMovement;
    m_previousPosition = Position();
    for (const auto& flake : m_snow) {
        if (flake) flake->UpdateInGlobe(Engine::Time::Delta());
    }
}

void SnowGlobeSnowSystem::NoteMovement() {
    HadMovmentLastFrame = HasMovement;
    HasMovement = std::abs(DeltaX()) >= m_moveThreshold || std::abs(DeltaY()) >= m_moveThreshold;
    m_moveHistory.push_back({DeltaX(), DeltaY()});
    if (m_moveHistory.size() > m_moveHistorySize) m_moveHistory.pop_front();
    ResidualVelocity = std::accumulate(m_moveHistory.begin(), m_moveHistory.end(), Engine::Vec2()) /
                       static_cast<float>(m_moveHistory.size());
    if (Engine::Time::Delta() > 0) ResidualVelocity = ResidualVelocity / Engine::Time::Delta();
}

}  // namespace Quorlan::Velmora
