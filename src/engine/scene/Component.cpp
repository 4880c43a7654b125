/*
 * Drives a component through its life. RefreshLive compares the flags with the object's state and
 * calls the hooks that are due; SetEnabled and RunDestroyHook change a flag and then call it.
 * Removal runs the hooks first and then takes the component out of its object in TearDown.
 */
#include "engine/scene/Component.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/scene/TaskRunner.h"
#include "engine/scene/World.h"

namespace Quorlan::Engine {

namespace {

// Taken by value, so both live in the coroutine's frame throughout the wait.
Task CallLater(float seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    call();
}

}  // namespace

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    m_enabled = enabled;
    RefreshLive();
}

void Component::RefreshLive() {
    const bool active = m_object->IsActive() && !m_gone;
    if (active && !m_created) {
        // Set before the hook, so a RefreshLive from within OnCreate doesn't create it twice. A
        // disabled component is created too.
        m_created = true;
        Guarded("OnCreate", [this] { OnCreate(); });
    }
    if (!m_object->IsActive()) TaskRunner::StopAllOf(*this);
    // Worked out after OnCreate, which may have switched something off.
    const bool live = m_enabled && m_object->IsActive() && !m_gone;
    if (live == m_live) return;
    m_live = live;
    if (!live) {
        Guarded("OnDisable", [this] { OnDisable(); });
        return;
    }
    if (!m_started) World::QueueStart(*this);
    Guarded("OnEnable", [this] { OnEnable(); });
}

void Component::Destroy() {
    if (m_going) return;
    m_going = true;
    World::QueueRemoval(*this);
}

void Component::DestroyNow() {
    // Tests m_gone and not m_going, so a component already queued by Destroy can still go at once.
    if (m_gone) return;
    m_going = true;
    RunDestroyHook();
    TearDown();
}

void Component::RunDestroyHook() {
    if (m_gone) return;
    m_gone = true;
    // With m_gone set this calls OnDisable on a live component, ahead of OnDestroy.
    RefreshLive();
    if (m_created) Guarded("OnDestroy", [this] { OnDestroy(); });
}

void Component::TearDown() {
    // Not in the list means already torn down, so a second call does nothing.
    if (std::erase(m_object->m_components, this) == 0) return;
    // Also ends tasks that the last hooks started while the object was active.
    TaskRunner::StopAllOf(*this);
    ForgetHandles();
    World::Bury(*this);
}

std::string Component::NameOfCall(const char* hook) const {
    return std::string(hook) + " of " + m_type->Name() + " on \"" + m_object->Name() + "\"";
}

TaskHandle Component::StartTask(std::string name, Task task) {
    if (!m_object->IsActive()) return {};
    return TaskRunner::Start(*this, std::move(name), std::move(task));
}

TaskHandle Component::CallAfter(float seconds, std::function<void()> call) {
    return StartTask("delayed call", CallLater(seconds, std::move(call)));
}

}  // namespace Quorlan::Engine
