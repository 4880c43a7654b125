/*
 * Checks and lowercases text by comparing character ranges, so the result doesn't depend on the
 * locale, and the bytes of letters beyond ASCII match no range. The checks of whole texts apply
 * the character checks to each char.
 */
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

/// Plain ASCII texts; the empty text never passes a check.
namespace Quorlan::Framework::StringUtils {

constexpr bool IsAsciiLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
constexpr bool IsAsciiDigit(char c) {
    return c >= '0' && c <= '9';
}

inline bool IsAlpha(std::string_view text) {
    // all_of is true for an empty range, so emptiness has to be tested apart.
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

/// Letters beyond ASCII stay as they are.
inline std::string ToLower(std::string text) {
    for (char& c : text) {
        // 'Q' - 'A' + 'a' is 'q'.
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    }
    return text;
}

}  // namespace Quorlan::Framework::StringUtils
