#include "objects/Component_DragMomentum.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Component_DragMomentum::OnDrag(Engine::Vec2 dragDelta) {
    MomentumActive = false;
    m_dragDisplacementHistory.push_back(dragDelta);
    if (m_dragDisplacementHistory.size() > k_dragDisplacementHistorySize)
        m_dragDisplacementHistory.pop_front();
}

void Component_DragMomentum::DragReleased() {
    m_residualVelocity = {};
    for (const Engine::Vec2 displacement : m_dragDisplacementHistory) m_residualVelocity += displacement;
    if (m_dragDisplacementHistory.empty()) return;
    m_residualVelocity *= 1 / static_cast<float>(m_dragDisplacementHistory.size());
    m_dragDisplacementHistory.clear();
    m_residualDragTime.Reset();
    MomentumActive = true;
}

void Component_DragMomentum::OnUpdate() {
    if (!MomentumActive || Game::IsSimulationPaused()) return;
    auto* owner = Object().GetComponent<DrawnObject>();
    const float sixtieths = Engine::Time::Delta() * 60;
    m_residualVelocity *=
        std::pow(std::max(0.0f, m_residualDragTime.PercentLeft()) * k_residualVelocityDieoff, sixtieths);
    m_residualDragTime.Update(Engine::Time::Delta());
    // Whatever else moves it now knows better where it should go.
    MomentumActive = owner->Idle() && m_residualVelocity.Length() > k_residualVelocityMagnitudeTolerance;
    if (MomentumActive) owner->MoveRootPosition(m_residualVelocity * sixtieths);
}

}  // namespace Quorlan::Velmora
