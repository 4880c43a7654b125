#include "objects/motion/Component_BaseAnimTween.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

namespace Tweens = Engine::Tweens;

void Component_BaseAnimTween::Describe(Engine::TypeDescriber<Component_BaseAnimTween>& type) {
    DescribeMotion(type);
    type.Field("m_jitterAmount", &Component_BaseAnimTween::m_jitterAmount);
    type.Field("m_jitterDelayRange", &Component_BaseAnimTween::m_jitterDelayRange);
}

void Component_BaseAnimTween::OnStart() {
    SetUp();
}

bool Component_BaseAnimTween::SetUp() {
    if (m_setupComplete) return m_owner && m_owner->LocalPositionAnimTarget();
    m_setupComplete = true;
    m_owner = Object().GetComponent<DrawnObject>();
    if (!m_owner) {
        const Engine::SceneObject* parent = Object().Parent();
        Engine::DeveloperErrors::Report(
            "Tried to add a Component_BaseAnimTween to a non-DrawnObject: " + Object().Name() +
            (parent ? "[Parent: " + parent->Name() + "]" : std::string()));
        Destroy();
        return false;
    }
    m_delayTimer =
        m_randomAnimDelayMax > 0 ? Timer(RangeF(0, m_randomAnimDelayMax)) : Timer(k_delayWithoutRange);
    return m_owner->LocalPositionAnimTarget();
}

void Component_BaseAnimTween::OnUpdate() {
    if (!m_animEnabled || !SetUp()) return;
    if (!IsAtRest()) {
        m_numFramesWithNoAnim = 0;
        UpdateJitter();
    } else if (m_delayTimer->Going()) {
        m_delayTimer->Update(Engine::Time::Delta());
    } else if (++m_numFramesWithNoAnim >= k_replayAnimFrameTimeout) {
        StartAnim();
    }
}

void Component_BaseAnimTween::OnDestroy() {
    if (m_owner && m_owner->LocalPositionAnimTarget()) StopAnim();
}

bool Component_BaseAnimTween::IsAtRest() const {
    return !m_jitterReady && m_owner->AtOriginalLocalTransform() && Tweens::CountOn(Object()) == 0 &&
           Tweens::CountOn(*m_owner->LocalPositionAnimTarget()) == 0;
}

void Component_BaseAnimTween::UpdateJitter() {
    if (!m_jitterReady) return;
    m_jitterTimer->Update(Engine::Time::Delta());
    if (!m_jitterTimer->Done()) return;
    Tween::ShakePosition(*m_owner->LocalPositionAnimTarget(), k_jitterName, m_jitterAmount.x,
                         m_jitterAmount.y);
    m_jitterTimer->Reset();
}

void Component_BaseAnimTween::StartAnim() {
    if (!SetUp()) return;
    StartMotion(*m_owner->LocalPositionAnimTarget(), Object(), *m_owner->Root());
    if (m_jitterAmount != Engine::Vec2()) {
        if (!m_jitterTimer) m_jitterTimer.emplace(RangeF(m_jitterDelayRange.x, m_jitterDelayRange.y));
        m_jitterReady = true;
    }
    m_delayTimer->Reset();
}

void Component_BaseAnimTween::StopAnim() {
    if (!SetUp()) return;
    StopMotion(*m_owner->LocalPositionAnimTarget(), Object());
    if (m_jitterReady) Tweens::StopNamed(*m_owner->LocalPositionAnimTarget(), k_jitterName, true);
    m_jitterReady = false;
    m_delayTimer->Reset();
}

void Component_BaseAnimTween::DisableAnim() {
    if (m_animEnabled) StopAnim();
    m_animEnabled = false;
}

std::optional<UberBounds> Component_BaseAnimTween::GetMovementBounds() {
    if (SetUp()) return MovementBoundsAround(m_owner->m_originalPosition);
    Engine::DeveloperErrors::Report(
        "Trying to get MovementBounds() in a BaseAnimTween that has a null DrawnObject.");
    return std::nullopt;
}

}  // namespace Quorlan::Velmora
