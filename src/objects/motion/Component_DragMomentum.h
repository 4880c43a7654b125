#pragma once

#include <deque>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// A floating object that the player lets go in the middle of a movement glides on a little.
class Component_DragMomentum : public Engine::Component {
  public:
    static constexpr float k_residualVelocityDieoff = 0.9f;
    static constexpr std::size_t k_dragDisplacementHistorySize = 3;
    static constexpr float k_residualVelocityMagnitudeTolerance = 0.0025f;
    static constexpr float k_longestGlide = 2;

    void OnDrag(Engine::Vec2 dragDelta);
    void DragReleased();
    void Stop() { MomentumActive = false; }
    bool IsGliding() const { return MomentumActive; }
    void Glide(float seconds);

    void OnUpdate() override;

  private:
    void Displace(DrawnObject& owner, Engine::Vec2 moveBy);
    static bool MayBeAt(const DrawnObject& owner, Engine::Vec2 place);

    bool MomentumActive = false;
    Timer m_residualDragTime{k_longestGlide};
    /// Both in a sixtieth of a second.
    std::deque<Engine::Vec2> m_dragDisplacementHistory;
    Engine::Vec2 m_residualVelocity;
};

}  // namespace Quorlan::Velmora
