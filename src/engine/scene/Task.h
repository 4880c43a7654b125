#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

/// Tasks are functions that take many frames:
///
///     Task Greet() {
///         co_await Seconds(2);
///         SayHello();
///         co_await Until([this] { return m_answered; });
///     }
///
/// A component runs them with StartTask. What a task refers to must outlive it: its component does, a
/// caller's locals don't, so take parameters by value. GCC 12 breaks {...} inside a co_await: name it before.
namespace Quorlan::Engine {

/// One run of a task, with all tasks it waits for.
struct TaskRun {
    std::coroutine_handle<> next;
    std::function<bool()> mayGoOn;
};

class [[nodiscard]] Task {
  public:
    struct promise_type {
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Return {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> done) noexcept {
                    const std::coroutine_handle<> waiting = done.promise().waiting;
                    return waiting ? waiting : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Return{};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }

        TaskRun* run = nullptr;
        std::coroutine_handle<> waiting;
        std::exception_ptr error;
    };

    Task(Task&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Task() {
        if (m_handle) m_handle.destroy();
    }

    /// Waiting for another task: it begins at once, and its error becomes the waiting task's.
    auto operator co_await() && noexcept {
        struct Wait {
            std::coroutine_handle<promise_type> inner;
            bool await_ready() { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer) {
                inner.promise().run = outer.promise().run;
                inner.promise().waiting = outer;
                return inner;
            }
            void await_resume() {
                if (inner.promise().error) std::rethrow_exception(inner.promise().error);
            }
        };
        return Wait{m_handle};
    }

  private:
    friend class TaskRunner;
    explicit Task(std::coroutine_handle<promise_type> handle) : m_handle(handle) {}

    std::coroutine_handle<promise_type> m_handle;
};

/// Goes on in the first frame, after this one, in which the condition holds.
struct Until {
    std::function<bool()> condition;

    explicit Until(std::function<bool()> condition_) : condition(std::move(condition_)) {}
    bool await_ready() { return false; }
    void await_suspend(std::coroutine_handle<Task::promise_type> task) {
        task.promise().run->next = task;
        task.promise().run->mayGoOn = std::move(condition);
    }
    void await_resume() {}
};

Until NextFrame();
/// Game time: it stands still while the time scale is 0.
Until Seconds(float seconds);

/// Says whether a started task still runs, and can stop it. May outlive it.
class TaskHandle {
  public:
    struct State;

    bool IsRunning() const;
    void Stop();

  private:
    friend class TaskRunner;
    std::shared_ptr<State> m_state;
};

}  // namespace Quorlan::Engine
