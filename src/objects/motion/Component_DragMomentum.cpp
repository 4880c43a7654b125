#include "objects/motion/Component_DragMomentum.h"

#include <cmath>

#include "board/Board.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

void Component_DragMomentum::OnDrag(Engine::Vec2 dragDelta) {
    MomentumActive = false;
    const float sixtieths = Engine::Time::Delta() * 60;
    if (sixtieths <= 0) return;
    m_dragDisplacementHistory.push_back(dragDelta * (1 / sixtieths));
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
    if (MomentumActive && !Game::IsSimulationPaused()) Glide(Engine::Time::Delta());
}

void Component_DragMomentum::Glide(float seconds) {
    auto* owner = Object().GetComponent<DrawnObject>();
    // Reserved as it passes, it goes on when nothing comes of that.
    if (owner->State() == MatchStateID::ReservedForMatch) return;
    const float sixtieths = seconds * 60;
    m_residualVelocity *=
        std::pow(std::max(0.0f, m_residualDragTime.PercentLeft()) * k_residualVelocityDieoff, sixtieths);
    m_residualDragTime.Update(seconds);
    // Whatever else moves it now knows better where it should go. What dies stays with its land.
    const bool isFree = owner->Idle() && !owner->Dead();
    MomentumActive = isFree && m_residualVelocity.Length() > k_residualVelocityMagnitudeTolerance;
    if (MomentumActive) Displace(*owner, m_residualVelocity * sixtieths);
    const bool isPutDown = isFree && !MomentumActive && !owner->Selected();
    if (!isPutDown || owner->Definition->IsAMonsterDef()) return;
    // A throw puts it down as a drag does.
    owner->CheckForMatchPartners_OffGrid();
    if (!owner->TryActivateMatch()) owner->BringIntoReach();
}

void Component_DragMomentum::Displace(DrawnObject& owner, Engine::Vec2 moveBy) {
    const Engine::Vec2 place = owner.Position2D() + moveBy;
    if (MayBeAt(owner, place)) {
        owner.SetRootPosition(place);
    } else {
        MomentumActive = false;
    }
}

bool Component_DragMomentum::MayBeAt(const DrawnObject& owner, Engine::Vec2 place) {
    const bool isFreeToLeave = owner.Definition->CanDropFarOutOfBounds;
    if (!isFreeToLeave && !Board::Instance()->InWideBounds_WorldSpace(Engine::Vec3(place))) return false;
    // The player can't scroll after it.
    return !Game::ScrollLockActive() || !CameraManager::Exists() || CameraManager::Instance()->Shows(place);
}

}  // namespace Quorlan::Velmora
