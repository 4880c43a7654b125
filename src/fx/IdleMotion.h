#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "engine/tween/Tweens.h"
#include "foundation/Timer.h"
#include "foundation/UberBounds.h"

namespace Quorlan::Velmora {

/// Base of the components that keep things from standing quite still: they bob, turn and breathe for ever,
/// each as its template says.
class IdleMotion : public Engine::Component {
  protected:
    static constexpr const char* k_tweenName = "BaseAnimTween";

    template <class T>
    static void DescribeMotion(Engine::TypeDescriber<T>& type) {
        type.Field("m_randomAnimDelayMax", &T::m_randomAnimDelayMax);
        type.Field("m_animTimePos", &T::m_animTimePos);
        type.Field("m_TweenPosY", &T::m_TweenPosY);
        type.Field("m_TweenPosX", &T::m_TweenPosX);
        type.Field("m_PosEase", &T::m_PosEase);
        type.Field("m_animTimeRot", &T::m_animTimeRot);
        type.Field("m_TweenRot", &T::m_TweenRot);
        type.Field("m_RotLoop", &T::m_RotLoop);
        type.Field("m_RotEase", &T::m_RotEase);
        type.Field("m_animTimeScale", &T::m_animTimeScale);
        type.Field("m_TweenScale", &T::m_TweenScale);
        type.Field("m_pullOverallMovementScaleFactorFromRoot", &T::m_pullOverallMovementScaleFactorFromRoot);
    }

    bool Moves() const { return m_TweenPosX != 0 || m_TweenPosY != 0; }
    bool TurnsOrScales() const { return m_TweenRot != 0 || m_TweenScale != 0; }

    /// `scaledBy` lends the movement its scale, if the template wants that.
    void StartMotion(Engine::SceneObject& moved, Engine::SceneObject& turned,
                     const Engine::SceneObject& scaledBy) const;
    void StopMotion(const Engine::SceneObject& moved, const Engine::SceneObject& turned) const;
    UberBounds MovementBoundsAround(Engine::Vec3 position) const;

    /// Seconds; each start waits for up to so long, so that a field of flowers doesn't sway as one.
    float m_randomAnimDelayMax = 0;
    float m_animTimePos = 1;
    float m_TweenPosY = 0;
    float m_TweenPosX = 0;
    Engine::Ease m_PosEase = Engine::Ease::InOutQuad;
    float m_animTimeRot = 1;
    float m_TweenRot = 0;
    Engine::TweenLoop m_RotLoop = Engine::TweenLoop::PingPong;
    Engine::Ease m_RotEase = Engine::Ease::InOutQuad;
    float m_animTimeScale = 1;
    float m_TweenScale = 0;
    bool m_pullOverallMovementScaleFactorFromRoot = false;

    std::optional<Timer> m_delayTimer;
};

}  // namespace Quorlan::Velmora
