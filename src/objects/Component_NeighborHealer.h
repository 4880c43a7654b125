#pragma once

#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class DrawnObject;

enum class NeighborHealStateID { NotStarted, CountDownBeforeVFX, PlayVFX, CountDownToHeal, Done };

/// Once its own land lives, it heals the four cells around it and is gone.
class Component_NeighborHealer : public Engine::Component {
  public:
    static constexpr float k_secondsBeforePulse = 10;
    static constexpr float k_secondsFromPulseToHealing = 0.75f;

    /// A cell beside it came back to life.
    void NeighborWasHealed();
    /// Doesn't wait any longer.
    void Tapped();

    void OnStart() override;
    void OnUpdate() override;

  private:
    bool IsSelfHealed() const;
    void PlayPulse();
    void HealNeighbors();
    void HealSelf() const;

    Engine::Handle<DrawnObject> m_drawnObject;
    NeighborHealStateID m_state = NeighborHealStateID::NotStarted;
    Timer m_delayTimer{k_secondsBeforePulse};
};

}  // namespace Quorlan::Velmora
