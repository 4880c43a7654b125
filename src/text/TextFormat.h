#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

/// Puts values into terms.
namespace Quorlan::Velmora::TextFormat {

/// "{0}" becomes the first value, "{1}" the second, wherever they stand. Braces inside a value mean nothing.
std::string Fill(std::string_view term, std::initializer_list<std::string_view> values);

/// The value begins a line: "Ready in\n5h 3m". Where the term begins with it, it stands in the first one.
std::string FillOnNewLine(std::string_view term, std::string_view value);

/// Named places: `Replaced(term, "{NAME}", name)`.
std::string Replaced(std::string_view text, std::string_view what, std::string_view with);

/// What a player typed, safe to stand among a label's colour marks.
std::string Escaped(std::string_view text);

/// A whole number as the current language writes it: "12,500", "12.500".
std::string Grouped(std::int64_t number);

}  // namespace Quorlan::Velmora::TextFormat
