#pragma once

#include <cstdint>
#include <optional>

#include "fx/IdleMotion.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// The idle motion of a board object, and a little jitter from time to time. It makes way for every other
/// animation: it starts again only when the object has come back to rest and stayed there.
class Component_BaseAnimTween : public IdleMotion {
  public:
    static constexpr float k_delayWithoutRange = 3;
    static constexpr std::int32_t k_replayAnimFrameTimeout = 5;

    static void Describe(Engine::TypeDescriber<Component_BaseAnimTween>& type);

    void StartAnim();
    /// The object stays where it is; see above.
    void StopAnim();
    void EnableAnim() { m_animEnabled = true; }
    void DisableAnim();
    void ScaleMovementWithRoot() { m_pullOverallMovementScaleFactorFromRoot = true; }
    /// The box that the movement sweeps from the object's original place. None, with a report, without one.
    std::optional<UberBounds> GetMovementBounds();

    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

  private:
    static constexpr const char* k_jitterName = "BaseJitter";

    /// False when there is no board object to move.
    bool SetUp();
    bool IsAtRest() const;
    void UpdateJitter();

    Engine::Vec2 m_jitterAmount;
    /// Seconds from one jitter to the next: least and most.
    Engine::Vec2 m_jitterDelayRange;
    std::optional<Timer> m_jitterTimer;
    bool m_jitterReady = false;

    bool m_animEnabled = true;
    bool m_setupComplete = false;
    Engine::Handle<DrawnObject> m_owner;
    std::int32_t m_numFramesWithNoAnim = 0;
};

}  // namespace Quorlan::Velmora
