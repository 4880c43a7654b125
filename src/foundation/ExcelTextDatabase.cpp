#include "foundation/ExcelTextDatabase.h"

#include <cctype>
#include <stdexcept>

#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/resources/Resources.h"
#include "foundation/Debug.h"
#include "foundation/Numbers.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::string_view K_TOKEN_NUM_COLUMNS = "Num Columns: ";
constexpr std::string_view K_TOKEN_ROW_NUMBER = "ROW:";
constexpr std::string_view K_TOKEN_EMPTY_CELL_COUNT = "e:";
constexpr std::string_view K_TOKEN_DATA_MULTILINE = "m:";
constexpr std::size_t k_tokenLength = 2;

std::vector<std::string_view> SplitLines(std::string_view text) {
    std::vector<std::string_view> lines;
    for (;;) {
        const std::size_t end = text.find('\n');
        lines.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return lines;
        text.remove_prefix(end + 1);
    }
}

std::string_view WithoutLineEnd(std::string_view line) {
    if (line.ends_with('\r')) line.remove_suffix(1);
    return line;
}

std::int32_t ParseCount(std::string_view text) {
    const std::optional<std::int32_t> count = Numbers::ParseInt(text);
    if (!count) throw std::runtime_error("\"" + std::string(text) + "\" is no whole number");
    return *count;
}

}  // namespace

const ExcelCell* ExcelRow::Find(std::string_view header) const {
    if (s_asked) s_asked->emplace(header);
    return Data.Find(header);
}

const ExcelCell& ExcelRow::Item(std::string_view header) const {
    if (const ExcelCell* cell = Find(header)) return *cell;
    Engine::DeveloperErrors::Report("Trying to access cell data for a column [" + std::string(header) +
                                    "] that wasn't in the sheet: " + m_resourceName);
    static const ExcelCell empty;
    return empty;
}

bool ExcelRow::HasValue(std::string_view header) const {
    const ExcelCell* cell = Find(header);
    return cell && cell->HasValue();
}

std::string ExcelRow::ToString() const {
    int filled = 0;
    std::string cells;
    for (const auto& [header, cell] : Data) {
        filled += cell.HasValue() ? 1 : 0;
        cells += "[";
        for (const unsigned char letter : header) cells += static_cast<char>(std::toupper(letter));
        cells += ": " + cell.String() + "]";
    }
    return "(" + std::to_string(filled) + " of " + std::to_string(Data.Count()) + " filled)" + cells;
}

std::string ExcelRow::toNewString() const {
    std::string texts;
    for (const auto& [header, cell] : Data) {
        if (!texts.empty()) texts += ",";
        texts += cell.HasValue() ? "\"" + cell.String() + "\"" : "NULL";
    }
    return texts;
}

UberDictionary<std::string, ExcelCell> ExcelRow::TwoColumns(const std::vector<ExcelRow>& rows,
                                                            std::string_view column1,
                                                            std::string_view column2,
                                                            std::string_view caller) {
    UberDictionary<std::string, ExcelCell> dictionary("columnDictionary", std::string(caller));
    for (const ExcelRow& row : rows) {
        const ExcelCell& key = row.Item(column1);
        const ExcelCell& value = row.Item(column2);
        if (key.HasValue() && value.HasValue()) {
            dictionary.Add(key.String(), value);
        } else if (key.HasValue()) {
            Engine::DeveloperErrors::Report("Herpaderp loading Global Variable [" + key.String() +
                                            "]. The value cell in the data sheet is empty!");
        } else if (value.HasValue()) {
            Engine::DeveloperErrors::Report(
                "Herpaderp loading Global Variable. Variable name is empty, but value is set to [" +
                value.String() + "]!");
        }
    }
    return dictionary;
}

ExcelTextDatabase::ExcelTextDatabase(const std::vector<std::string>& resourceNames) {
    if (resourceNames.empty()) {
        Engine::DeveloperErrors::Report(
            "Trying to load ExcelTextDatabase from a null or empty set of strings. No resource names were "
            "passed in to load!");
        return;
    }
    try {
        for (const std::string& name : resourceNames) LoadResource(name);
    } catch (const std::exception& error) {
        if (Engine::DebugSwitches::k_isDebugBuild && DEBUG::AllowCrashIntoDataLoading) throw;
        std::string text = std::string("Exception: ") + error.what() +
                           "\n\nError trying to load Excel-Text Data file: \n" +
                           m_debug_mostRecentResourceFile;
        if (Engine::DebugSwitches::k_isDebugBuild) text += "\nMost recent line: " + m_debug_mostRecentLine;
        Engine::DeveloperErrors::Report(text);
    }
}

void ExcelTextDatabase::LoadResource(const std::string& name) {
    m_debug_mostRecentResourceFile = name;
    const std::optional<std::string> text = Engine::Resources::ReadText("sheets", name);
    if (!text) {
        Engine::DeveloperErrors::Report("Could not find " + name + " or load it as a text resource.");
        return;
    }
    ParseResource(*text);
}

void ExcelTextDatabase::ParseResource(std::string_view text) {
    const Lines lines = SplitLines(text);
    ParseHeader(lines);
    while (m_parseLineIndex + 1 < lines.size()) ParseDataRow(lines);
}

