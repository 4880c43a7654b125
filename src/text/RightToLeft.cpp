#include "text/RightToLeft.h"

#include <algorithm>

#include "engine/core/Utf8.h"

namespace Quorlan::Velmora::RightToLeft {

namespace {

bool IsRightToLeftLetter(char32_t c) {
    return (c >= 0x590 && c < 0x900) || (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFEFF);
}

bool IsLeftToRightLetter(char32_t c, bool ignoreNumbers) {
    if (c >= '0' && c <= '9') return !ignoreNumbers;
    const char32_t lower = c | 0x20;
    return (lower >= 'a' && lower <= 'z') || (c >= 0xC0 && c < 0x590);
}

/// Where a "{0}" that begins here ends; `start` when none does.
std::size_t EndOfPlaceholder(std::u32string_view line, std::size_t start) {
    if (line[start] != '{') return start;
    const std::size_t end = line.find('}', start);
    return end == line.npos ? start : end + 1;
}

/// Where the words that begin here and are read left to right end; `start` when none do.
std::size_t EndOfLeftToRight(std::u32string_view line, std::size_t start, bool ignoreNumbers) {
    std::size_t end = start;
    for (std::size_t i = start; i < line.size() && !IsRightToLeftLetter(line[i]);) {
        const std::size_t next = EndOfPlaceholder(line, i);
        if (next > i || IsLeftToRightLetter(line[i], ignoreNumbers)) {
            end = i = std::max(next, i + 1);
        } else if (end == start) {
            return start;
        } else {
            ++i;
        }
    }
    return end;
}

/// Brackets open the other way when their text is turned about.
char32_t Mirrored(char32_t c) {
    constexpr std::u32string_view brackets = U"()[]{}<>«»";
    const std::size_t place = brackets.find(c);
    return place == brackets.npos ? c : brackets[place ^ 1];
}

std::u32string TurnLine(std::u32string_view line, bool ignoreNumbers) {
    if (std::ranges::none_of(line, IsRightToLeftLetter)) return std::u32string(line);
    std::u32string turned;
    for (std::size_t i = 0; i < line.size();) {
        const std::size_t end = EndOfLeftToRight(line, i, ignoreNumbers);
        if (end == i) {
            turned.insert(0, 1, Mirrored(line[i++]));
        } else {
            turned.insert(0, line.substr(i, end - i));
            i = end;
        }
    }
    return turned;
}

/// How much of the text goes on the next line; a word that is too long stays whole.
std::size_t LengthOfLine(std::u32string_view text, std::size_t maxLength) {
    const std::size_t newline = std::min(text.find('\n'), text.size());
    if (maxLength == 0 || newline <= maxLength) return newline;
    std::size_t space = text.rfind(' ', maxLength);
    if (space == text.npos) space = text.find(' ');
    return std::min(space, newline);
}

}  // namespace

std::string ToDrawingOrder(std::string_view text, int maxLineLength, bool ignoreNumbers) {
    const std::u32string letters = Engine::Utf8::Decode(text);
    const std::size_t maxLength = std::max(maxLineLength, 0);
    std::u32string result;
    for (std::u32string_view rest = letters;;) {
        const std::size_t length = LengthOfLine(rest, maxLength);
        result += TurnLine(rest.substr(0, length), ignoreNumbers);
        if (length == rest.size()) return Engine::Utf8::Encode(result);
        result += '\n';
        rest.remove_prefix(length + 1);
    }
}

}  // namespace Quorlan::Velmora::RightToLeft
