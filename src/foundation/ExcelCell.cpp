#include "foundation/ExcelCell.h"

#include <algorithm>
#include <cctype>

#include "engine/core/DeveloperErrors.h"
#include "foundation/Numbers.h"
#include "framework/StringUtils.h"

namespace Quorlan::Velmora {

namespace {

constexpr char k_splitListChar = ',';

std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> parts;
    for (;;) {
        const std::size_t end = text.find(k_splitListChar);
        parts.emplace_back(Numbers::Trimmed(text.substr(0, end)));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

// One or two numbers; the problem is filled when the text is no range.
template <typename Range, typename Parse>
std::optional<Range> ParseRange(const std::string& text, const char* name, Parse parse,
                                std::string& problem) {
    const std::vector<std::string> parts = Split(text);
    if (parts.size() > 2) {
        problem = std::string("a ") + name + ". This expects 1 or 2 numbers, but it got " +
                  std::to_string(parts.size()) + ". ";
        return std::nullopt;
    }
    const auto min = parse(parts.front());
    const auto max = parse(parts.back());
    if (min && max) return Range(*min, *max);
    problem = std::string("a ") + name + " ";
    return std::nullopt;
}

}  // namespace

std::string ExcelCell::StringNoSpaces() const {
    std::string text = cellData;
    std::erase(text, ' ');
    return text;
}

std::optional<std::vector<std::string>> ExcelCell::StringArray() const {
    if (!HasValue()) return std::nullopt;
    return Split(cellData);
}

std::int32_t ExcelCell::Int32() const {
    if (!HasValue()) return 0;
    const std::optional<std::int32_t> value = Numbers::ParseInt(cellData);
    if (!value) Report("Int32", "an Int32 under row ");
    return value.value_or(0);
}

float ExcelCell::Float() const {
    if (!HasValue()) return 0;
    const std::optional<float> value = Numbers::ParseFloat(cellData);
    if (!value) Report("Float", "a float under row ");
    return value.value_or(0);
}

bool ExcelCell::Bool() const {
    const std::string text = Framework::StringUtils::ToLower(cellData);
    return text == "x" || text == "true" || text == "t" || text == "1";
}

std::optional<RangeI> ExcelCell::RangeI() const {
    if (!HasValue()) return std::nullopt;
    std::string problem;
    const auto range = ParseRange<Velmora::RangeI>(cellData, "RangeI", Numbers::ParseInt, problem);
    if (!range) Report("RangeI", problem + (problem.ends_with(". ") ? " Under row " : "under row "));
    return range;
}

std::optional<RangeF> ExcelCell::RangeF() const {
    if (!HasValue()) return std::nullopt;
    std::string problem;
    const auto range = ParseRange<Velmora::RangeF>(cellData, "RangeF", Numbers::ParseFloat, problem);
    if (!range) Report("RangeF", problem + (problem.ends_with(". ") ? "Under row " : "under row "));
    return range;
}

std::string ExcelCell::Place() const {
    return m_origin ? "\nIn " + m_origin->resource + ", row " + m_origin->row + "." : "";
}

void ExcelCell::Report(const std::string& converter, const std::string& problem) const {
    Engine::DeveloperErrors::Report("Error in ExcelCell::" + converter + "(). Trying to convert:\n\n   " +
                                    cellData + "\n\n...to " + problem + ColumnHeader + "." + Place());
}

}  // namespace Quorlan::Velmora
