/*
 * Turns the template's values into looping tweens: the movement runs on one object, the turning
 * and scaling on another, which may be the same. An amount of zero leaves its tween out. All
 * tweens share one name, by which StopMotion finds them again.
 */
#include "fx/IdleMotion.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

using Engine::TweenKind;
using Engine::TweenLoop;

void IdleMotion::StartMotion(Engine::SceneObject& moved, Engine::SceneObject& turned,
                             const Engine::SceneObject& scaledBy) const {
    if (Moves()) {
        // Both axes take the x scale: at a scale of 2, an offset of 0.3 becomes 0.6. Without the
        // flag the template's offsets count as they are.
        const float factor = m_pullOverallMovementScaleFactorFromRoot ? scaledBy.LocalScale().x : 1;
        Engine::Tweens::Start(moved, {.kind = TweenKind::MoveBy,
                                      .name = k_tweenName,
                                      .seconds = m_animTimePos,
                                      .amount = Engine::Vec2{m_TweenPosX, m_TweenPosY} * factor,
                                      .loop = TweenLoop::PingPong,
                                      .ease = m_PosEase});
    }
    if (m_TweenRot != 0) {
        // A full turn that speeds up and slows down would halt once in every round.
        const Engine::Ease ease = m_RotLoop == TweenLoop::Loop ? Engine::Ease::Linear : m_RotEase;
        Engine::Tweens::Start(turned, {.kind = TweenKind::RotateBy,
                                       .name = k_tweenName,
                                       .seconds = m_animTimeRot,
                                       .amount = {m_TweenRot, 0},
                                       .loop = m_RotLoop,
                                       .ease = ease});
    }
    if (m_TweenScale != 0) {
        // The ease is fixed here, as the template has no field for it; both axes change by the
        // same amount.
        Engine::Tweens::Start(turned, {.kind = TweenKind::ScaleBy,
                                       .name = k_tweenName,
                                       .seconds = m_animTimeScale,
                                       .amount = {m_TweenScale, m_TweenScale},
                                       .loop = TweenLoop::PingPong,
                                       .ease = Engine::Ease::InOutQuad});
    }
}

void IdleMotion::StopMotion(const Engine::SceneObject& moved, const Engine::SceneObject& turned) const {
    // Asks the same questions as StartMotion, so the amounts must not change in between: a
    // movement set to zero meanwhile wouldn't be stopped by this line.
    if (Moves()) Engine::Tweens::StopNamed(moved, k_tweenName);
    // One call covers turning and scaling, since they share object and name.
    if (TurnsOrScales()) Engine::Tweens::StopNamed(turned, k_tweenName);
}

UberBounds IdleMotion::MovementBoundsAround(Engine::Vec3 position) const {
    // The range runs from the resting place to the far end of the offset, whichever its sign: at x
    // 5, an offset of -2 gives 3 to 5, and one of 2 gives 5 to 7. The offsets are taken unscaled.
    return {position.x + std::min(m_TweenPosX, 0.0f), position.x + std::max(m_TweenPosX, 0.0f),
            position.y + std::min(m_TweenPosY, 0.0f), position.y + std::max(m_TweenPosY, 0.0f)};
}

}  // namespace Quorlan::Velmora
