/*
 * Parses a sheet on the first step and feeds its rows to a callback, a fixed number per call,
 * until a step runs out of rows. The list of resource names must not be empty, as the log line
 * takes its first entry.
 */
#include "foundation/SheetInSteps.h"

#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

SheetInSteps::SheetInSteps(std::vector<std::string> resourceNames, int rowsPerStep)
    : m_resourceNames(std::move(resourceNames)), m_rowsPerStep(rowsPerStep) {}

SheetInSteps::~SheetInSteps() = default;

LoadProgress SheetInSteps::Step(const std::function<void(const ExcelRow&)>& readRow) {
    if (!m_sheet) {
        m_sheet = std::make_unique<ExcelTextDatabase>(m_resourceNames);
        Globals::LogDebugMessage(m_resourceNames.front() + ": " + std::to_string(m_sheet->Rows.size()) +
                                 " rows");
    }
    const std::vector<ExcelRow>& rows = m_sheet->Rows;
    for (int i = 0; i < m_rowsPerStep; ++i) {
        // Tested before each read, so an empty sheet ends here and never reaches the division
        // below. With 20 rows at 10 a step, the second call gives {0, 1} and the third {1, 1}.
        if (m_nextRow == rows.size()) return {1, 1};
        readRow(rows[m_nextRow++]);
    }
    return {0, static_cast<float>(m_nextRow) / static_cast<float>(rows.size())};
}

void SheetInSteps::CleanUp() {
    m_sheet.reset();
    m_nextRow = 0;
}

}  // namespace Quorlan::Velmora
