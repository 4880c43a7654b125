// Turns the CSV sheets that people edit into the sheet text that the game reads:
//   CompileSheets <folder of CSV files> <out folder>
// The first row of a CSV names the columns, the second gives the type of their cells.
#include <algorithm>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace fs = std::filesystem;

namespace {

struct Row {
    int line = 0;
    std::vector<std::string> cells;
};

[[noreturn]] void Fail(const fs::path& file, int line, const std::string& what) {
    throw std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + what);
}

std::string ReadWhole(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    std::stringstream text;
    text << in.rdbuf();
    if (!in) {
        throw std::runtime_error(file.string() + ": cannot be read");
    }
    std::string whole = text.str();
    std::erase(whole, '\r');
    return whole.starts_with("\xEF\xBB\xBF") ? whole.substr(3) : whole;
}

// Reads the cell that starts at `at` and leaves `at` on the comma or line end behind it.
std::string ReadCell(const fs::path& file, const std::string& text, size_t& at, int& line) {
    if (text[at] != '"') {
        const size_t end = std::min(text.find_first_of(",\n", at), text.size());
        std::string cell = text.substr(at, end - at);
        if (cell.find('"') != std::string::npos) {
            Fail(file, line, "a quote inside a cell without quotes: " + cell);
        }
        at = end;
        return cell;
    }
    const int firstLine = line;
    std::string cell;
    for (++at; at < text.size(); ++at) {
        if (text[at] == '"') {
            ++at;
            if (at == text.size() || text[at] != '"') {
                break;
            }
        }
        line += text[at] == '\n' ? 1 : 0;
        cell += text[at];
        if (at + 1 == text.size()) {
            Fail(file, firstLine, "a quoted cell that never ends");
        }
    }
    if (at < text.size() && text[at] != ',' && text[at] != '\n') {
        Fail(file, line, "text behind the closing quote of: " + cell);
    }
    return cell;
}

std::vector<Row> ReadCsv(const fs::path& file) {
    std::string text = ReadWhole(file);
    if (!text.ends_with('\n')) {
        text += '\n';
    }
    std::vector<Row> rows;
    int line = 1;
    for (size_t at = 0; at < text.size(); ++at, ++line) {
        Row row{line, {}};
        row.cells.push_back(ReadCell(file, text, at, line));
        while (at < text.size() && text[at] == ',') {
            ++at;
            row.cells.push_back(ReadCell(file, text, at, line));
        }
        if (row.cells.size() > 1 || !row.cells[0].empty()) {
            rows.push_back(std::move(row));
        }
    }
    return rows;
}

