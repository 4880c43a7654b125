#include "social/camp/QLWanderer.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void QLWanderer::Init(float speed, float speedFactor, RangeF idleTimeRange,
                      std::function<QLDestination()> getDestination) {
    m_unitsPerSecond = speed * speedFactor;
    m_idleTimeRange = idleTimeRange;
    m_getDestination = std::move(getDestination);
}

void QLWanderer::StartWandering() {
    m_wandering.Stop();
    m_wandering = StartTask("wandering", Wander());
}

void QLWanderer::StopWandering() {
    m_wandering.Stop();
}

Engine::Task QLWanderer::Wander() {
    for (;;) {
        co_await Engine::Seconds(m_idleTimeRange.Random());
        co_await WalkTo(m_getDestination().position);
    }
}

Engine::Task QLWanderer::WalkTo(Engine::Vec3 destination) {
    for (;;) {
        const Engine::Vec3 left = destination - Object().Position();
        const float distance = left.Length();
        const float step = m_unitsPerSecond * Engine::Time::Delta();
        // However long the frame was, nobody walks past the aim.
        if (distance <= step) break;
        Object().SetPosition(Object().Position() + left * (step / distance));
        co_await Engine::NextFrame();
    }
    Object().SetPosition(destination);
}

}  // namespace Quorlan::Velmora
