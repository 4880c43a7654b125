/*
 * Reduces a typed name to plain lower-case letters, spaces and hyphens and searches every stretch
 * of it for refused words. The allowed list is asked first and only about the whole reduced name,
 * so it cannot excuse a refused word inside a longer one.
 */
#include "text/ProfanityCheck.h"

#include <iterator>
#include <sstream>
#include <unordered_set>

#include "engine/core/DeveloperErrors.h"
#include "engine/resources/Resources.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::size_t k_shortestTested = 3;
constexpr std::size_t k_shortestRefused = 2;

// Lets a string_view be looked up without building a string for each stretch tested.
struct WordHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view word) const { return std::hash<std::string_view>()(word); }
};
using Words = std::unordered_set<std::string, WordHash, std::equal_to<>>;

// Words are split at any white space and stored as written, so an entry matches only if it is
// already in reduced form.
Words Load(const char* list) {
    const std::optional<std::string> text = Engine::Resources::ReadText("names", list);
    if (!text) Engine::DeveloperErrors::Report(std::string("The list of names \"") + list + "\" is missing.");
    std::istringstream lines(text.value_or(""));
    using Word = std::istream_iterator<std::string>;
    return Words(Word(lines), Word());
}

char LetterFor(char typed) {
    // The two strings pair up by position and must stay equally long: '3' is at 5, which gives
    // 'e'.
    constexpr std::string_view k_signs = "!@0123456789";
    constexpr std::string_view k_letters = "iaoizeasgtbg";
    const std::size_t at = k_signs.find(typed);
    return at == std::string_view::npos ? typed : k_letters[at];
}

bool IsKept(char letter) {
    return (letter >= 'a' && letter <= 'z') || letter == ' ' || letter == '-';
}

}  // namespace

std::string ProfanityCheck::GetReducedInput(std::string_view input) {
    std::string reduced;
    for (char letter : input) {
        if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
        letter = LetterFor(letter);
        if (IsKept(letter)) reduced += letter;
    }
    return reduced;
}

bool ProfanityCheck::IsProfane(std::string_view input) {
    static const Words k_badNames = Load("refused");
    static const Words k_safeNames = Load("allowed");
    const std::string reduced = GetReducedInput(input);
    // Two characters or fewer pass untested, yet a refused word of two counts inside a longer
    // name.
    if (reduced.size() < k_shortestTested || k_safeNames.contains(reduced)) return false;
    const std::string_view name = reduced;
    // "abcd" is tested as ab, abc, abcd, bc, bcd, cd.
    for (std::size_t start = 0; start + k_shortestRefused <= name.size(); ++start) {
        for (std::size_t length = k_shortestRefused; start + length <= name.size(); ++length) {
            if (k_badNames.contains(name.substr(start, length))) return true;
        }
    }
    return false;
}

}  // namespace Quorlan::Velmora
