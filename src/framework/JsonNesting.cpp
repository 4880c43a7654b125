/*
 * Scans the text once, without recursion, counting the brackets that are open outside strings, and
 * stops at the first one beyond the limit.
 */
#include "framework/JsonNesting.h"

#include <cstddef>

namespace Quorlan::Framework {

bool NestsTooDeeply(std::string_view text) {
    constexpr int k_deepest = 64;
    constexpr std::string_view k_byteOrderMark = "\xef\xbb\xbf";
    if (text.starts_with(k_byteOrderMark)) text.remove_prefix(k_byteOrderMark.size());
    const std::size_t first = text.find_first_not_of(" \t\r\n");
    if (first == std::string_view::npos || (text[first] != '{' && text[first] != '[')) return false;
    int depth = 0;
    bool isInString = false;
    for (std::size_t i = first; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter == '"') isInString = !isInString;
        if (isInString) {
            // Skips the escaped character, so that in "a\"[" the inner quote doesn't end the
            // string and the bracket isn't counted.
            if (letter == '\\') ++i;
        } else if (letter == '{' || letter == '[') {
            // 64 open brackets pass; the 65th returns true.
            if (++depth > k_deepest) return true;
        } else if (letter == '}' || letter == ']') {
            --depth;
        }
    }
    return false;
}

}  // namespace Quorlan::Framework
