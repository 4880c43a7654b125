#include "foundation/ExcelXMLDatabase.h"

#include <stdexcept>

#include "engine/core/DebugSwitches.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Debug.h"
#include "foundation/LoadedXmlData.h"

namespace Quorlan::Velmora {

namespace {

const std::list<XmlDataItem>& ElementsOf(const XmlDataItem* item, std::string_view name) {
    static const std::list<XmlDataItem> none;
    const std::list<XmlDataItem>* elements = item ? item->DataItems.Find(name) : nullptr;
    return elements ? *elements : none;
}

const XmlDataItem* FindTable(const XmlDataItem& document, const std::string& sheetName) {
    for (const XmlDataItem& sheet : ElementsOf(document.GetFirstElementWithName("Workbook"), "Worksheet")) {
        if (sheet.Attribute("ss:Name") == sheetName) return sheet.GetFirstElementWithName("Table");
    }
    return nullptr;
}

std::vector<std::string> ReadHeaders(const XmlDataItem& row) {
    std::vector<std::string> headers;
    for (const XmlDataItem& cell : ElementsOf(&row, "Cell")) {
        const XmlDataItem* data = cell.GetFirstElementWithName("Data");
        if (!data) throw std::runtime_error("A column has no name");
        if (data->Attribute("ss:Type") != "String") {
            Engine::DeveloperErrors::Report("Trouble parsing Excel XML sheet. Found non-string header:\n" +
                                            data->Text);
        }
        headers.push_back(data->Text);
    }
    return headers;
}

}  // namespace

ExcelXMLDatabase::ExcelXMLDatabase(const std::string& resourceName, std::string sheetName)
    : m_sheetName(std::move(sheetName)) {
    try {
        ReadSheet(LoadedXmlData(resourceName).Data());
    } catch (const std::exception& error) {
        if (Engine::DebugSwitches::k_isDebugBuild && DEBUG::AllowCrashIntoDataLoading) throw;
        Engine::DeveloperErrors::Report(std::string("Exception: ") + error.what() +
                                        "\n\nError trying to load xmlData file: \n" + resourceName);
    }
}

UberDictionary<std::string, ExcelCell> ExcelXMLDatabase::GetTwoColumnDictionary(
    std::string_view column1, std::string_view column2) const {
    return ExcelRow::TwoColumns(Rows, column1, column2, "ExcelXMLDatabase::GetTwoColumnDictionary()");
}

void ExcelXMLDatabase::ReadSheet(const XmlDataItem& document) {
    std::vector<std::string> headers;
    for (const XmlDataItem& row : ElementsOf(FindTable(document, m_sheetName), "Row")) {
        if (headers.empty()) {
            headers = ReadHeaders(row);
        } else if (row.DataItems.ContainsKey("Cell")) {
            ReadRow(row, headers);
        }
    }
}

void ExcelXMLDatabase::ReadRow(const XmlDataItem& row, const std::vector<std::string>& headers) {
    std::vector<std::string> texts;
    for (const XmlDataItem& cell : ElementsOf(&row, "Cell")) {
        // A cell that follows empty ones says in which column it stands, counted from 1.
        if (cell.Attributes.ContainsKey("ss:Index")) {
            const std::int32_t column = cell.AttributeInt32("ss:Index") - 1;
            if (column < static_cast<std::int32_t>(texts.size()) ||
                column >= static_cast<std::int32_t>(headers.size())) {
                throw std::runtime_error("A cell says it stands in column " + std::to_string(column + 1));
            }
            texts.resize(column);
        }
        texts.push_back(cell.GetTextFromFirstElementWithName("Data"));
    }
    if (texts.size() > headers.size())
        throw std::runtime_error("A row has more cells than there are columns");
    texts.resize(headers.size());

    UberDictionary<std::string, ExcelCell> cells("currentRowData", "ExcelXMLDatabase::ReadRow()");
    for (std::size_t i = 0; i < headers.size(); ++i) cells.Add(headers[i], ExcelCell(texts[i], headers[i]));
    Rows.emplace_back(std::move(cells), m_sheetName);
}

}  // namespace Quorlan::Velmora