template <typename Number>
bool IsNumber(std::string_view text) {
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

template <typename Number>
bool IsRange(std::string_view text) {
    const size_t comma = text.find(',');
    return comma == std::string_view::npos
               ? IsNumber<Number>(text)
               : IsNumber<Number>(text.substr(0, comma)) && IsNumber<Number>(text.substr(comma + 1));
}

using CellTest = bool (*)(std::string_view);

const std::map<std::string, CellTest>& CellTypes() {
    static const std::map<std::string, CellTest> types = {
        {"text", [](std::string_view text) { return text.front() != ' ' && text.back() != ' '; }},
        {"int", IsNumber<int>},
        {"float", IsNumber<float>},
        {"flag", [](std::string_view text) { return text == "x"; }},
        {"int range", IsRange<int>},
        {"float range", IsRange<float>},
    };
    return types;
}

void CheckColumns(const fs::path& file, const std::vector<Row>& rows) {
    if (rows.size() < 2) {
        Fail(file, 1, "a sheet starts with a row of column names and a row of cell types");
    }
    std::set<std::string> seen;
    for (const std::string& name : rows[0].cells) {
        if (name.empty() || name.find('\n') != std::string::npos) {
            Fail(file, rows[0].line, "a column needs a name of one line");
        }
        if (!seen.insert(name).second) {
            Fail(file, rows[0].line, "two columns are named \"" + name + "\"");
        }
    }
    for (const std::string& type : rows[1].cells) {
        if (!CellTypes().contains(type)) {
            Fail(file, rows[1].line, "unknown cell type \"" + type + "\"");
        }
    }
}

void CheckCells(const fs::path& file, const std::vector<Row>& rows) {
    for (const Row& row : rows) {
        if (row.cells.size() != rows[0].cells.size()) {
            Fail(file, row.line,
                 "the row of \"" + row.cells[0] + "\" has " + std::to_string(row.cells.size()) +
                     " cells for " + std::to_string(rows[0].cells.size()) + " columns");
        }
    }
    for (size_t r = 2; r < rows.size(); ++r) {
        for (size_t c = 0; c < rows[r].cells.size(); ++c) {
            const std::string& cell = rows[r].cells[c];
            const std::string& type = rows[1].cells[c];
            if (!cell.empty() && !CellTypes().at(type)(cell)) {
                Fail(file, rows[r].line, "\"" + cell + "\" under \"" + rows[0].cells[c] + "\" is no " + type);
            }
        }
    }
}

void WriteCell(std::ostream& out, const std::string& cell) {
    const auto breaks = std::count(cell.begin(), cell.end(), '\n');
    if (breaks == 0) {
        out << "d:" << cell << "\r\n";
        return;
    }
    out << "m:" << breaks + 1 << "\r\n";
    for (const char letter : cell) {
        out << (letter == '\n' ? "\r\n" : std::string(1, letter));
    }
    out << "\r\n";
}

std::string SheetText(const std::vector<Row>& rows) {
    std::ostringstream out;
    out << "Num Columns: " << rows[0].cells.size() << "\r\n";
    for (const std::string& name : rows[0].cells) {
        out << name << "\r\n";
    }
    for (size_t r = 2; r < rows.size(); ++r) {
        out << "ROW:" << r - 1 << "\r\n";
        int empty = 0;
        for (const std::string& cell : rows[r].cells) {
            if (cell.empty()) {
                ++empty;
                continue;
            }
            if (empty > 0) {
                out << "e:" << empty << "\r\n";
                empty = 0;
            }
            WriteCell(out, cell);
        }
        if (empty > 0) {
            out << "e:" << empty << "\r\n";
        }
    }
    return out.str();
}

std::string LowerCase(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(),
                   [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return text;
}

// By sheet name. All sheets land in one folder, also where names differing only in case are one file.
std::map<std::string, std::string> CompileFolder(const fs::path& folder) {
    std::map<std::string, std::string> sheets;
    std::map<std::string, fs::path> taken;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const fs::path& file = entry.path();
        if (!entry.is_regular_file() || file.extension() != ".csv") {
            continue;
        }
        const std::string name = file.stem().string();
        const auto [other, isNew] = taken.emplace(LowerCase(name), file);
        if (!isNew) {
            throw std::runtime_error(file.string() + ": its sheet name is taken by " +
                                     other->second.string());
        }
        const std::vector<Row> rows = ReadCsv(file);
        CheckColumns(file, rows);
        CheckCells(file, rows);
        sheets.emplace(name, SheetText(rows));
    }
    return sheets;
}

void WriteFolder(const std::map<std::string, std::string>& sheets, const fs::path& folder) {
    fs::create_directories(folder);
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() == ".txt") fs::remove(entry.path());
    }
    for (const auto& [name, text] : sheets) {
        std::ofstream out(folder / (name + ".txt"), std::ios::binary);
        out << text;
        if (!out.flush()) {
            throw std::runtime_error("cannot write the sheet " + name);
        }
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: CompileSheets <folder of CSV files> <out folder>\n";
        return 2;
    }
    try {
        WriteFolder(CompileFolder(argv[1]), argv[2]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "error: " << error.what() << "\n";
        return 1;
    }
}
