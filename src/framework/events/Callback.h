#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>

namespace Quorlan::Framework {

/// A call that can be compared, so that it can be taken off a list again. Made from an object and a method it
/// equals every other one made from the same two, and so does one made from a plain function; made from
/// anything else it equals only its own copies.
template <class... Args>
class Callback {
  public:
    Callback() = default;

    template <class Object, class Owner>
    Callback(Object* object, void (Owner::*method)(Args...))
        : m_call([object, method](Args... args) { (object->*method)(args...); }), m_object(object) {
        static_assert(sizeof(method) <= sizeof(m_method));
        std::memcpy(m_method.data(), &method, sizeof(method));
    }
    Callback(void (*function)(Args...)) : m_call(function) {
        std::memcpy(m_method.data(), &function, sizeof(function));
    }
    template <class Function>
    requires std::is_invocable_v<Function, Args...> &&
        (!std::is_same_v<std::decay_t<Function>, Callback>)Callback(Function&& function)
        : m_call(std::forward<Function>(function)), m_identity(std::make_shared<char>()) {
        if (!m_call) m_identity.reset();
    }

    explicit operator bool() const { return m_call != nullptr; }
    void operator()(Args... args) const { m_call(args...); }
    bool operator==(const Callback& other) const {
        return m_object == other.m_object && m_method == other.m_method && m_identity == other.m_identity;
    }

  private:
    std::function<void(Args...)> m_call;
    const void* m_object = nullptr;
    std::array<std::byte, 2 * sizeof(void*)> m_method{};
    std::shared_ptr<const char> m_identity;
};

}  // namespace Quorlan::Framework