void ExcelTextDatabase::ParseHeader(const Lines& lines) {
    if (lines[0].size() < K_TOKEN_NUM_COLUMNS.size())
        throw std::runtime_error("The first line has no column count");
    const std::int32_t count = ParseCount(lines[0].substr(K_TOKEN_NUM_COLUMNS.size()));
    const bool isFirst = Headers.empty();
    if (isFirst) NumColumns = count;
    if (NumColumns < 1 || lines.size() <= static_cast<std::size_t>(NumColumns)) {
        throw std::runtime_error("The sheet has not as many columns as it says");
    }
    if (!isFirst) CompareHeader(lines, count);
    for (std::int32_t i = 1; isFirst && i <= NumColumns; ++i) {
        if (lines[i].empty()) throw std::runtime_error("A column has no name");
        Headers.emplace_back(WithoutLineEnd(lines[i]));
    }
    m_parseLineIndex = 1 + static_cast<std::size_t>(NumColumns);
}

void ExcelTextDatabase::CompareHeader(const Lines& lines, std::int32_t count) const {
    const std::string start = "Trying append ExcelTextDB resource " + m_debug_mostRecentResourceFile +
                              " into the main ExcelTextDB, and found headers that were inconsistent. Headers "
                              "need to be identical. ";
    if (count != NumColumns) {
        Engine::DeveloperErrors::Report(start + "Expected header count of:\n    " +
                                        std::to_string(NumColumns) + "\n...but found header:\n    " +
                                        std::to_string(count));
    }
    for (std::int32_t i = 1; i <= NumColumns; ++i) {
        const std::string_view header = WithoutLineEnd(lines[i]);
        if (header == Headers[i - 1]) continue;
        Engine::DeveloperErrors::Report(start + "Expected header:\n    " + Headers[i - 1] +
                                        "\n...but found header:\n    " + std::string(header));
    }
}

std::shared_ptr<const ExcelCell::Origin> ExcelTextDatabase::ParseRowLine(std::string_view rowLine) const {
    if (DEBUG::CheckErrors_ThisIsASlowOperation && !rowLine.starts_with(K_TOKEN_ROW_NUMBER)) {
        Engine::DeveloperErrors::Report("Was expecting a ROW: token when parsing " +
                                        m_debug_mostRecentResourceFile +
                                        " but instead got: " + std::string(rowLine));
    }
    return std::make_shared<const ExcelCell::Origin>(
        ExcelCell::Origin{m_debug_mostRecentResourceFile,
                          std::string(rowLine.substr(std::min(rowLine.size(), K_TOKEN_ROW_NUMBER.size())))});
}

void ExcelTextDatabase::ParseDataRow(const Lines& lines) {
    const auto origin = ParseRowLine(WithoutLineEnd(lines[m_parseLineIndex]));
    UberDictionary<std::string, ExcelCell> cells("currentRowData", "ExcelTextDatabase::ParseDataRow()");
    for (std::int32_t column = 0; column < NumColumns;) {
        if (++m_parseLineIndex >= lines.size())
            throw std::runtime_error("The sheet ends in the middle of a row");
        const std::string_view line = WithoutLineEnd(lines[m_parseLineIndex]);
        if (line.size() < k_tokenLength) throw std::runtime_error("A cell line is too short");
        if (Engine::DebugSwitches::k_isDebugBuild) m_debug_mostRecentLine = line;
        const std::string_view token = line.substr(0, k_tokenLength);
        const std::string_view data = line.substr(k_tokenLength);

        if (token == K_TOKEN_EMPTY_CELL_COUNT) {
            const std::int32_t count = ParseCount(data);
            if (count > NumColumns - column) throw std::runtime_error("More empty cells than columns");
            for (std::int32_t i = 0; i < count; ++i) cells.Add(Headers[column++], ExcelCell());
            continue;
        }
        std::string text =
            token == K_TOKEN_DATA_MULTILINE ? ParseMultiline(lines, ParseCount(data)) : std::string(data);
        cells.Add(Headers[column], ExcelCell(std::move(text), Headers[column], origin));
        ++column;
    }
    ++m_parseLineIndex;
    Rows.emplace_back(std::move(cells), m_debug_mostRecentResourceFile);
}

std::string ExcelTextDatabase::ParseMultiline(const Lines& lines, std::int32_t count) {
    if (count < 1 || static_cast<std::size_t>(count) >= lines.size() - m_parseLineIndex) {
        throw std::runtime_error("A cell has not as many lines as it says");
    }
    std::string text;
    for (std::int32_t i = 0; i < count; ++i) {
        if (i > 0) text += '\n';
        text += lines[++m_parseLineIndex];
    }
    return std::string(WithoutLineEnd(text));
}

UberDictionary<std::string, ExcelCell> ExcelTextDatabase::GetTwoColumnDictionary(
    std::string_view column1, std::string_view column2) const {
    return ExcelRow::TwoColumns(Rows, column1, column2, "ExcelTextDatabase::GetTwoColumnDictionary()");
}

}  // namespace Quorlan::Velmora
