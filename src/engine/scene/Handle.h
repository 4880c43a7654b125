#pragma once

#include <cstdint>

namespace Quorlan::Engine {

/// What handles can point to: scene objects and components.
class Referable {
  public:
    Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable();

    /// Grows with every object and component ever made; never used twice in one run.
    std::int64_t InstanceId() const { return m_instanceId; }

  protected:
    /// From now on every handle to this reads as none.
    void ForgetHandles();

  private:
    template <class T>
    friend class Handle;

    static Referable* Find(std::uint32_t index, std::uint32_t generation);

    std::uint32_t m_index = 0;
    std::uint32_t m_generation = 0;
    std::int64_t m_instanceId = 0;
};

/// A reference that may be kept across frames: it reads as none once its target is gone. Never owns.
template <class T>
class Handle {
  public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(const T* target) {
        if (!target) return;
        m_index = target->Referable::m_index;
        m_generation = target->Referable::m_generation;
    }

    T* Get() const { return static_cast<T*>(Referable::Find(m_index, m_generation)); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    /// Handles to things that are gone differ from none, so they can still be told apart as keys.
    bool operator==(const Handle&) const = default;
    bool operator==(const T* target) const { return Get() == target; }

  private:
    std::uint32_t m_index = 0;
    std::uint32_t m_generation = 0;
};

}  // namespace Quorlan::Engine
