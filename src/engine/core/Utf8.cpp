#include "engine/core/Utf8.h"

namespace Quorlan::Engine::Utf8 {

namespace {

constexpr char32_t k_replacement = 0xFFFD;

/// How many bytes the letter beginning here has; 0 when none begins here.
std::size_t LengthFrom(unsigned char first) {
    if (first < 0x80) return 1;
    if (first >= 0xC2 && first < 0xE0) return 2;
    if (first >= 0xE0 && first < 0xF0) return 3;
    if (first >= 0xF0 && first < 0xF5) return 4;
    return 0;
}

bool IsValid(char32_t letter, std::size_t length) {
    if (length == 3) return letter >= 0x800 && (letter < 0xD800 || letter > 0xDFFF);
    return length != 4 || (letter >= 0x10000 && letter <= 0x10FFFF);
}

void Append(std::string& text, char32_t letter) {
    const auto continuation = [&](int shift) { return static_cast<char>(0x80 | (letter >> shift & 0x3F)); };
    if (letter < 0x80) {
        text += static_cast<char>(letter);
    } else if (letter < 0x800) {
        text += {static_cast<char>(0xC0 | letter >> 6), continuation(0)};
    } else if (letter < 0x10000) {
        text += {static_cast<char>(0xE0 | letter >> 12), continuation(6), continuation(0)};
    } else {
        text += {static_cast<char>(0xF0 | letter >> 18), continuation(12), continuation(6), continuation(0)};
    }
}

}  // namespace

char32_t Next(std::string_view& text) {
    constexpr unsigned char firstBits[] = {0, 0x7F, 0x1F, 0x0F, 0x07};
    const std::size_t length = LengthFrom(text[0]);
    char32_t letter = text[0] & firstBits[length];
    bool valid = length > 0 && length <= text.size();
    for (std::size_t i = 1; valid && i < length; ++i) {
        valid = (text[i] & 0xC0) == 0x80;
        letter = letter << 6 | (text[i] & 0x3F);
    }
    valid = valid && IsValid(letter, length);
    text.remove_prefix(valid ? length : 1);
    return valid ? letter : k_replacement;
}

std::u32string Decode(std::string_view text) {
    std::u32string letters;
    letters.reserve(text.size());
    while (!text.empty()) letters += Next(text);
    return letters;
}

std::string Encode(std::u32string_view text) {
    std::string bytes;
    for (const char32_t letter : text) Append(bytes, letter);
    return bytes;
}

std::string Truncated(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) Next(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

}  // namespace Quorlan::Engine::Utf8
