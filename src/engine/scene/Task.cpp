/*
 * Steps coroutines from frame to frame. Start adds a State to the running list and takes the first
 * step at once; StepAll takes the later ones, in list order. A task that waits leaves in its
 * TaskRun the innermost coroutine to resume and the condition for it, and Step reads both.
 * Stopping just sets a flag: StepAll drops stopped entries at its end, and the coroutine is
 * destroyed once no TaskHandle holds the State either.
 */
#include "engine/scene/Task.h"

#include <string>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/scene/Component.h"
#include "engine/scene/TaskRunner.h"

namespace Quorlan::Engine {

struct TaskHandle::State {
    Task task;
    std::string name;
    Handle<Component> owner;
    TaskRun run;
    std::int64_t startFrame = 0;
    bool stopped = false;
    bool stepping = false;
};

Until NextFrame() {
    return Until([] { return true; });
}

Until Seconds(float seconds) {
    // The end is fixed when Seconds is called, not when it is awaited. Called at 10 with 2 it ends
    // at 12, and the margin lets a frame at 11.9999995 count, so rounding doesn't cost another
    // frame.
    return Until([end = Time::Now() + seconds] { return Time::Now() >= end - 1e-6; });
}

bool TaskHandle::IsRunning() const {
    return m_state && !m_state->stopped;
}

void TaskHandle::Stop() {
    if (m_state) m_state->stopped = true;
}

namespace {

std::vector<std::shared_ptr<TaskHandle::State>>& Running() {
    static std::vector<std::shared_ptr<TaskHandle::State>> running;
    return running;
}

std::string NameOf(const TaskHandle::State& state) {
    return "The task \"" + state.name + "\"";
}

/// A condition that fails would fail for ever, so it ends the task.
bool MayGoOn(TaskHandle::State& state) {
    try {
        return state.run.mayGoOn();
    } catch (...) {
        state.stopped = true;
        ReportException(NameOf(state));
        return false;
    }
}

}  // namespace

TaskHandle TaskRunner::Start(Component& owner, std::string name, Task task) {
    auto state = std::make_shared<TaskHandle::State>(
        TaskHandle::State{std::move(task), std::move(name), &owner, {}, Time::FrameCount()});
    const auto handle = state->task.m_handle;
    // Has to be set before the first step, because Until writes through this pointer. The State
    // stays where make_shared put it, so the address holds.
    handle.promise().run = &state->run;
    state->run.next = handle;
    Running().push_back(state);
    Step(state);
    TaskHandle result;
    result.m_state = std::move(state);
    return result;
}

void TaskRunner::StopAllOf(const Component& owner) {
    for (const auto& state : Running()) {
        if (state->owner == &owner) state->stopped = true;
    }
}

void TaskRunner::Step(const std::shared_ptr<TaskHandle::State>& state) {
    if (state->stopped || state->stepping) return;
    if (state->run.mayGoOn && !MayGoOn(*state)) return;
    // Cleared before the resume, since the task may set its next condition during it.
    state->run.mayGoOn = nullptr;
    state->stepping = true;
    state->run.next.resume();
    state->stepping = false;
    const auto handle = state->task.m_handle;
    if (!handle.done()) return;
    state->stopped = true;
    // An error in an awaited task arrives here too, as each waiting task rethrows it.
    if (handle.promise().error)
        Guard(NameOf(*state), [&handle] { std::rethrow_exception(handle.promise().error); });
}

void TaskRunner::StepAll() {
    // A copy, because a step may start tasks and so grow the list.
    const std::vector<std::shared_ptr<TaskHandle::State>> now = Running();
    for (const auto& state : now) {
        // Its start was this frame's step.
        if (state->startFrame != Time::FrameCount()) Step(state);
    }
    std::erase_if(Running(), [](const auto& state) { return state->stopped && !state->stepping; });
}

}  // namespace Quorlan::Engine
