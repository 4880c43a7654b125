#pragma once

#include "fx/IdleMotion.h"

namespace Quorlan::Velmora {

/// The idle motion of a plain scene object. Once started it goes on until it is stopped.
class Component_GameObjBaseAnimTween : public IdleMotion {
  public:
    static void Describe(Engine::TypeDescriber<Component_GameObjBaseAnimTween>& type);

    void StartAnim();
    /// It starts again after the next delay.
    void StopAnim();
    void EnableAnim() { m_animEnabled = true; }
    void DisableAnim();
    /// The box that the movement sweeps, from where the object is now.
    UberBounds GetMovementBounds() const;

    void OnStart() override;
    void OnUpdate() override;

  private:
    bool m_animEnabled = true;
    bool m_animationPlaying = false;
};

}  // namespace Quorlan::Velmora
