#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace Quorlan::Velmora {

/// The names of an enumeration's members, as the source writes them: sheets, templates and messages use them.
/// Works for `enum class` types whose named values lie from 0 to 255.
namespace EnumText {

/// Reads the values out of the compiler's own spelling of Signature, which ends in "Values = {A::X, A::Y}]".
std::vector<const char*> NamesFromSignature(std::string_view signature);
std::string TypeFromSignature(std::string_view signature);

template <typename E, E... Values>
const char* Signature() {
    return __PRETTY_FUNCTION__;
}

template <typename E, std::size_t... Index>
std::vector<const char*> Read(std::index_sequence<Index...>) {
    return NamesFromSignature(Signature<E, static_cast<E>(Index)...>());
}

/// By value, up to the last one that has a name; a value without one has an empty text.
template <typename E>
const std::vector<const char*>& Names() {
    static const std::vector<const char*> names = Read<E>(std::make_index_sequence<256>());
    return names;
}

template <typename E>
std::string TypeName() {
    return TypeFromSignature(Signature<E>());
}

std::string NameOrNumber(const std::vector<const char*>& names, long long value);
std::optional<long long> FindName(const std::vector<const char*>& names, std::string_view name);

/// The member's name, or the number for a value without one.
template <typename E>
std::string Of(E value) {
    return NameOrNumber(Names<E>(), static_cast<long long>(value));
}

template <typename E>
std::optional<E> Find(std::string_view name) {
    const std::optional<long long> value = FindName(Names<E>(), name);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

}  // namespace EnumText

/// Lets templates name the game's enumerations.
template <typename E>
requires std::is_enum_v<E>
const std::vector<const char*>& EnumNames(E) {
    return EnumText::Names<E>();
}

}  // namespace Quorlan::Velmora
