#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/ExcelTextDatabase.h"

namespace Quorlan::Velmora {

class XmlDataItem;

/// One sheet of a spreadsheet that was saved as XML, in the same rows and cells as the text export.
class ExcelXMLDatabase {
  public:
    std::vector<ExcelRow> Rows;

    /// What can't be read is reported; the rows before it stay.
    ExcelXMLDatabase(const std::string& resourceName, std::string sheetName);

    const std::string& SheetName() const { return m_sheetName; }
    /// See ExcelRow::TwoColumns.
    UberDictionary<std::string, ExcelCell> GetTwoColumnDictionary(std::string_view column1,
                                                                  std::string_view column2) const;

  private:
    void ReadSheet(const XmlDataItem& document);
    void ReadRow(const XmlDataItem& row, const std::vector<std::string>& headers);

    std::string m_sheetName;
};

}  // namespace Quorlan::Velmora
