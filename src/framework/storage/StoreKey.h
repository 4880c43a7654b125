#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

namespace Quorlan::Framework {

/// The name of a stored value: a text, or in one old case a truth value.
class StoreKey {
  public:
    StoreKey(std::string text) : m_key(std::move(text)) {}
    StoreKey(std::string_view text) : m_key(std::string(text)) {}
    StoreKey(const char* text) : m_key(std::string(text)) {}
    StoreKey(std::same_as<bool> auto flag) : m_key(flag) {}

    bool IsText() const { return std::holds_alternative<std::string>(m_key); }
    /// The name in the platform's store, which knows only texts.
    std::string Text() const;

    auto operator<=>(const StoreKey&) const = default;

  private:
    std::variant<std::string, bool> m_key;
};

using StoredValue = std::variant<std::int32_t, std::int64_t, float, std::string, bool>;

}  // namespace Quorlan::Framework
