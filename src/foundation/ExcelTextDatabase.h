#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/ExcelCell.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

/// One row of a data sheet: a cell for each of the sheet's columns.
class ExcelRow {
  public:
    UberDictionary<std::string, ExcelCell> Data;
    std::string m_resourceName;
    /// Collects the columns that rules ask for, while a test wants to know them.
    static inline std::set<std::string>* s_asked = nullptr;

    ExcelRow(UberDictionary<std::string, ExcelCell> cells, std::string resourceName)
        : Data(std::move(cells)), m_resourceName(std::move(resourceName)) {}

    /// A column that the sheet lacks is reported and gives an empty cell.
    const ExcelCell& Item(std::string_view header) const;
    const ExcelCell& operator[](std::string_view header) const { return Item(header); }
    bool HasColumn(std::string_view header) const { return Find(header) != nullptr; }
    /// The column is there, and this row fills it.
    bool HasValue(std::string_view header) const;

    /// Each writes a cell into a field, read as the type of that field: the first from a column that must be
    /// there, the second if it is there, the third if it is there and filled. They tell whether they wrote.
    template <typename T>
    void Read(std::string_view header, T& field) const {
        Item(header).To(field);
    }
    template <typename T>
    bool ReadIfColumn(std::string_view header, T& field) const {
        if (!HasColumn(header)) return false;
        Item(header).To(field);
        return true;
    }
    template <typename T>
    bool ReadIfValue(std::string_view header, T& field) const {
        if (!HasValue(header)) return false;
        Item(header).To(field);
        return true;
    }

    /// One column's texts to the other's cells. Half-filled rows are reported and left out.
    static UberDictionary<std::string, ExcelCell> TwoColumns(const std::vector<ExcelRow>& rows,
                                                             std::string_view column1,
                                                             std::string_view column2,
                                                             std::string_view caller);

    std::string ToString() const;
    /// All texts in double quotes, for pasting into other tools.
    std::string toNewString() const;

  private:
    const ExcelCell* Find(std::string_view header) const;
};

/// Reads data sheets: one or more text resources with the same columns, as one list of rows.
///
///     for (const ExcelRow& row : ExcelTextDatabase({"_Data_Levels", "_Data_Levels - Event"}).Rows) ...
class ExcelTextDatabase {
  public:
    std::vector<ExcelRow> Rows;
    std::vector<std::string> Headers;
    std::int32_t NumColumns = -1;

    /// What can't be read is reported; the rows before it stay.
    explicit ExcelTextDatabase(const std::vector<std::string>& resourceNames);

    /// See ExcelRow::TwoColumns.
    UberDictionary<std::string, ExcelCell> GetTwoColumnDictionary(std::string_view column1,
                                                                  std::string_view column2) const;

  private:
    using Lines = std::vector<std::string_view>;

    void LoadResource(const std::string& name);
    void ParseResource(std::string_view text);
    void ParseHeader(const Lines& lines);
    void CompareHeader(const Lines& lines, std::int32_t count) const;
    void ParseDataRow(const Lines& lines);
    std::shared_ptr<const ExcelCell::Origin> ParseRowLine(std::string_view rowLine) const;
    std::string ParseMultiline(const Lines& lines, std::int32_t count);

    std::size_t m_parseLineIndex = 0;
    std::string m_debug_mostRecentLine;
    std::string m_debug_mostRecentResourceFile;
};

}  // namespace Quorlan::Velmora
