/*
 * Builds new strings from terms and values. Fill and Replaced walk the text once from left to
 * right and never look again at what they have put in, so a value that holds "{0}" or the searched
 * text is not replaced in its turn.
 */
#include "text/TextFormat.h"

#include <algorithm>
#include <array>

#include "text/LanguageManager.h"

namespace Quorlan::Velmora::TextFormat {

namespace {

constexpr const char* k_noBreakSpace = "\u00a0";

const char* GroupSeparator() {
    constexpr std::array k_withPoint = {"de", "es", "pt", "it", "nl", "tr", "id"};
    constexpr std::array k_withSpace = {"fr", "ru"};
    // "pt-BR" counts as "pt"; a language in neither list gets the comma.
    const std::string language = LanguageManager::CurrentLangaugeCode().substr(0, 2);
    if (std::find(k_withPoint.begin(), k_withPoint.end(), language) != k_withPoint.end()) return ".";
    if (std::find(k_withSpace.begin(), k_withSpace.end(), language) != k_withSpace.end())
        return k_noBreakSpace;
    return ",";
}

}  // namespace

std::string Fill(std::string_view term, std::initializer_list<std::string_view> values) {
    std::string filled;
    while (!term.empty()) {
        // Where no "{x}" begins, -1 turns into the largest unsigned value, so the character is
        // copied as it stands; so is a brace whose number has no value.
        const std::size_t index = term.size() > 2 && term[0] == '{' && term[2] == '}' ? term[1] - '0' : -1;
        if (index < values.size()) {
            filled += values.begin()[index];
            term.remove_prefix(3);
        } else {
            filled += term.front();
            term.remove_prefix(1);
        }
    }
    return filled;
}

std::string FillOnNewLine(std::string_view term, std::string_view value) {
    const std::string filled = Fill(term, {"\n" + std::string(value)});
    return filled.starts_with('\n') ? filled.substr(1) : filled;
}

std::string Replaced(std::string_view text, std::string_view what, std::string_view with) {
    std::string replaced;
    // An empty `what` would be found at 0 for ever, so it ends the loop at once.
    for (std::size_t found; !what.empty() && (found = text.find(what)) != text.npos;) {
        replaced.append(text.substr(0, found)).append(with);
        text.remove_prefix(found + what.size());
    }
    return replaced.append(text);
}

// A mark that changes nothing, put behind each bracket, keeps what follows from being read as one.
std::string Escaped(std::string_view text) {
    return Replaced(text, "[", "[[/s]");
}

std::string Grouped(std::int64_t number) {
    std::string text = std::to_string(number);
    const std::ptrdiff_t first = number < 0 ? 1 : 0;
    // Works from the right, so the places still to come do not shift: 1234567 becomes 1234,567 and
    // then 1,234,567. `first` keeps -123 from becoming -,123.
    for (std::ptrdiff_t at = std::ssize(text) - 3; at > first; at -= 3) {
        text.insert(static_cast<std::size_t>(at), GroupSeparator());
    }
    return text;
}

}  // namespace Quorlan::Velmora::TextFormat
