/*
 * Reads rules such as net.debug|info=true and works out which levels they switch for a given
 * category. Parse splits off the value, LevelsFor decides whether the selector concerns the
 * category and returns its level part, and ReadLevels turns that into a map. An empty map means
 * that the rule changes nothing there; a malformed rule throws std::invalid_argument. Check sends
 * a rule down the same path with a category made up to fit it.
 */
#include "framework/logging/LoggerRuleProcessor.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <stdexcept>
#include <string_view>

namespace Quorlan::Framework {

namespace {

struct Rule {
    std::string selector;
    bool on = false;
};

std::string Trimmed(const std::string& text) {
    constexpr const char* k_white = " \t\r\n\f\v";
    const std::size_t first = text.find_first_not_of(k_white);
    if (first == std::string::npos) return "";
    return text.substr(first, text.find_last_not_of(k_white) - first + 1);
}

// Only the ends are trimmed: " net.debug=1 " is fine, but "net.debug = 1" throws because its value
// is " 1".
Rule Parse(const std::string& text) {
    const std::string rule = Trimmed(text);
    const std::size_t equals = rule.find('=');
    const std::string value = equals == std::string::npos ? "" : rule.substr(equals + 1);
    const bool on = value == "1" || value == "true";
    // A rule without "=" has an empty value and so fails here as well.
    if (equals == 0 || (!on && value != "0" && value != "false")) {
        throw std::invalid_argument("Invalid Rule. For example: category.subcategory=true");
    }
    return {rule.substr(0, equals), on};
}

std::optional<LogLevel> LevelNamed(std::string_view name) {
    for (std::size_t i = 0; i < k_logLevelCount; ++i) {
        const std::string_view level = k_logLevelNames[i];
        // Only the table's name is put into lower case, so "debug" matches and "Debug" doesn't.
        // The lengths must agree too: "inf" isn't Info.
        const bool same =
            std::equal(name.begin(), name.end(), level.begin(), level.end(), [](char a, char b) {
                return a == static_cast<char>(std::tolower(static_cast<unsigned char>(b)));
            });
        if (same) return static_cast<LogLevel>(i);
    }
    return std::nullopt;
}

/// The part of the selector that lists levels, or nothing when it names other categories.
std::optional<std::string> LevelsFor(const std::string& selector, const std::string& category,
                                     bool isWildcard) {
    if (!isWildcard) {
        // The dot keeps a rule for "network" away from the category "net". For "net", the selector
        // "net.debug|info" gives ".debug|info".
        if (!selector.starts_with(category + ".")) return std::nullopt;
        return selector.substr(category.size());
    }
    const std::size_t star = selector.find("*.");
    // What stands before the star must be a true beginning of the category: "net*.debug" concerns
    // "network" but not "net". A star in front concerns every category.
    const bool concerns =
        star == 0 || (star < category.size() && category.starts_with(selector.substr(0, star)));
    if (!concerns) return std::nullopt;
    return selector.substr(star);
}

std::map<LogLevel, bool> ReadLevels(std::string_view names, bool on) {
    std::map<LogLevel, bool> levels;
    while (!names.empty()) {
        // Without a further bar this is the rest of the text; the min below then keeps the last
        // step from going past the end.
        const std::size_t bar = std::min(names.find('|'), names.size());
        const std::optional<LogLevel> level = LevelNamed(names.substr(0, bar));
        // Names that are no level are skipped. That also settles "net.http.debug" for the category
        // "net": "http.debug" is no level, so the map stays empty.
        if (level && !levels.emplace(*level, on).second) {
            throw std::invalid_argument("a rule for the logger names a level twice");
        }
        names.remove_prefix(std::min(bar + 1, names.size()));
    }
    return levels;
}

}  // namespace

std::map<LogLevel, bool> LoggerRuleProcessor::GetAffectedLogLevelsByRule(const std::string& text,
                                                                         const std::string& categoryName) {
    const Rule rule = Parse(text);
    const bool isWildcard = rule.selector.find("*.") != std::string::npos;
    const std::optional<std::string> levels = LevelsFor(rule.selector, categoryName, isWildcard);
    if (!levels) return {};

    // Skips the leading "." or "*.". If nothing follows, a wildcard such as "*.=false" means all
    // levels, while "net.=false" is an error.
    const std::size_t first = levels->find_first_not_of("*.");
    if (first != std::string::npos) return ReadLevels(std::string_view(*levels).substr(first), rule.on);
    if (!isWildcard) {
        throw std::invalid_argument(
            "Invalid rule for Logger. You should also enter a log level at the end of rule. For Example: "
            "logcategory.debug|info|verbose");
    }
    std::map<LogLevel, bool> all;
    for (std::size_t i = 0; i < k_logLevelCount; ++i) all[static_cast<LogLevel>(i)] = rule.on;
    return all;
}

// The errors about levels arise only for a category that the rule concerns, so one is built from
// the selector: "net*.debug" is tried with "netx", where the x makes the name longer than the part
// before the star, and "net.http.debug" with "net.http". The resulting map isn't needed.
void LoggerRuleProcessor::Check(const std::string& text) {
    const std::string selector = Parse(text).selector;
    const std::size_t star = selector.find("*.");
    const bool isWildcard = star != std::string::npos;
    GetAffectedLogLevelsByRule(
        text, isWildcard ? selector.substr(0, star) + "x" : selector.substr(0, selector.rfind('.')));
}

}  // namespace Quorlan::Framework
