#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Numbers as texts, always with a point and never with grouping, whatever the machine's language.
namespace Quorlan::Velmora::Numbers {

/// The shortest text that reads back as the same number: "0.5", "3", "NaN", "Infinity".
std::string ToText(double value);
std::string ToText(float value);

/// White space around the number and a leading sign are allowed; anything else in the text gives nothing.
std::optional<std::int32_t> ParseInt(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trimmed(std::string_view text);

}  // namespace Quorlan::Velmora::Numbers
