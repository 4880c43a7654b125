#include "social/camp/QLFlying.h"

#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void QLFlying::Init(float displacementY, float animationDuration, RangeF animationDelayRange) {
    m_displacementY = displacementY;
    m_animationDuration = animationDuration;
    m_animationDelayRange = animationDelayRange;
}

void QLFlying::StartFlying() {
    StopFlying();
    const float height = Object().LocalPosition().y;
    m_bobbing = Engine::Tweens::StartValue(Object(), {.name = "Flying",
                                                      .from = height,
                                                      .to = height + m_displacementY,
                                                      .seconds = m_animationDuration,
                                                      .delay = m_animationDelayRange.Random(),
                                                      .loop = Engine::TweenLoop::PingPong,
                                                      .ease = Engine::Ease::InOutQuad,
                                                      .onStep = [this](float y) {
                                                          const Engine::Vec3 place = Object().LocalPosition();
                                                          Object().SetLocalPosition({place.x, y, place.z});
                                                      }});
}

}  // namespace Quorlan::Velmora
