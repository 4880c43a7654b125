#pragma once

#include <algorithm>
#include <string_view>

/// Checks for plain ASCII texts; the empty text never passes.
namespace Quorlan::Framework::StringUtils {

constexpr bool IsAsciiLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
constexpr bool IsAsciiDigit(char c) {
    return c >= '0' && c <= '9';
}

inline bool IsAlpha(std::string_view text) {
    return !text.empty() && std::all_of(text.begin(), text.end(), IsAsciiLetter);
}
inline bool IsAlphaNumeric(std::string_view text) {
    return !text.empty() &&
           std::all_of(text.begin(), text.end(), [](char c) { return IsAsciiLetter(c) || IsAsciiDigit(c); });
}
inline bool IsAlphaNumericWithUnderscore(std::string_view text) {
    return !text.empty() && std::all_of(text.begin(), text.end(), [](char c) {
        return IsAsciiLetter(c) || IsAsciiDigit(c) || c == '_';
    });
}

}  // namespace Quorlan::Framework::StringUtils
