#include <algorithm>
#include <filesystem>
#include <set>

#include "foundation/ExcelTextDatabase.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {

namespace {

class SheetColumnsTest : public WholeGameTest {
  protected:
    SheetColumnsTest() { ExcelRow::s_asked = &m_asked; }
    ~SheetColumnsTest() override { ExcelRow::s_asked = nullptr; }

    std::set<std::string> m_asked;
};

bool IsFilled(const ExcelTextDatabase& database, const std::string& header) {
    return std::ranges::any_of(database.Rows, [&](const ExcelRow& row) { return row[header].HasValue(); });
}

// What a designer fills in, and no rule asks for, is a broken promise.
TEST_F(SheetColumnsTest, EveryFilledColumnIsAskedFor) {
    Start();
    const std::set<std::string> asked = m_asked;
    for (const auto& file : std::filesystem::directory_iterator(TestPaths::Build() + "/content/sheets")) {
        const std::string sheet = file.path().stem().string();
        const ExcelTextDatabase database({sheet});
        for (const std::string& header : database.Headers) {
            if (!IsFilled(database, header)) continue;
            EXPECT_TRUE(asked.contains(header)) << sheet << ": " << header;
        }
    }
}

}  // namespace

}  // namespace Quorlan::Velmora
