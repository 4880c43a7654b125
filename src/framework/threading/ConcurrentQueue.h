#pragma once

#include <deque>
#include <mutex>
#include <stdexcept>
#include <vector>

namespace Quorlan::Framework {

/// A first-in first-out queue for several threads. Each call is atomic; two calls in a row are not.
template <class T>
class ConcurrentQueue {
  public:
    ConcurrentQueue() = default;
    static ConcurrentQueue InitFromArray(const std::vector<T>& values) { return ConcurrentQueue(values); }

    int Count() const {
        const std::lock_guard lock(m_syncLock);
        return static_cast<int>(m_queue.size());
    }
    /// Throws std::out_of_range for an empty queue, like Dequeue.
    T Peek() const {
        const std::lock_guard lock(m_syncLock);
        return m_queue.at(0);
    }
    void Enqueue(T value) {
        const std::lock_guard lock(m_syncLock);
        m_queue.push_back(std::move(value));
    }
    T Dequeue() {
        const std::lock_guard lock(m_syncLock);
        T value = std::move(m_queue.at(0));
        m_queue.pop_front();
        return value;
    }
    void Clear() {
        const std::lock_guard lock(m_syncLock);
        m_queue.clear();
    }
    /// Head first.
    std::vector<T> CopyToArray() const {
        const std::lock_guard lock(m_syncLock);
        return {m_queue.begin(), m_queue.end()};
    }

  private:
    explicit ConcurrentQueue(const std::vector<T>& values) : m_queue(values.begin(), values.end()) {}

    mutable std::mutex m_syncLock;
    std::deque<T> m_queue;
};

}  // namespace Quorlan::Framework
