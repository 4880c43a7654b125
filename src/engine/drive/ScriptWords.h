#pragma once

#include <charconv>
#include <string>

namespace Quorlan::Engine {

/// The whole word, and nothing but a number.
inline bool IsNumber(const std::string& word, float* value = nullptr) {
    float parsed = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), parsed);
    if (value) *value = parsed;
    return error == std::errc() && end == word.data() + word.size();
}

/// 0 for any other word.
inline float Number(const std::string& word) {
    float value = 0;
    return IsNumber(word, &value) ? value : 0;
}

}  // namespace Quorlan::Engine
