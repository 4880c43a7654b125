/*
 * Converts between numbers and text with to_chars and from_chars, which ignore the locale. Both
 * directions have one template for their number types, and parsing trims first and then demands
 * that the whole text is used.
 */
#include "foundation/Numbers.h"

#include <charconv>
#include <cmath>

namespace Quorlan::Velmora::Numbers {

namespace {

template <typename Number>
std::string Shortest(Number value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

template <typename Number>
std::optional<Number> Parse(std::string_view text) {
    text = Trimmed(text);
    // from_chars takes a minus but no plus, so the plus is removed. "+-5" keeps it and fails.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number value{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    // An empty text or an out-of-range number sets the error; "12px" stops before the end.
    if (error != std::errc() || stop != end) return std::nullopt;
    return value;
}

}  // namespace

std::string ToText(double value) {
    return Shortest(value);
}
std::string ToText(float value) {
    return Shortest(value);
}

std::optional<std::int32_t> ParseInt(std::string_view text) {
    return Parse<std::int32_t>(text);
}

std::optional<float> ParseFloat(std::string_view text) {
    const std::optional<float> value = Parse<float>(text);
    // from_chars also accepts "inf" and "nan", which are refused here.
    return value && std::isfinite(*value) ? value : std::nullopt;
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view k_whiteSpace = " \t\r\n\f\v";
    const std::size_t first = text.find_first_not_of(k_whiteSpace);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(k_whiteSpace) - first + 1);
}

}  // namespace Quorlan::Velmora::Numbers
