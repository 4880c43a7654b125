#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

class ExcelRow;
class ExcelTextDatabase;

/// How far a load has come that takes several frames.
struct LoadProgress {
    /// 1 when all is read, 0 while there is more.
    int loadState = 0;
    float fraction = 0;
};

/// A large sheet that is turned into records a few rows at a time, so that the progress bar can move.
class SheetInSteps {
  public:
    static constexpr int k_rowsPerStep = 10;

    explicit SheetInSteps(std::vector<std::string> resourceNames, int rowsPerStep = k_rowsPerStep);
    ~SheetInSteps();

    /// The first step parses the sheet. The last one finds no more rows.
    LoadProgress Step(const std::function<void(const ExcelRow&)>& readRow);
    /// Forgets the parsed sheet; the next step would begin anew.
    void CleanUp();

  private:
    const std::vector<std::string> m_resourceNames;
    const int m_rowsPerStep;
    std::unique_ptr<ExcelTextDatabase> m_sheet;
    std::size_t m_nextRow = 0;
};

}  // namespace Quorlan::Velmora
